#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

struct HttpRequest {
  std::string address;               // https only, except on this machine
  std::vector<std::string> headers;  // "Accept: application/json"
  std::optional<std::string> body;   // with one the request is a POST, otherwise a GET
  double timeout = 30;               // seconds
};

struct HttpAnswer {
  std::string networkError;  // why there is no answer at all; empty when there is one
  int status = 0;
  std::string body;
  bool IsFailure() const { return !networkError.empty() || (status >= 400 && status <= 511); }
};

// Names the binding of IHttp whose requests go on while a scene is loaded again. Their callbacks may come when whoever
// sent them has gone.
enum class HttpRequests { Lasting };

// Talks to web services. For the main thread, which also gets the answer, in a later frame.
class IHttp {
 public:
  virtual ~IHttp() = default;
  virtual void Send(HttpRequest request, std::function<void(const HttpAnswer&)> done) = 0;
};
