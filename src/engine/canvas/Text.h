#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/canvas/TextLayout.h"

namespace vexmo {

// Text in every script, with markup: <color=#F99A24>, <size=200%>, <b>, <i>, <sprite=0>, <sprite="set" name="x">.
// Any of its settings may change at any time; it is laid out and drawn again only when one did.
class Text : public Graphic, public TextStyle {
 public:
  std::string Content;

  std::string PlainContent() const;  // as read, without markup
  // All that an object has written on it, numbers aside: a countdown or a stock leaves a button what it is.
  static std::string WordsOn(const GameObject& object);
  static std::string Escape(std::string_view text) { return Markup::Escape(text); }

  // Width without wrapping, and height within the present width.
  Vector2 PreferredSize() const override;
  int LineCount() const;
  float LineHeight() const;  // of the first line
  float DrawnSize() const;   // of the letters, after shrinking

  // Positions in the plain content, in bytes, and places in the own rectangle's space.
  size_t IndexAt(Vector2 point) const;
  Rect CaretAt(size_t index) const;
  std::vector<Rect> AreasOf(size_t from, size_t to) const;

  void Draw(Painter& painter) override;
  Rect DrawnArea() const override;

  static constexpr auto Fields() { return ExtendFields<Graphic, TextStyle>(Field("text", &Text::Content)); }

 private:
  struct Measures {
    std::string content;
    TextStyle style;
    Vector2 size;  // without wrapping
    float width;   // and the height within it
    float height;
  };
  const Measures& Measured(float width) const;
  const TextLayout& Layout() const;
  Rect OnCanvas(const Rect& area) const;
  Rect TextureArea() const;

  mutable std::unique_ptr<Measures> _measures;
  mutable std::unique_ptr<TextLayout> _layout;
  mutable std::string _laidOutContent;
  mutable TextStyle _laidOutStyle;
  mutable Vector2 _laidOutSize;
  TextureRef _texture;
  Vector2 _place;  // of the texture in the layout
  float _density = 0;
  vexmo::Colour _drawnColour;
  bool _isTintable = true;
  PixelDensity _scale;
};

}  // namespace vexmo
