#pragma once
#include <memory>

#include "engine/IAsyncOperationsResolver.h"
#include "engine/IHttp.h"

// Requests run side by side on one background thread, which the first of them starts.
class Http final : public IHttp {
 public:
  explicit Http(IAsyncOperationsResolver& mainThread);
  ~Http() override;
  void Send(HttpRequest request, std::function<void(const HttpAnswer&)> done) override;
  // Ends all requests; none of them answers any more. Before a scene is loaded again.
  void CancelAll();

 private:
  struct Waiting;
  struct Worker;
  IAsyncOperationsResolver& resolver;
  std::shared_ptr<Waiting> waiting;
  std::unique_ptr<Worker> worker;
};
