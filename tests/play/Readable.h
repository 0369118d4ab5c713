#pragma once
#include "Player.h"
#include "configuration/ILocalizationController.h"
#include "engine/Controls.h"
#include "engine/Renderer.h"
#include "engine/ScrollView.h"

// Returns whether the control is in a list that can be scrolled.
inline bool CanBeScrolledTo(const SceneObject& control) {
  for (const SceneObject* above = &control; above; above = above->Parent())
    if (above->Get<ScrollView>()) return true;
  return false;
}

// Finds texts that lie below something else: draws a canvas without any pixels, and compares the places.
class CoveredTexts final : public IRenderer {
 public:
  CoveredTexts(Canvas& canvas, Vector2 screenSize) : measures(canvas.Measures()), screen(screenSize) {
    canvas.Draw(*this);
  }
  std::vector<std::string> found;

  Vector2 TargetSize() const override { return screen; }
  void DrawPicture(std::string_view path, Rectangle target, const PictureOptions& options) override {
    const bool isLight = options.additive || path.find("/Effects/") != path.npos;
    if (!isLight) Cover(target, options.tint, path);
  }
  void DrawSliced(std::string_view path, Rectangle target, Rectangle, float, Color tint) override {
    Cover(target, tint, path);
  }
  void FillRectangle(Rectangle area, Color color) override { Cover(area, color, "a rectangle"); }
  void DrawTriangles(std::span<const Vertex>) override {}
  void DrawText(std::string_view text, Rectangle area, const TextStyle& style) override {
    const Vector2 size = measures.TextSize(text, style);
    // Letters fill the middle of their line.
    const float above = style.size * 0.2f;
    const Rectangle letters{area.x + AlignedStart(style.align, area.width, size.x), area.Top() - size.y + above, size.x,
                            size.y - 2 * above};
    Cover(letters, style.color, text);
    texts.push_back({std::string(text), Shown(letters)});
  }
  void PushClip(Rectangle area) override { clips.push_back(Shown(area)); }
  void PopClip() override { clips.pop_back(); }

 private:
  struct Place {
    std::string text;
    Rectangle area;
  };
  static Rectangle Common(const Rectangle& a, const Rectangle& b) {
    const Vector2 corner{std::max(a.x, b.x), std::max(a.y, b.y)};
    return {corner.x, corner.y, std::min(a.Right(), b.Right()) - corner.x, std::min(a.Top(), b.Top()) - corner.y};
  }
  Rectangle Shown(const Rectangle& area) const { return clips.empty() ? area : Common(area, clips.back()); }
  void Cover(const Rectangle& area, const Color& color, std::string_view what) {
    // A veil over a part of a window is meant to cover what can't be used yet.
    if (color.a < 1) {
      std::erase_if(texts, [&](const Place& below) { return Common(below.area, Shown(area)) == below.area; });
      return;
    }
    for (const Place& below : texts)
      if (const Rectangle hidden = Common(below.area, Shown(area)); hidden.width > 2 && hidden.height > 2)
        found.push_back(below.text + " lies below " + std::string(what));
  }

  IMeasures& measures;
  Vector2 screen;
  std::vector<Place> texts;
  std::vector<Rectangle> clips;
};

// Expects that no text is cut off or covered and no button is off the screen, in every language, on common, narrow and
// wide screens.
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
      for (const std::string& covered : CoveredTexts(*canvas.Get<Canvas>(), shape).found)
        ADD_FAILURE() << where << ": " << covered;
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
