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

// Everything that the machine offers besides window and scene, made in the order in which it depends on each other. The
// main program and tests have one; it outlives their contexts.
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

  // Makes them injectable: Files, Settings, Preferences, Device, ILinks, Audio, IAsyncOperationsResolver, IHttp, also
  // by the name of HttpRequests, WorkQueue.
  void Bind(Context& shared);
  // Before a scene is loaded again: what was begun on the worker is finished, requests and answers that are under way
  // are forgotten, unless they are lasting ones.
  void Settle();
};
