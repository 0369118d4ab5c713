#pragma once
#include <filesystem>

#include "engine/Audio.h"
#include "engine/Device.h"
#include "engine/Files.h"
#include "engine/Http.h"
#include "engine/Links.h"
#include "engine/MainThread.h"
#include "engine/Preferences.h"
#include "engine/Settings.h"
#include "engine/WorkQueue.h"

class Assets;
class Context;

// What the game needs from the machine, apart from the window: files, sound, web requests and so on. The main program
// and tests have one Platform, which must outlive their contexts. Members use those above them.
struct Platform {
  Platform(const Assets& assets, const std::filesystem::path& dataFolder, bool headless);

  Files files;
  Settings settings;
  Preferences preferences;
  Device device;
  Links links;
  Audio audio;
  MainThread mainThread;
  Http http;
  MainThread lastingAnswers;
  Http lastingHttp;
  WorkQueue workQueue;

  // Binds the members for injection: Files, Settings, Preferences, Device, ILinks, Audio, IAsyncOperationsResolver,
  // IHttp (also with the name HttpRequests::Lasting), WorkQueue.
  void Bind(Context& shared);
  // Must be called before a scene is loaded again. Waits for the work queue, ends the web requests of `http`, and drops
  // the actions that wait in `mainThread`. Lasting requests go on.
  void Settle();
};
