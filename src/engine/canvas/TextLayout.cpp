/*
 * Holds text in a Pango layout, fits it into a box, answers where its letters are and renders it.
 * The constructor sets the text, SetFontSize rebuilds the font and the attributes for one size,
 * and Fit chooses size, width and _offset, so it goes before questions about places and before
 * Draw. Places are in units and run downwards; _offset is added to what Pango answers, as Pango
 * doesn't place the text in the box's height. Draw renders the letters, finds out whether they can
 * be tinted later, then adds gradient and shadow.
 */
#include "engine/canvas/TextLayout.h"

#include <pango/pangocairo.h>

#include "engine/core/ProcessWide.h"
#include "engine/screen/Bitmaps.h"

namespace vexmo {

namespace {

// Stands for a side without limit. Multiplied by Pango's scale of 1024 it still fits an int.
constexpr float Unlimited = 1e6f;

// In pixels: what no display could show of a text isn't drawn.
constexpr float LongestTexture = 16000, LargestTexture = 16e6f;

// Letters keep their places at every scale of the screen: nothing is rounded to its pixels.
struct Fonts {
  // Declared before the context, which is created from it: members are initialised in this order.
  PangoFontMap* map = pango_cairo_font_map_new();
  PangoContext* context = pango_font_map_create_context(map);

  Fonts() {
    cairo_font_options_t* options = cairo_font_options_create();
    cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
    cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
    // Gray smoothing leaves no coloured fringes at the edges, so white letters stay white for
    // IsWhite and for tinting.
    cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
    pango_cairo_context_set_font_options(context, options);
    cairo_font_options_destroy(options);
    pango_context_set_round_glyph_positions(context, false);
  }
  ~Fonts() {
    g_object_unref(context);
    g_object_unref(map);
  }
};

// Pango counts in 1024ths: 1.5 units are 1536.
int ToPango(float units) { return static_cast<int>(std::lround(units * PANGO_SCALE)); }
float ToUnits(int pango) { return static_cast<float>(pango) / PANGO_SCALE; }
Rect ToUnits(const PangoRectangle& area) {
  return {ToUnits(area.x), ToUnits(area.y), ToUnits(area.width), ToUnits(area.height)};
}
guint16 Share(float part) { return static_cast<guint16>(std::lround(std::clamp(part, 0.f, 1.f) * 65535)); }

// Takes any colour, like letters.
bool IsWhite(const Bitmap& bitmap) {
  // Almost clear pixels pass whatever their colour, and for the others 240 of 255 in each channel
  // is enough. A bitmap without pixels counts as white.
  return std::all_of(bitmap.pixels.begin(), bitmap.pixels.end(),
                     [](uint32_t pixel) { return AlphaOf(pixel) < 8 || (pixel & 0xf0f0f0) == 0xf0f0f0; });
}

// Turns a number of characters into a byte offset by stepping over UTF-8's continuation bytes: one
// letter into "äb" is 2. Too large a count ends at the text's end, and a negative one at 0.
size_t AfterLetters(const std::string& text, int count) {
  size_t at = 0;
  for (; count > 0 && at < text.size(); --count) do
      ++at;
    while (at < text.size() && (text[at] & 0xC0) == 0x80);
  return at;
}

// Looks at the first byte of a two-byte character. Continuation bytes are below 0xC0, so every
// byte of a word can be tested without mistaking one for a letter.
bool IsGreekOrCyrillic(unsigned char byte) { return byte >= 0xCE && byte <= 0xD4; }
bool IsLatin(unsigned char byte) { return std::isalpha(byte) || (byte >= 0xC3 && byte <= 0xCA); }

// Where only the second font has the letters. Digits and marks beside them come from it too, up to the next Latin word.
std::vector<std::pair<size_t, size_t>> GreekOrCyrillic(const std::string& text) {
  std::vector<std::pair<size_t, size_t>> stretches;
  size_t from = 0;
  bool isFound = false;
  // `from` is the end of the last Latin word. In "Hi Привет 12 ok" it is 2, the Cyrillic word sets
  // isFound, "12" changes nothing, and "ok" at byte 19 closes the stretch from 2 to 19. A word
  // with both scripts counts as Greek or Cyrillic, as that is tested first.
  for (size_t start = 0, end; start < text.size(); start = end + 1) {
    end = std::min(text.find_first_of(" \n", start), text.size());
    const std::string_view word(text.data() + start, end - start);
    if (std::any_of(word.begin(), word.end(), &IsGreekOrCyrillic)) {
      isFound = true;
    } else if (std::any_of(word.begin(), word.end(), &IsLatin)) {
      if (std::exchange(isFound, false)) stretches.emplace_back(from, start);
      from = end;
    }
  }
  if (isFound) stretches.emplace_back(from, text.size());
  return stretches;
}

// Quicksand moves these so far apart that "between" reads as two words.
constexpr std::string_view KernedApart[] = {"rv", "rw", "tw", "vt", "vv", "wt", "wv", "xt", "ya", "yä", "yå"};

}  // namespace

void TextLayout::Freed::operator()(PangoLayout* layout) const { g_object_unref(layout); }

TextLayout::TextLayout(const std::string& content, const TextStyle& style)
    : _style(style), _layout(pango_layout_new(ProcessWide<Fonts>().context)) {
  if (style.HasMarkup)
    _markup = Markup::Parse(content);
  else
    _markup.text = content;
  // Pango gets the text without its tags, so its byte indexes and those of the spans and pictures
  // refer to the same string.
  pango_layout_set_text(_layout.get(), _markup.text.data(), static_cast<int>(_markup.text.size()));
  if (style.Align == Align::Justified) pango_layout_set_justify(_layout.get(), true);
  pango_layout_set_alignment(_layout.get(), style.Align == Align::Center  ? PANGO_ALIGN_CENTER
                                            : style.Align == Align::Right ? PANGO_ALIGN_RIGHT
                                                                          : PANGO_ALIGN_LEFT);
  if (style.LineSpacing != 1) pango_layout_set_line_spacing(_layout.get(), style.LineSpacing);
  // Comes last, as the attributes are built from the parsed markup.
  SetFontSize(style.FontSize);
}

void TextLayout::LoadFonts() { ProcessWide<Fonts>(); }

// Text fonts only: a listed emoji font would also draw the digits.
void TextLayout::SetFontSize(float size) {
  _fontSize = size;
  PangoFontDescription* font = pango_font_description_new();
  pango_font_description_set_family(font, (_style.Font + ", Noto Sans").c_str());
  // An absolute size isn't converted from points, so the screen's resolution has no part in it.
  pango_font_description_set_absolute_size(font, std::max(1.f, size) * PANGO_SCALE);
  pango_font_description_set_weight(font, _style.IsBold ? PANGO_WEIGHT_BOLD : PANGO_WEIGHT_MEDIUM);
  if (_style.IsItalic) pango_font_description_set_style(font, PANGO_STYLE_ITALIC);
  pango_layout_set_font_description(_layout.get(), font);
  pango_font_description_free(font);

  // Built anew for each size, because sized spans and pictures depend on it.
  PangoAttrList* attributes = pango_attr_list_new();
  // Change, unlike insert, replaces what an earlier attribute of the same kind set for these
  // bytes. The later call wins, so the order of the steps below matters.
  const auto add = [&](PangoAttribute* attribute, size_t from, size_t to) {
    attribute->start_index = static_cast<guint>(from);
    attribute->end_index = static_cast<guint>(to);
    pango_attr_list_change(attributes, attribute);
  };
  // The same two fonts in reverse order, so that digits and marks in such a stretch match its
  // letters.
  for (const auto& [from, to] : GreekOrCyrillic(_markup.text))
    add(pango_attr_family_new(("Noto Sans, " + _style.Font).c_str()), from, to);
  // Only the first letter of a pair, one byte in each of them, gets the feature. Going on by one
  // byte also finds pairs that overlap, as in "vvv".
  for (const std::string_view pair : KernedApart)
    for (size_t at = 0; (at = _markup.text.find(pair, at)) != std::string::npos; ++at)
      add(pango_attr_font_features_new("kern=0"), at, at + 1);
  std::vector<std::pair<Markup::Span, float>> sizes;
  // The latest span that covers the place wins, so a size inside another one is worked out from
  // the size around it.
  const auto sizeAt = [&](size_t at) {
    float found = size;
    for (const auto& [span, units] : sizes)
      if (at >= span.from && at < span.to) found = units;
    return found;
  };
  for (const Markup::Span& span : _markup.spans) {
    if (span.colour) {
      const Colour& colour = *span.colour;
      add(pango_attr_foreground_new(Share(colour.r), Share(colour.g), Share(colour.b)), span.from, span.to);
      // At least 1, since Pango takes an alpha of 0 as none given and would draw the letters in
      // full.
      add(pango_attr_foreground_alpha_new(std::max<guint16>(1, Share(colour.a))), span.from, span.to);
    }
    if (span.isBold) add(pango_attr_weight_new(PANGO_WEIGHT_BOLD), span.from, span.to);
    if (span.isItalic) add(pango_attr_style_new(PANGO_STYLE_ITALIC), span.from, span.to);
    // A negative size is a factor of the size around it, a positive one is in units and scaled
    // like the font. With a font of 40 shrunk to 20, -2 gives 40 and 30 gives 15.
    if (span.size != 0) {
      // Absolute ones shrink with the rest.
      const float units = span.size < 0 ? -span.size * sizeAt(span.from) : span.size * size / _style.FontSize;
      sizes.emplace_back(span, units);
      add(pango_attr_size_new_absolute(ToPango(units)), span.from, span.to);
    }
  }
  for (const Markup::Picture& picture : _markup.pictures) {
    // For letters of 20 the picture is 22 high, about 18 of it above the baseline and 4 below; one
    // twice as wide as high takes 44 of the line. The shape reserves this room at three bytes of
    // the text, and Render puts the picture there.
    const float height = sizeAt(picture.at) * 1.1f;
    const float width = height * picture.sprite->Size().x / std::max(1.f, picture.sprite->Size().y);
    const PangoRectangle area{0, ToPango(-height * 0.82f), ToPango(width), ToPango(height)};
    add(pango_attr_shape_new(&area, &area), picture.at, picture.at + 3);
  }
  // Goes after the colours, so that it overrides their alpha. Hidden letters are only made almost
  // clear and keep their room, so lines don't move while a text appears letter by letter.
  if (_style.VisibleCharacters >= 0)
    add(pango_attr_foreground_alpha_new(1), AfterLetters(_markup.text, _style.VisibleCharacters), _markup.text.size());
  // The layout takes its own reference to the list, so ours is given up afterwards.
  pango_layout_set_attributes(_layout.get(), attributes);
  pango_attr_list_unref(attributes);
}

// A little more room than asked, so that a box of the measured width never wraps.
void TextLayout::SetWidth(float width) {
  // Pango reads -1 as no wrapping. A width of 100 becomes 100.125 units, or 102528.
  pango_layout_set_width(_layout.get(), width < 0 || width >= Unlimited ? -1 : ToPango(width + 0.125f));
}

Vector2 TextLayout::Size() const {
  PangoRectangle area;
  // The logical area, not the ink: it counts whole line heights and doesn't depend on which
  // letters have tails.
  pango_layout_get_extents(_layout.get(), nullptr, &area);
  return {ToUnits(area.width), ToUnits(area.height)};
}

bool TextLayout::FitsIn(Vector2 box) const {
  const Vector2 size = Size();
  // Half a unit over is accepted, so that rounding alone doesn't make a text shrink.
  return size.x <= box.x + 0.5f && size.y <= box.y + 0.5f;
}

// One that may wrap takes the largest size at which its words fit; one that may not first tries to stay on its lines.
void TextLayout::ShrinkInto(Vector2 box) {
  SetWidth(-1);
  if (FitsIn(box)) return;
  if (!_style.Wraps) {
    const Vector2 size = Size();
    // The tighter side decides, rounded down to a quarter: letters of 40 that take 300 units in a
    // box of 200 give 26.67 and become 26.5. If the smallest size forbids this or it still doesn't
    // fit, the text wraps after all.
    const float fitting = _fontSize * std::min(box.x / std::max(1.f, size.x), box.y / std::max(1.f, size.y));
    SetFontSize(std::max(_style.MinSize, std::floor(fitting * 4) / 4));
    if (FitsIn(box)) return;
  }
  // Only between words, so that a word too long for the box makes the text too wide and the size
  // is rejected. If words could break, large sizes would pass with torn words.
  pango_layout_set_wrap(_layout.get(), PANGO_WRAP_WORD);
  SetWidth(box.x);
  // Halves the range between a size taken as fitting and one known to be too large. From 10 to 40
  // it takes six steps until the two are at most half a unit apart.
  float fits = _style.MinSize, tooLarge = _style.FontSize;
  SetFontSize(tooLarge);
  if (FitsIn(box)) return;
  while (tooLarge - fits > 0.5f) {
    const float middle = (fits + tooLarge) / 2;
    SetFontSize(middle);
    (FitsIn(box) ? fits : tooLarge) = middle;
  }
  // The last size tried may have been one that didn't fit. If none did, this is the smallest size.
  SetFontSize(fits);
  if (FitsIn(box)) return;
  // The last resort at the smallest size: words may break, and what exceeds the box's height ends
  // in an ellipsis.
  pango_layout_set_wrap(_layout.get(), PANGO_WRAP_WORD_CHAR);
  pango_layout_set_height(_layout.get(), ToPango(box.y));
  pango_layout_set_ellipsize(_layout.get(), PANGO_ELLIPSIZE_END);
}

void TextLayout::Fit(Vector2 box) {
  if (box.x < 0) box.x = Unlimited;
  if (box.y < 0) box.y = Unlimited;
  // The same layout is fitted again when the box changes, so the cut and the wrapping that
  // ShrinkInto may have left are undone first.
  pango_layout_set_height(_layout.get(), -1);
  pango_layout_set_ellipsize(_layout.get(), PANGO_ELLIPSIZE_NONE);
  pango_layout_set_wrap(_layout.get(), PANGO_WRAP_WORD_CHAR);
  // Sides without limit have become large numbers by now, so only an empty box or a useless
  // smallest size rules out shrinking.
  const bool shrinks = _style.MinSize > 0 && _style.MinSize < _style.FontSize && box.x > 0 && box.y > 0;
  if (_fontSize != _style.FontSize) SetFontSize(_style.FontSize);
  if (shrinks)
    ShrinkInto(box);
  else
    SetWidth(_style.Wraps && box.x > 0 ? box.x : -1);
  // Lines that need no wrapping still stand in the whole box, each on its side.
  if (pango_layout_get_width(_layout.get()) < 0 && box.x < Unlimited && Size().x <= box.x) SetWidth(box.x);

  const Vector2 size = Size();
  const float shift = _style.Align == Align::Center ? 0.5f : _style.Align == Align::Right ? 1 : 0;
  const float drop = _style.VerticalAlign == VerticalAlign::Middle   ? 0.5f
                     : _style.VerticalAlign == VerticalAlign::Bottom ? 1
                                                                     : 0;
  // With a width set, Pango aligns the lines itself. The sideways shift is for text wider than its
  // box: 140 centred in 100 starts at -20. Text 40 high in the middle of a box of 100 starts at
  // 30.
  _offset = {pango_layout_get_width(_layout.get()) < 0 && box.x < Unlimited ? (box.x - size.x) * shift : 0,
             box.y < Unlimited ? (box.y - size.y) * drop : 0};
}

int TextLayout::LineCount() const { return pango_layout_get_line_count(_layout.get()); }

float TextLayout::LineHeight() const {
  PangoRectangle area;
  pango_layout_line_get_extents(pango_layout_get_line_readonly(_layout.get(), 0), nullptr, &area);
  return ToUnits(area.height) * _style.LineSpacing;
}

size_t TextLayout::IndexAt(Vector2 point) const {
  int index = 0, trailing = 0;
  // `trailing` is 0 on the near half of a letter and otherwise the number of characters to step
  // over, so a point on the far half gives the place behind the letter.
  pango_layout_xy_to_index(_layout.get(), ToPango(point.x - _offset.x), ToPango(point.y - _offset.y), &index,
                           &trailing);
  return static_cast<size_t>(index) + AfterLetters(_markup.text.substr(static_cast<size_t>(index)), trailing);
}

Rect TextLayout::CaretAt(size_t index) const {
  PangoRectangle caret;
  // A place beyond the text counts as its end. The rectangle has the height of the line and no
  // width.
  pango_layout_get_cursor_pos(_layout.get(), static_cast<int>(std::min(index, _markup.text.size())), &caret, nullptr);
  const Rect area = ToUnits(caret);
  return {area.x + _offset.x, area.y + _offset.y, area.width, area.height};
}

std::vector<Rect> TextLayout::AreasOf(size_t from, size_t to) const {
  std::vector<Rect> areas;
  PangoLayoutIter* lines = pango_layout_get_iter(_layout.get());
  do {
    PangoLayoutLine* line = pango_layout_iter_get_line_readonly(lines);
    const int begin = std::max(line->start_index, static_cast<int>(from));
    const int end = std::min(line->start_index + line->length, static_cast<int>(to));
    // In a do loop this goes to the condition, so the iterator still moves on to the next line.
    if (begin >= end) continue;
    int top = 0, bottom = 0, count = 0, *ranges = nullptr;
    pango_layout_iter_get_line_yrange(lines, &top, &bottom);
    pango_layout_line_get_x_ranges(line, begin, end, &ranges, &count);
    // A line gives several ranges when it mixes writing directions. They come in pairs of left and
    // right, in an array that Pango allocates for each call.
    for (int i = 0; i < count; ++i)
      areas.push_back({ToUnits(ranges[2 * i]) + _offset.x, ToUnits(top) + _offset.y,
                       ToUnits(ranges[2 * i + 1] - ranges[2 * i]), ToUnits(bottom - top)});
    g_free(ranges);
  } while (pango_layout_iter_next_line(lines));
  pango_layout_iter_free(lines);
  return areas;
}

Bitmap TextLayout::Render(float density, const Rect& area, const Colour& colour) const {
  // Rounded up, so that a partly covered pixel at the edge isn't cut off.
  Drawing drawing(static_cast<int>(std::ceil(area.width * density)),
                  static_cast<int>(std::ceil(area.height * density)));
  cairo_t* context = drawing.Context();
  cairo_scale(context, density, density);
  // After the scaling, so in units: the area's corner lands on pixel (0, 0).
  cairo_translate(context, -area.x, -area.y);
  cairo_set_source_rgb(context, colour.r, colour.g, colour.b);
  pango_cairo_show_layout(context, _layout.get());
  Bitmap bitmap = drawing.Finish();
  for (const Markup::Picture& picture : _markup.pictures) {
    PangoRectangle where;
    pango_layout_index_to_pos(_layout.get(), static_cast<int>(picture.at), &where);
    // index_to_pos answers the line's height; the picture stands on its lower part.
    const Rect place = ToUnits(where);
    // Pango answers a negative width for text that runs from right to left; `left` below takes the
    // smaller of both ends for the same reason.
    const int width = static_cast<int>(std::lround(std::abs(place.width) * density));
    const int height = static_cast<int>(std::lround(std::abs(place.width) * density * picture.sprite->Size().y /
                                                    std::max(1.f, picture.sprite->Size().x)));
    if (width < 1 || height < 1) continue;
    // A bitmap sprite may answer its whole texture instead of the size asked for, so it is brought
    // to that size here.
    Bitmap shown = Resized(picture.sprite->Picture(width, height), width, height)->Pixels();
    if (IsWhite(shown)) Tint(shown, colour);
    const int left = static_cast<int>(std::lround((std::min(place.x, place.x + place.width) - area.x) * density));
    const int top = static_cast<int>(std::lround((place.y + place.height / 2 - area.y) * density)) - height / 2;
    LayOver(bitmap, shown, left, top);
  }
  return bitmap;
}

void TextLayout::Shade(Bitmap& bitmap, float density, Vector2 place) const {
  const auto& colours = _style.Gradient;
  if (colours.size() < 2) return;
  // Two colours are top and bottom, the same on both sides. Four go clockwise from the upper left
  // corner, so the left side runs from the first to the fourth and the right side from the second
  // to the third.
  const Colour left[] = {colours[0], colours.size() == 4 ? colours[3] : colours[1]};
  const Colour right[] = {colours.size() == 4 ? colours[1] : colours[0], colours.size() == 4 ? colours[2] : colours[1]};
  PangoLayoutIter* lines = pango_layout_get_iter(_layout.get());
  int row = 0;
  do {
    PangoRectangle ink, logical;
    pango_layout_iter_get_line_extents(lines, &ink, &logical);
    // Measured on the line's own ink, so each line runs through the whole gradient. The minimum of
    // 1 keeps the divisions below valid for a line without ink.
    const float top = (ToUnits(ink.y) - place.y) * density, height = std::max(1.f, ToUnits(ink.height) * density);
    const float start = (ToUnits(ink.x) - place.x) * density, width = std::max(1.f, ToUnits(ink.width) * density);
    const int end = pango_layout_iter_at_last_line(lines)
                        ? bitmap.height
                        : static_cast<int>((ToUnits(logical.y + logical.height) - place.y) * density);
    // `row` goes on from line to line, so no row is multiplied twice; the last line takes all that
    // remain.
    for (; row < end && row < bitmap.height; ++row) {
      const float down = std::clamp((static_cast<float>(row) - top) / height, 0.f, 1.f);
      const Colour first = Mix(left[0], left[1], down), last = Mix(right[0], right[1], down);
      for (int x = 0; x < bitmap.width; ++x) {
        uint32_t& pixel = bitmap.At(x, row);
        pixel =
            ToPixel(FromPixel(pixel) * Mix(first, last, std::clamp((static_cast<float>(x) - start) / width, 0.f, 1.f)));
      }
    }
  } while (pango_layout_iter_next_line(lines));
  pango_layout_iter_free(lines);
}

TextLayout::Drawn TextLayout::Draw(float density, const Colour& colour) const {
  PangoRectangle ink, logical;
  pango_layout_get_extents(_layout.get(), &ink, &logical);
  Rect area = ink.width > 0 ? ToUnits(ink) : Rect{};
  for (const Markup::Picture& picture : _markup.pictures) {
    pango_layout_index_to_pos(_layout.get(), static_cast<int>(picture.at), &logical);
    area = Union(area, ToUnits(logical));
  }
  if (area.width <= 0) return {};
  // Without an underlay, a shadow of no size lets the same sums serve both cases.
  const Shadow shadow = _style.Underlay.value_or(Shadow{{}, 0, {}});
  // Two pixels for smoothed edges and three times the softness for the blur: at density 2 and
  // softness 4 that is 1 + 12 = 13 units.
  const float margin = 2 / density + shadow.softness * 3;
  // The shadow's offset counts upwards, the area downwards. An offset of (3, -10) leaves the
  // corner alone and adds 3 on the right and 10 below; a positive y moves the top instead.
  area = {area.x - margin + std::min(0.f, shadow.offset.x), area.y - margin - std::max(0.f, shadow.offset.y),
          area.width + 2 * margin + std::abs(shadow.offset.x), area.height + 2 * margin + std::abs(shadow.offset.y)};

  // On the pixels of an unmoved box, so that equal texts look alike.
  const Vector2 corner{std::floor(area.x * density) / density, std::floor(area.y * density) / density};
  const float width = std::min(area.Max().x - corner.x, LongestTexture / density);
  // The number of pixels is limited as well as each side: a texture 16000 pixels wide may be 1000
  // high.
  const float height = std::min(area.Max().y - corner.y, LargestTexture / (width * density * density));
  area = {corner.x, corner.y, width, std::min(height, LongestTexture / density)};

  // First in the default colour, as a test. If all of it is white, the wanted colour can be laid
  // on later. If markup or pictures bring colours of their own, it is rendered again with the
  // letters in the wanted colour, unless that is full white.
  Drawn drawn{Render(density, area, {}), corner + _offset, true};
  const bool isWhite = IsWhite(drawn.bitmap);
  if (!isWhite && (colour.r < 1 || colour.g < 1 || colour.b < 1)) drawn.bitmap = Render(density, area, colour);
  // With an underlay, a later tint would colour the shadow along with the letters.
  drawn.isTintable = isWhite && !_style.Underlay;
  // After the test for white, so that a gradient doesn't stop the text from being tinted.
  if (!_style.Gradient.empty()) Shade(drawn.bitmap, density, corner);
  if (_style.Underlay) {
    Bitmap ground = ShadowOf(drawn.bitmap, shadow.colour, shadow.offset * density, shadow.softness * density);
    // The caller won't tint this one, so the letters get their colour now, after the shadow was
    // made from their shape. Alpha stays at 1, as the caller applies it to the whole picture.
    if (isWhite) Tint(drawn.bitmap, colour.WithAlpha(1));
    LayOver(ground, drawn.bitmap);
    drawn.bitmap = std::move(ground);
  }
  return drawn;
}

}  // namespace vexmo
