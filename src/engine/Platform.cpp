/*
 * Builds the game's services in the order of their dependencies and binds them, with two separate
 * HTTP services so that lasting requests survive Settle().
 */
#include "engine/Platform.h"

#include "base/Context.h"

Platform::Platform(const Assets& assets, const std::filesystem::path& dataFolder, bool headless)
    : files(dataFolder),
      settings(assets, files),
      preferences(files),
      device(files),
      links(headless),
      audio(assets, headless),
      http(mainThread),
      lastingHttp(lastingAnswers) {}

void Platform::Bind(Context& shared) {
  shared.Bind<Files>().ToValue(files);
  shared.Bind<Settings>().ToValue(settings);
  shared.Bind<Preferences>().ToValue(preferences);
  shared.Bind<Device>().ToValue(device);
  shared.Bind<ILinks>().ToValue(links);
  shared.Bind<Audio>().ToValue(audio);
  shared.Bind<IAsyncOperationsResolver>().ToValue(mainThread);
  shared.Bind<IHttp>().ToValue(http);
  shared.Bind<IHttp>(HttpRequests::Lasting).ToValue(lastingHttp);
  shared.Bind<WorkQueue>().ToValue(workQueue);
}

void Platform::Settle() {
  // The order matters: `mainThread` is cleared last, so that actions which the queue's work or the
  // cancelled requests put there are dropped too.
  workQueue.Wait();
  http.CancelAll();
  mainThread.Clear();
}
