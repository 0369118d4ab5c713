#pragma once
#include <memory>

#include "engine/IAsyncOperationsResolver.h"
#include "engine/IHttp.h"

// Sends web requests. One background thread handles all of them at the same time; the first request starts it.
class Http final : public IHttp {
 public:
  explicit Http(IAsyncOperationsResolver& mainThread);
  ~Http() override;
  void Send(HttpRequest request, std::function<void(const HttpAnswer&)> done) override;
  // Ends all requests. Their callbacks are never called. Needed before a scene is loaded again.
  void CancelAll();

 private:
  struct Waiting;
  struct Worker;
  IAsyncOperationsResolver& resolver;
  std::shared_ptr<Waiting> waiting;
  std::unique_ptr<Worker> worker;
};
