/*
 * Lays out, measures and paints text. Layout and Measured each keep their result beside a copy of
 * the content and style it came from and compare these on each call, since the settings are open
 * fields that change without notice. A new layout or size drops the texture, and Draw makes the
 * next one. Layouts count downwards from the upper left corner and the canvas upwards, so places
 * pass through OnCanvas on their way out.
 */
#include "engine/canvas/Text.h"

#include "engine/objects/Register.h"

namespace vexmo {

const TextLayout& Text::Layout() const {
  const Vector2 size = Transform().Size();
  const bool isWritten = _layout && Content == _laidOutContent && static_cast<const TextStyle&>(*this) == _laidOutStyle;
  if (isWritten && size == _laidOutSize) return *_layout;
  // A new size alone needs only another Fit; the text isn't parsed again.
  if (!isWritten) {
    _layout = std::make_unique<TextLayout>(Content, *this);
    _laidOutContent = Content;
    _laidOutStyle = *this;
  }
  _laidOutSize = size;
  _layout->Fit(size);
  // It shows the previous layout, and Draw takes a missing texture as the sign to draw again.
  const_cast<Text*>(this)->_texture = nullptr;
  return *_layout;
}

std::string Text::WordsOn(const GameObject& object) {
  std::string words;
  for (const Text* text : object.GetComponentsInChildren<Text>()) {
    if (!text->IsActiveAndEnabled()) continue;
    words += ' ';
    for (const char each : text->Content) {
      // A run of digits becomes a single 0, also across punctuation, which is left out: "Buy 3
      // (12:45)" gives " Buy 0 0". The space put before each text also makes sure that back() has
      // something to read.
      const bool isDigit = each >= '0' && each <= '9';
      if (isDigit ? words.back() != '0' : !std::ispunct(static_cast<unsigned char>(each)))
        words += isDigit ? '0' : each;
    }
  }
  return words;
}

std::string Text::PlainContent() const { return Layout().PlainText(); }
int Text::LineCount() const { return Layout().LineCount(); }
float Text::LineHeight() const { return Layout().LineHeight(); }
float Text::DrawnSize() const { return Layout().FontSize(); }

// Layouts ask in every frame.
const Text::Measures& Text::Measured(float width) const {
  const bool isKnown = _measures && _measures->content == Content && _measures->style == *this;
  // A negative width asks for the unwrapped size alone, which any record of this content has.
  // Otherwise only the latest width is remembered.
  if (isKnown && (width < 0 || width == _measures->width)) return *_measures;
  // A layout of its own, so that measuring leaves the shown one and its texture as they are.
  TextLayout free(Content, *this);
  if (!isKnown) {
    free.Fit({-1, -1});
    _measures = std::make_unique<Measures>(Measures{Content, *this, free.Size(), -1, free.Size().y});
  }
  if (width >= 0) {
    free.Fit({width, -1});
    _measures->width = width;
    _measures->height = free.Size().y;
  }
  return *_measures;
}

Vector2 Text::PreferredSize() const {
  const Vector2 size = Measured(-1).size;
  const float width = Transform().Size().x;
  // Text of 300 by 20 that wraps in a rectangle 100 wide answers a width of 300 and the height of
  // its lines at 100. Without a width yet, the unwrapped size stands.
  return !Wraps || size.x <= width || width <= 0 ? size : Vector2{size.x, Measured(width).height};
}

Rect Text::OnCanvas(const Rect& area) const {
  const Rect own = Transform().Rect();
  // In a rectangle from y = 10 to 110, an area 20 below the top and 30 high starts at 110 - 20 -
  // 30 = 60.
  return {own.x + area.x, own.Max().y - area.y - area.height, area.width, area.height};
}

size_t Text::IndexAt(Vector2 point) const {
  const Rect own = Transform().Rect();
  return Layout().IndexAt({point.x - own.x, own.Max().y - point.y});
}

Rect Text::CaretAt(size_t index) const { return OnCanvas(Layout().CaretAt(index)); }

std::vector<Rect> Text::AreasOf(size_t from, size_t to) const {
  std::vector<Rect> areas = Layout().AreasOf(from, to);
  for (Rect& area : areas) area = OnCanvas(area);
  return areas;
}

// With the own rectangle, where the next text will be.
Rect Text::DrawnArea() const {
  const Rect own = Transform().Rect();
  if (_texture) return Union(own, TextureArea());
  const Rect around{own.x - own.width, own.y - own.height, own.width * 3, own.height * 3};
  // Takes the layout as it was last made, without bringing it up to date. Carets at both ends
  // widen the guess for text that runs far out of its rectangle.
  if (!_layout) return around;
  const Rect first = _layout->CaretAt(0), last = _layout->CaretAt(_layout->PlainText().size());
  return Union(around, Union(OnCanvas(first), OnCanvas(last)));
}

Rect Text::TextureArea() const {
  return OnCanvas({_place.x, _place.y, static_cast<float>(_texture->Width()) / _density,
                   static_cast<float>(_texture->Height()) / _density});
}

void Text::Draw(Painter& painter) {
  if (Content.empty()) return;
  // Goes before the test of _texture, which this call may drop.
  const TextLayout& layout = Layout();
  const float density = _scale.For(painter);
  const vexmo::Colour letters = _colour.WithAlpha(1);
  // White letters get their colour when painted, so a new colour costs nothing. Others have it in
  // their pixels and are drawn again. Alpha is left to the painting in both cases, so fading
  // doesn't redraw.
  if (!_texture || density != _density || (!_isTintable && letters != _drawnColour)) {
    TextLayout::Drawn drawn = layout.Draw(density, letters);
    _place = drawn.place;
    _isTintable = drawn.isTintable;
    _density = density;
    _drawnColour = letters;
    if (_texture)
      _texture->Update(std::move(drawn.bitmap));
    else
      _texture = std::make_shared<Texture>(std::move(drawn.bitmap));
  }
  // Text without ink, such as spaces, yields an empty bitmap.
  if (_texture->Width() == 0) return;
  DrawPicture(painter, *_texture, {}, density, TextureArea(),
              _isTintable ? _colour : vexmo::Colour{1, 1, 1, _colour.a});
}

const Register<Text> registered;

}  // namespace vexmo
