#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

struct HttpRequest {
  std::string address;               // https only, except on this machine
  std::vector<std::string> headers;  // "Accept: application/json"
  std::optional<std::string> body;   // sent with POST; without a body the request is a GET
  double timeout = 30;               // seconds
};

struct HttpAnswer {
  std::string networkError;  // why there was no answer; empty if there was one
  int status = 0;
  std::string body;
  bool IsFailure() const { return !networkError.empty() || (status >= 400 && status <= 511); }
};

// Names a second binding of IHttp: Inject<IHttp, HttpRequests::Lasting>. Its requests go on while a scene is loaded
// again, so a callback may be called when its sender no longer exists.
enum class HttpRequests { Lasting };

// Talks to web services. Send() must be called on the main thread. It calls `done` there as well, in a later frame.
class IHttp {
 public:
  virtual ~IHttp() = default;
  virtual void Send(HttpRequest request, std::function<void(const HttpAnswer&)> done) = 0;
};
