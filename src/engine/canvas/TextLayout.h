#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "engine/canvas/Markup.h"
#include "engine/canvas/Shape.h"

typedef struct _PangoLayout PangoLayout;

namespace vexmo {

enum class Align { Left, Center, Right, Justified };
constexpr auto Enumerators(Align) {
  return std::to_array<std::pair<std::string_view, Align>>(
      {{"left", Align::Left}, {"center", Align::Center}, {"right", Align::Right}, {"justified", Align::Justified}});
}
enum class VerticalAlign { Top, Middle, Bottom };
constexpr auto Enumerators(VerticalAlign) {
  return std::to_array<std::pair<std::string_view, VerticalAlign>>(
      {{"top", VerticalAlign::Top}, {"middle", VerticalAlign::Middle}, {"bottom", VerticalAlign::Bottom}});
}

// How a text is written. Texts that read from the right take left for right.
struct TextStyle {
  std::string Font = "Quicksand";
  float FontSize = 40;
  float MinSize = 0;  // above 0: shrinks down to it to fit, then wraps, then ends in "…"
  bool IsBold = true;
  bool IsItalic = false;
  bool HasMarkup = true;
  bool Wraps = true;
  float LineSpacing = 1;
  vexmo::Align Align = vexmo::Align::Center;
  vexmo::VerticalAlign VerticalAlign = vexmo::VerticalAlign::Middle;
  std::vector<vexmo::Colour> Gradient;  // of each line: top and bottom, or its four corners from the upper left one
  std::optional<Shadow> Underlay;
  int VisibleCharacters = -1;  // for texts that write themselves; below 0 all

  static constexpr auto Fields() {
    using S = TextStyle;
    return FieldTable(Field("font", &S::Font), Field("size", &S::FontSize), Field("minSize", &S::MinSize),
                      Field("bold", &S::IsBold), Field("italic", &S::IsItalic), Field("markup", &S::HasMarkup),
                      Field("wraps", &S::Wraps), Field("lineSpacing", &S::LineSpacing), Field("align", &S::Align),
                      Field("verticalAlign", &S::VerticalAlign), Field("gradient", &S::Gradient),
                      Field("shadow", &S::Underlay));
  }
  friend bool operator==(const TextStyle&, const TextStyle&) = default;
};

// A text fitted into a box. Places count from the box's upper left corner, downwards.
class TextLayout {
 public:
  TextLayout(const std::string& content, const TextStyle& style);
  static void LoadFonts();  // in the background, else the first text waits for them

  // A side below 0 has no limit.
  void Fit(Vector2 box);

  Vector2 Size() const;
  float FontSize() const { return _fontSize; }
  int LineCount() const;
  float LineHeight() const;
  const std::string& PlainText() const { return _markup.text; }
  size_t IndexAt(Vector2 point) const;
  Rect CaretAt(size_t index) const;
  std::vector<Rect> AreasOf(size_t from, size_t to) const;

  struct Drawn {
    Bitmap bitmap;
    Vector2 place;           // of its upper left corner
    bool isTintable = true;  // white throughout, so that it can take any colour
  };
  Drawn Draw(float density, const vexmo::Colour& colour) const;

 private:
  struct Freed {
    void operator()(PangoLayout* layout) const;
  };
  void SetFontSize(float size);
  void SetWidth(float width);
  bool FitsIn(Vector2 box) const;
  void ShrinkInto(Vector2 box);
  Bitmap Render(float density, const Rect& area, const vexmo::Colour& colour) const;
  void Shade(Bitmap& bitmap, float density, Vector2 place) const;

  TextStyle _style;
  Markup _markup;
  float _fontSize = 0;
  Vector2 _offset;  // of the text block in its box
  std::unique_ptr<PangoLayout, Freed> _layout;
};

}  // namespace vexmo
