#pragma once
#include <functional>
#include <string>

#include "base/Signal.h"

struct StartLoadingSequenceSignal : Signal<> {};
struct LoadingSequenceProgressedSignal : Signal<float> {};  // where the bar is to go, 0 to 1
struct LoadingAnimationCompletedSignal : Signal<> {};       // the bar has been drawn full
struct LoadingSequenceCompletedSignal : Signal<> {};
struct ShowForceUpdatePopupSignal : Signal<> {};

// Something the player must know before the game can go on: "SaveSetAside" stands for the texts "SaveSetAside_Title"
// and "SaveSetAside_Message".
struct LoadingNotice {
  std::string name;
  std::string button;  // text key
  std::function<void()> confirmed;
};
struct ShowLoadingNoticeSignal : Signal<const LoadingNotice&> {};
