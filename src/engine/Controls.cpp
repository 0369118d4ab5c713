/*
 * Measures and draws the interface controls and turns touches and typing into commands or changes
 * of bound members. Describe names the attributes of a control, and Changed adjusts the LayoutRect
 * or reports a new content size to it. Sizes are kept in units and multiplied by the scale of the
 * Placement at drawing. Pictures of Image and the controls derived from it go through Look, which
 * keeps the path, border and size, and then through DrawPicture. Text keeps the result of its last
 * fitting, and both drawing and link hits rely on it. Repeater differs from the rest: it draws
 * nothing and builds, binds and hides the children of its object.
 */
#include "engine/Controls.h"

#include <algorithm>
#include <cmath>

#include "base/CountOf.h"
#include "engine/Canvas.h"
#include "engine/ContextHolder.h"
#include "engine/PictureNames.h"
#include "engine/Scene.h"
#include "engine/Strings.h"
#include "engine/Templates.h"

namespace {

constexpr float pressedZoom = 0.95f;
constexpr float disabledAlpha = 0.5f;
constexpr float leastTextShare = 0.5f;  // a text that doesn't fit shrinks to no less than this share of its size

struct KindOfText {
  float size;
  Color color;
};
constexpr Color white{1, 1, 1, 1};
constexpr Color navy{0.122f, 0.165f, 0.267f, 1};
constexpr Color grey{0.373f, 0.424f, 0.482f, 1};
// Indexed by TextKind, so the rows must stay in the order of that enum. The assertion below
// notices a missing row, but not two that are swapped.
constexpr KindOfText kindsOfText[] = {
    {34, navy},   // Body
    {46, white},  // Title
    {40, navy},   // Strong
    {27, grey},   // Small
    {40, white},  // Button
    {38, white},  // Value
};
static_assert(std::size(kindsOfText) == countOf<TextKind>);

// The context for a list entry that is a plain value.
struct ItemContext final : BindingContext {
  // Gives the bare value a member name, so that bindings inside the entry can look it up like a
  // member of a view model.
  Property<Value> Item{this, "Item"};
};

}  // namespace

// ---- Image

void Image::Describe(Members& m) {
  Bind(m, "picture", picture);
  Bind(m, "tint", tint);
  m("fit", fit);
  m("mirrored", mirrored);
}

// Returns the passed cache itself, filled anew only when the name differs from the stored one.
// Each picture of a control therefore needs its own Shown: with a shared one, two names would
// replace each other and be looked up again at every draw. An empty name matches a fresh Shown,
// which has no border and no size.
const Image::Shown& Image::Look(Shown& shown, const std::string& name) {
  if (shown.name == name) return shown;
  shown = {name, GuiPicturePath(name), 0, {}};
  shown.border = GetCanvas()->Borders().BorderOf(shown.path);
  shown.size = GetCanvas()->Measures().PictureSize(shown.path);
  return shown;
}

void Image::Changed() {
  // main still holds the name of the last lookup, so a difference means that the picture is new
  // since it was last measured or drawn. Other changes, such as the tint, cause no new layout.
  if (main.name != picture && Rect().TakesContentSize()) Rect().ContentChanged();
}

// Scales the natural size to the side that is already fixed; a fixed height goes before a width. A
// picture of 200 x 100 in a rectangle 50 high gives 100 x 50. Pictures with a border and those of
// unknown size return zero, which also keeps the divisions below from dividing by 0.
Vector2 Image::ContentSize(float width) {
  LayoutRect& rect = Rect();
  if (picture.empty() || !rect.TakesContentSize()) return {};
  const auto& [name, path, border, natural] = Look(main, picture);
  if (border > 0 || natural.x <= 0 || natural.y <= 0) return {};
  if (rect.HasHeight()) return natural * (rect.SizeDelta().y / natural.y);
  return rect.HasWidth() ? natural * (width / natural.x) : natural;
}

void Image::Draw(IRenderer& renderer, const Placement& placement) {
  if (!picture.empty()) DrawPicture(renderer, placement, Look(main, picture), tint);
}

void Image::DrawPicture(IRenderer& renderer, const Placement& placement, const Shown& shown, Color color) {
  Rectangle area = placement.area;
  if (area.width <= 0 || area.height <= 0) return;
  color = color.Faded(placement.alpha);
  if (shown.border > 0) {
    // The border shrinks when the area is too small for it.
    const float edges = 2 * shown.border * placement.scale;
    // Both borders together may take no more than the area. With a border of 20, scale 1 and a
    // height of 30, the edges need 40, so the scale becomes 0.75 and they fill exactly 30.
    const float scale = placement.scale * std::min({1.f, area.width / edges, area.height / edges});
    const Rectangle border{shown.border, shown.border, shown.border, shown.border};
    return renderer.DrawSliced(shown.path, area, border, scale, color);
  }
  if (fit != PictureFit::Stretch && shown.size.x > 0 && shown.size.y > 0) {
    const Vector2 factors{area.width / shown.size.x, area.height / shown.size.y};
    // A picture of 200 x 100 in an area of 100 x 100 has the factors 0.5 and 1. Contain takes 0.5
    // and draws 100 x 50; Cover takes 1 and draws 200 x 100, beyond the area on both sides.
    const float factor = fit == PictureFit::Cover ? std::max(factors.x, factors.y) : std::min(factors.x, factors.y);
    const Vector2 center = area.Center();
    const Vector2 size = shown.size * factor;
    area = {center.x - size.x / 2, center.y - size.y / 2, size.x, size.y};
  }
  PictureOptions options;
  options.tint = color;
  options.rotation = placement.rotation;
  // Two mirrorings cancel each other: a mirrored picture inside a mirrored placement is drawn the
  // normal way round.
  options.mirrored = mirrored != placement.mirrored;
  renderer.DrawPicture(shown.path, area, options);
}

// ---- Panel, HitArea

void Panel::Describe(Members& m) {
  Image::Describe(m);
  Bind(m, "color", color);
  m("catches", catches);
}

void Panel::Draw(IRenderer& renderer, const Placement& placement) {
  // The colour goes first, so that it lies behind the picture.
  if (color.a > 0) renderer.FillRectangle(placement.area, color.Faded(placement.alpha));
  Image::Draw(renderer, placement);
}

bool Panel::IsHit(Vector2 point, const Placement& placement) {
  // A panel with neither a colour nor a picture lets touches through, even when catches is set.
  return catches && (color.a > 0 || !picture.empty()) && placement.area.Contains(point);
}

void HitArea::Describe(Members& m) { Bind(m, "command", command); }

void HitArea::Released(bool clicked) {
  if (clicked) command.Invoke();
}

// ---- Text

Text::Text() : color{0, 0, 0, 0} {}

void Text::Describe(Members& m) {
  m("kind", kind);
  Bind(m, "text", text);
  Bind(m, "color", color);
  Bind(m, "size", textSize);
  m("align", align);
  m("wrap", wrap);
  m("plain", plain);
  m("outline", outline);
  // Must follow the reading of kind, size and color above, because the defaults depend on the kind
  // and apply only where no usable value was given.
  if (textSize <= 0) textSize = kindsOfText[size_t(kind)].size;
  if (color.a <= 0) color = kindsOfText[size_t(kind)].color;
}

void Text::Changed() {
  hasLinks = !plain && text.find("<link=") != text.npos;
  // No room has a negative size, so the next AreaIn has to fit the text again. This must happen
  // before the early return below, since a new text can be just as wide as the old one.
  fittedRoom = {-1, -1};
  const Vector2 content = SizeIn(0, textSize);
  // The measurement ignores the wrap width. For a wrapped text an equal result proves nothing, as
  // the lines may still break elsewhere, so it always reports a change.
  if (content == lastContent && !wrap) return;
  lastContent = content;
  Rect().ContentChanged();
}

Vector2 Text::ContentSize(float width) {
  // An empty text keeps the height of its letters, so that a layout doesn't jump when the text
  // appears.
  if (text.empty()) return {0, textSize};
  const Vector2 size = SizeIn(width, textSize);
  return {std::ceil(size.x), std::ceil(size.y)};
}

// Returns the size of the text in letters of the given size. A wrapped text breaks at the width, unless that is 0.
Vector2 Text::SizeIn(float width, float letters) const {
  return GetCanvas()->Measures().TextSize(text, {.size = letters, .wrapWidth = wrap ? width : 0, .plain = plain});
}

// Finds a size, in units, in which the text fits into the room.
void Text::FitInto(Vector2 room) {
  fittedRoom = room;
  fittedSize = textSize;
  for (;;) {
    const Vector2 needed = SizeIn(room.x, fittedSize);
    fittedHeight = needed.y;
    const float least = textSize * leastTextShare;
    // The share of the needed size that the room offers, for the tighter direction. The lower
    // limit of 1 avoids a division by 0 for an empty text.
    const float share = std::min(room.x / std::max(1.f, needed.x), room.y / std::max(1.f, needed.y));
    if (share >= 0.999f || fittedSize <= least) return;
    // A smaller text may need fewer lines, so wrapped texts shrink in small steps.
    fittedSize = std::max(least, fittedSize * (wrap ? std::max(share, 0.93f) : share * 0.999f));
  }
}

bool Text::Fits() {
  const Vector2 room = Rect().Size();
  FitInto(room);
  const Vector2 needed = SizeIn(room.x, fittedSize);
  // FitInto also returns when the least size is still too large, so the result has to be measured
  // again. One unit of excess is tolerated.
  return text.empty() || (needed.x <= room.x + 1 && needed.y <= room.y + 1);
}

// Returns the part of the placement that the lines occupy, and refits the text when its room in
// units has changed. Width stays that of the placement, as the renderer aligns the lines in it.
// With a height of 100, lines of 40 and an anchor share of 0.5, the text starts 30 below the top.
Rectangle Text::AreaIn(const Placement& placement) {
  const Vector2 room{placement.area.width / placement.scale, placement.area.height / placement.scale};
  if ((room - fittedRoom).Length() > 0.01f) FitInto(room);
  const float height = fittedHeight * placement.scale;
  const float below = (placement.area.height - height) * AnchorPoint(align).y;
  return {placement.area.x, placement.area.y + below, placement.area.width, height};
}

// Uses fittedSize, so AreaIn must have run for the same placement before.
TextStyle Text::StyleAt(const Placement& placement) const {
  constexpr TextAlign sides[] = {TextAlign::Left, TextAlign::Center, TextAlign::Right};
  return {.size = fittedSize * placement.scale,
          .wrapWidth = wrap ? placement.area.width : 0,
          .align = sides[int(AnchorPoint(align).x * 2)],
          .color = color.Faded(placement.alpha),
          .outline = outline * placement.scale,
          .plain = plain};
}

void Text::Draw(IRenderer& renderer, const Placement& placement) {
  if (text.empty() || placement.area.width <= 0 || placement.area.height <= 0 || placement.scale <= 0) return;
  const Rectangle area = AreaIn(placement);
  renderer.DrawText(text, area, StyleAt(placement));
}

// A text catches a touch only on one of its links; elsewhere the touch goes on to what lies
// behind. The link found is remembered for Released.
bool Text::IsHit(Vector2 point, const Placement& placement) {
  if (!hasLinks || !placement.area.Contains(point)) return false;
  const Rectangle area = AreaIn(placement);
  const TextStyle style = StyleAt(placement);
  std::vector<TextLink> links;
  const Vector2 size = GetCanvas()->Measures().TextSize(text, style, &links);
  // Link areas count from the corner of the measured text, which is narrower than its area. A text
  // of 200 centred in 300 begins 50 further right.
  const Vector2 corner{area.x + (area.width - size.x) * AnchorPoint(align).x, area.y};
  for (const TextLink& link : links)
    if (link.area.Contains(point - corner)) {
      selectedLink = link.target;
      return true;
    }
  return false;
}

void Text::Released(bool clicked) {
  // Passes a copy, which stays valid even if the reaction to the link changes or destroys this
  // text.
  if (clicked) GetCanvas()->SelectLink(std::string(selectedLink));
}

// ---- Button, Toggle

void Button::Describe(Members& m) {
  Image::Describe(m);
  Bind(m, "enabled", enabled);
  Bind(m, "command", command);
  m("disabledPicture", disabledPicture);
  m("sound", sound);
}

void Button::Changed() {
  Image::Changed();
  // A disabled button is faded only when it has no picture of its own for that state.
  Rect().alpha = enabled || !disabledPicture.empty() ? 1 : disabledAlpha;
}

void Button::Draw(IRenderer& renderer, const Placement& placement) {
  if (enabled || disabledPicture.empty())
    Image::Draw(renderer, placement);
  else
    DrawPicture(renderer, placement, Look(disabledLook, disabledPicture), white);
}

void Button::Pressed(Vector2) {
  if (enabled) Rect().zoom = pressedZoom;
}

void Button::Released(bool clicked) {
  // The zoom ends before the checks, because the touch may have left the button or the button may
  // have been disabled since Pressed.
  Rect().zoom = 1;
  if (!clicked || !enabled) return;
  if (sound) GetCanvas()->PlayClick();
  Click();
}

// Ends a press that is still held, so that the button isn't small when it is shown again.
void Button::Disabled() { Rect().zoom = 1; }

void Button::Click() {
  // A listener of Clicked may destroy this button. The shared flag outlives it and tells whether
  // command may still be touched.
  const std::shared_ptr<bool> life = Life();
  Clicked.Dispatch();
  if (*life) command.Invoke();
}

void Toggle::Describe(Members& m) {
  // Set before the attributes are read, so that a picture named in the template replaces it.
  if (picture.empty()) picture = "Buttons/SwitchOff";
  Button::Describe(m);
  Bind(m, "on", on);
}

void Toggle::Draw(IRenderer& renderer, const Placement& placement) {
  static const std::string onPicture = "Buttons/SwitchOn";
  if (on)
    DrawPicture(renderer, placement, Look(onLook, onPicture), tint);
  else
    Button::Draw(renderer, placement);
}

void Toggle::Click() {
  if (command.IsEmpty()) {
    // The new state is written before Button::Click, so listeners of Clicked already see it. With
    // a command, on stays as it is here.
    on = !on;
    Write(&on, on);
  }
  Button::Click();
}

// ---- Bar

void Bar::Describe(Members& m) {
  if (picture.empty()) picture = "Bars/ProgressBack";
  Image::Describe(m);
  Bind(m, "value", value);
  Bind(m, "most", most);
  m("fill", fill);
  Bind(m, "fillTint", fillTint);
}

Vector2 Bar::ContentSize(float) { return {0, PictureHeight()}; }

void Bar::Draw(IRenderer& renderer, const Placement& placement) {
  Image::Draw(renderer, placement);
  // A most of 0 or less counts as an empty bar, which also avoids the division.
  const float share = most > 0 ? std::clamp(value / most, 0.f, 1.f) : 0;
  if (share <= 0) return;
  const Shown& look = Look(fillLook, fill);
  Placement filled = placement;
  // The filled part is never narrower than its round ends.
  filled.area.width = std::max(std::min(placement.area.height, placement.area.width), placement.area.width * share);
  DrawPicture(renderer, filled, look, fillTint);
}

// ---- TextField

void TextField::Describe(Members& m) {
  if (picture.empty()) picture = "Panels/InputField";
  Image::Describe(m);
  Bind(m, "text", text);
  Bind(m, "placeholder", placeholder);
  Bind(m, "suggested", suggested);
  Bind(m, "command", command);
  m("maxLength", maxLength);
}

Vector2 TextField::ContentSize(float) { return {0, PictureHeight()}; }

void TextField::Draw(IRenderer& renderer, const Placement& placement) {
  Image::Draw(renderer, placement);
  const KindOfText& kind = kindsOfText[size_t(TextKind::Body)];
  const float margin = 20 * placement.scale;
  Rectangle area = placement.area;
  area.x += margin;
  area.width -= 2 * margin;
  const float size = std::min(kind.size * placement.scale, area.height);
  area.y += (area.height - size) / 2;
  area.height = size;
  // The placeholder disappears as soon as the field has the focus, even before anything is typed.
  const bool empty = text.empty() && !focused;
  const TextStyle style{.size = size, .color = (empty ? grey : kind.color).Faded(placement.alpha), .plain = true};
  // While the player types, a long text shows its end.
  const float width = GetCanvas()->Measures().TextSize(text, style).x;
  renderer.PushClip(area);
  Rectangle shifted = area;
  // The 4 units leave room for the cursor, which starts 1 unit after the text and is 3 wide. A
  // text of 300 in an area of 260 moves left by 44 at scale 1, and the clip hides what sticks out.
  if (focused) shifted.x -= std::max(0.f, width + 4 * placement.scale - area.width);
  renderer.DrawText(empty ? placeholder : text, shifted, style);
  // The cursor is visible in the first half of each second. SetFocus resets the time, so it shows
  // at once.
  if (focused && std::fmod(blinking, 1.f) < 0.5f)
    renderer.FillRectangle({shifted.x + width + placement.scale, area.y, 3 * placement.scale, size}, style.color);
  renderer.PopClip();
}

void TextField::Released(bool clicked) {
  if (clicked) SetFocus(true);
}

void TextField::SetFocus(bool wanted) {
  if (focused == wanted) return;
  focused = wanted;
  blinking = 0;
  GetCanvas()->GetInput().typing = focused;
  // Only the first focus clears a suggestion. The exchange isn't reached when the focus is lost,
  // so the mark survives that.
  if (!focused || !std::exchange(suggested, false)) return;
  text.clear();
  Write(&text, text);
}

void TextField::Disabled() {
  // The typing flag is shared through the input of the canvas, so a field resets it only if it has
  // set it itself.
  if (focused || leaving) GetCanvas()->GetInput().typing = false;
  focused = leaving = false;
}

// Ends the typing, but keeps the keyboard for one more frame: the game must not react to the same key.
void TextField::Leave() {
  SetFocus(false);
  // Must come after SetFocus, which has just switched typing off. The next Update sees leaving and
  // releases the keyboard.
  GetCanvas()->GetInput().typing = leaving = true;
}

void TextField::Update(float delta) {
  // Runs before the focus check, as the field has usually lost the focus by now. If it got the
  // focus back in between, typing stays on.
  if (std::exchange(leaving, false)) GetCanvas()->GetInput().typing = focused;
  if (!focused) return;
  blinking += delta;
  const Input& input = GetCanvas()->GetInput();
  const auto isDown = [&input](Key key) {
    return std::find(input.keysDown.begin(), input.keysDown.end(), key) != input.keysDown.end();
  };
  std::string typed = text + input.typed;
  if (isDown(Key::Backspace) && !typed.empty()) {
    while (typed.size() > 1 && (uint8_t(typed.back()) & 0xC0) == 0x80) typed.pop_back();
    typed.pop_back();
  }
  // A negative maxLength counts as 0; converted directly, it would become a huge limit.
  typed = Truncate(typed, size_t(std::max(0, maxLength)));
  if (typed != text) {
    text = typed;
    Write(&text, text);
  }
  // Only the start of a touch counts, so a finger that slides out of the field doesn't end the
  // typing.
  const bool touchedElsewhere = input.pressed && !input.wasPressed && !Rect().ScreenArea().Contains(input.pointer);
  if (touchedElsewhere) return SetFocus(false);
  if (isDown(Key::Escape)) return Leave();
  if (!isDown(Key::Enter)) return;
  // The command comes last: by then the text has been written and the focus is gone, and no member
  // is used after a call that may remove the field.
  Leave();
  command.Invoke();
}

// ---- CanvasGroup

void CanvasGroup::Describe(Members& m) {
  Bind(m, "alpha", alpha);
  Bind(m, "blocksHits", blocksHits);
  Rect().alpha = alpha;
  Rect().blocksHits = blocksHits;
}

void CanvasGroup::Changed() {
  // Only bound members are copied. An unbound one still has its first value and would overwrite
  // what SetAlpha or SetBlocksHits has set.
  if (IsBound(&alpha)) SetAlpha(alpha);
  if (IsBound(&blocksHits)) SetBlocksHits(blocksHits);
}

// ---- Repeater

void Repeater::Describe(Members& m) { Bind(m, "items", items); }

void Repeater::Created() {
  const auto& children = Object().Children();
  // The template node must be taken before the children are destroyed. Without a child there is no
  // pattern, and Show changes nothing.
  if (!children.empty()) pattern = children.front()->origin;
  Object().DestroyChildren();
}

// Collects one context per entry, then matches them to the children by position. With three
// children and five contexts, three are used again and two are built; with two contexts later, the
// last three are hidden but kept. Items that are neither a list nor a context give no entries.
// With rebind, children whose context stayed the same are bound again as well.
void Repeater::Show(bool rebind) {
  std::vector<ContextPointer> contexts;
  if (const auto* list = std::get_if<const BindableList*>(&items)) {
    for (size_t i = 0; i < (*list)->Size(); ++i) {
      const Value entry = (*list)->At(i);
      if (const auto* context = std::get_if<ContextPointer>(&entry)) {
        contexts.push_back(*context);
        continue;
      }
      auto item = std::make_shared<ItemContext>();
      item->Item = entry;
      contexts.push_back(std::move(item));
    }
  } else if (const auto* context = std::get_if<ContextPointer>(&items); context && *context) {
    contexts.push_back(*context);
  }

  if (!pattern) return;
  const auto& children = Object().Children();
  for (size_t i = 0; i < contexts.size(); ++i) {
    SceneObject& entry = i < children.size() ? *children[i] : GetScene().GetTemplates().Build(*pattern, Object());
    LayoutRect& rect = LayoutRect::Of(entry);
    ContextHolder& holder = ContextHolder::Of(entry);
    const bool another = holder.GetContext() != contexts[i];
    holder.SetContext(contexts[i]);
    // SetContext already binds a child to a different context, so the tree is bound here only if
    // it still waits for that or if the same context has to be bound again. Plain values get a new
    // ItemContext in each call and so always count as different.
    if (rect.AwaitsBinding() || (rebind && !another)) rect.BindTree();
    rect.SetPresent(true);
  }
  for (size_t i = contexts.size(); i < children.size(); ++i) {
    LayoutRect& rect = LayoutRect::Of(*children[i]);
    rect.SetPresent(false);
    ContextHolder::Of(*children[i]).SetContext(nullptr);
    rect.Detach();  // also ends the bindings of the entry's own root
  }
}
