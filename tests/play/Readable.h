#pragma once
#include "Player.h"
#include "configuration/ILocalizationController.h"
#include "engine/Controls.h"
#include "engine/ScrollView.h"

// Returns whether the control is in a list that can be scrolled.
inline bool CanBeScrolledTo(const SceneObject& control) {
  for (const SceneObject* above = &control; above; above = above->Parent())
    if (above->Get<ScrollView>()) return true;
  return false;
}

// Expects that no text is cut off and no button is off the screen, in every language, on common, narrow and wide
// screens.
inline void ExpectReadable(Player& player, const std::string& name, std::string picture = {}) {
  if (picture.empty()) picture = name;
  ASSERT_TRUE(player.See(name)) << name;
  SceneObject& canvas = *player.See(name);
  const double step = std::exchange(player.step, 0);  // stops the time
  for (Language language = Language(1); language < Language::TypeCount; language = Language(int(language) + 1))
    for (const Vector2 shape : {Vector2{1280, 720}, Vector2{1024, 768}, Vector2{1600, 720}}) {
      player.game->Shared().Get<ILocalizationController>()->LoadLanguage(language);
      player.game->input.screen = shape;
      for (int i = 0; i < 3; ++i) player.Frame();
      const std::string where = std::string(ToName(language)) + std::to_string(int(shape.x));
      for (Text* text : canvas.FindAll<Text>(false)) EXPECT_TRUE(text->Fits()) << where << ": " << text->text;
      for (const Button* button : canvas.FindAll<Button>(false)) {
        const Rectangle area = button->Rect().ScreenArea();
        EXPECT_TRUE(area.x >= 0 && area.Right() <= shape.x &&
                    ((area.y >= 0 && area.Top() <= shape.y) || CanBeScrolledTo(button->Object())))
            << where << ": " << button->Object().name;
      }
      if (language == Language::English || language == Language::German || language == Language::Japanese)
        player.Photograph(picture + where);
    }
  player.game->Shared().Get<ILocalizationController>()->LoadLanguage(Language::English);
  player.game->input.screen = player.screen;
  player.step = step;
  player.Wait(0.1);  // until the layout is as before
}
