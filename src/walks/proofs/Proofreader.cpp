/*
 * Judges the texts on the screen by what they change in its picture. Proofread collects the shown
 * texts, takes one picture with them and one without, and measures from the difference how well
 * each stands out; one that can't be measured counts as unseen and is skipped. FlawOf then names
 * the first flaw in words, fit, size or contrast, and a text without one is compared with those
 * read before it.
 */
#include "walks/proofs/Proofreader.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Text.h"
#include "engine/core/Strings.h"
#include "engine/objects/Palette.h"
#include "engine/objects/World.h"
#include "engine/screen/Bitmaps.h"
#include "engine/screen/Screen.h"
#include "services/texts/Localisation.h"

namespace vexmo::walks {

namespace {

constexpr float SmallestSize = 20, LargeSize = 48;  // units

// With an empty list this is the screen as it stands. The alphas are put back afterwards, so the
// game looks as before.
Bitmap PictureWithout(const std::vector<Text*>& texts) {
  std::vector<float> alphas;
  for (Text* text : texts) {
    alphas.push_back(text->Alpha());
    text->SetAlpha(0);
  }
  // As wide as the screen in pixels, because ContrastOf converts canvas units with
  // Screen::Scale().
  const Bitmap picture = Screen::CaptureSmall(int(Screen::PixelSize().x));
  for (size_t i = 0; i < texts.size(); ++i) texts[i]->SetAlpha(alphas[i]);
  return picture;
}

// On the canvas, without the room above and below the letters.
std::vector<Rect> LinesOf(const Text& text) {
  const Matrix toCanvas = text.Transform().WorldMatrix();
  std::vector<Rect> lines = text.AreasOf(0, text.PlainContent().size());
  for (Rect& line : lines) {
    // A fifth is cut off at either end: a line from 100 to 150 becomes 110 to 140.
    const Vector2 min = toCanvas * Vector2{line.x, line.y + line.height * 0.2f};
    const Vector2 max = toCanvas * Vector2{line.Max().x, line.y + line.height * 0.8f};
    line = {min.x, min.y, max.x - min.x, max.y - min.y};
  }
  return lines;
}

bool IsNear(const Colour& a, const Colour& b) {
  // The differences add up: 0.01 in each channel is near, 0.03 in each makes 0.09 and is not.
  return std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b) < 0.06f;
}

// The contrast that most of its letters have. None for a text that is covered, dimmed, fading or off the screen.
std::optional<float> ContrastOf(const Text& text, const Bitmap& with, const Bitmap& without) {
  std::vector<float> contrasts;
  for (const Rect& line : LinesOf(text)) {
    const float scale = Screen::Scale();
    // The canvas counts upwards and the picture's rows downwards: with a height of 600 and a scale
    // of 2, a line whose top is at 100 begins in row 400.
    const Rect pixels = Intersection(
        Rect{line.x * scale, float(with.height) - line.Max().y * scale, line.width * scale, line.height * scale},
        {0, 0, float(with.width), float(with.height)});
    for (int y = int(pixels.y); y < int(pixels.Max().y); ++y)
      for (int x = int(pixels.x); x < int(pixels.Max().x); ++x) {
        const Colour letter = FromPixel(with.At(x, y)), ground = FromPixel(without.At(x, y));
        // A pixel counts if it changes when the text goes and has the colour that the text gives
        // on this ground. That leaves out blended edges and whatever lies in front.
        if (!IsNear(letter, ground) && IsNear(letter, Over(text.Colour(), ground)))
          contrasts.push_back(Contrast(letter, ground));
      }
  }
  if (contrasts.size() < 4) return {};
  std::ranges::sort(contrasts);
  // The middle one of the sorted values, so a few odd pixels don't decide. Fewer than four are too
  // few to call the text seen.
  return contrasts[contrasts.size() / 2];
}

bool ShowsKey(const std::string& words) {
  const auto isKey = [](const std::string& word) {
    // An underscore alone isn't enough: "shop_title" and "SHOP_TITLE" count as keys, "Shop_title"
    // only if Localisation has such a text.
    return word.find('_') != word.npos &&
           (services::Localisation::HasText(word) || word == LowerCase(word) || word == UpperCase(word));
  };
  for (const std::string_view mark : {services::Localisation::MissingMark, {"{0"}, {"{1"}, {"%s"}, {"%d"}})
    if (words.find(mark) != words.npos) return true;
  return std::ranges::any_of(Split(words, " "), isKey);
}

// Only Russian tells it by the letters.
bool IsLeftInEnglish(const std::string& words) {
  // In UTF-8 the Russian letters begin with one of these two bytes.
  const auto isCyrillic = [](const std::string& text) { return text.find_first_of("\xD0\xD1") != text.npos; };
  const auto isLatin = [](char letter) { return letter >= 'a' && letter <= 'z'; };
  // A common text tells whether the game now speaks Russian. At least two small Latin letters are
  // needed, so "OK" and "x2" pass.
  return isCyrillic(services::Localisation::Text("GENERAL_BACK")) && !isCyrillic(words) &&
         std::ranges::count_if(words, isLatin) > 1;
}

std::string FlawOfFit(const Text& text) {
  const Vector2 box = text.Transform().Size();
  if (box.x <= 0 || box.y <= 0) return "";
  const bool shrinks = text.MinSize > 0 && text.MinSize < text.FontSize;
  // The text is laid out again at the size at which it was drawn, as wide as its box but with no
  // limit to its height, to see how much room it would really need.
  TextStyle style = text;
  style.FontSize = text.DrawnSize();
  style.MinSize = 0;
  style.Wraps |= shrinks;
  TextLayout whole(text.Content, style);
  whole.Fit({box.x, -1});
  if (whole.Size().x > box.x + 4) return "spills";
  if (whole.LineCount() == 1) return "";
  // A text that may shrink has had its chance to fit, so more than one unit over means cut. Others
  // may exceed the box by a third of a line, such as 10 units at a line height of 30.
  if (whole.Size().y > box.y + (shrinks ? 1 : whole.LineHeight() / 3)) return shrinks ? "is cut" : "spills";
  // The space after each hyphen splits a word where a line may end: "well-known" is measured as
  // "well-" and "known". A part wider than the box can't stay whole on a line.
  for (const std::string& word : Split(Replace(Replace(text.PlainContent(), "\n", " "), "-", "- "), " "))
    if (TextLayout(Text::Escape(word), style).Size().x > box.x + 1) return "breaks a word";
  return "";
}

// Only one kind is reported, so the order of these checks decides which.
std::string FlawOf(const Text& text, float contrast) {
  if (text.HasMarkup && ShowsKey(text.PlainContent())) return "shows a key";  // players' names have no markup
  if (std::string flaw = FlawOfFit(text); !flaw.empty()) return flaw;
  if (text.DrawnSize() < SmallestSize) return "is tiny";
  // With the leeway of 0.1 a text needs 4.4, or 2.9 from size 48 on. One with an underlay is
  // exempt, as its ground isn't all that sets it off.
  if (!text.Underlay && contrast < (text.DrawnSize() >= LargeSize ? 3 : 4.5f) - 0.1f)
    return fmt::format("is faint, {:.1f}", contrast);
  return text.HasMarkup && IsLeftInEnglish(text.PlainContent()) ? "is English" : "";
}

bool Overlap(const Text& one, const Text& other) {
  if (one.PlainContent() == other.PlainContent()) return false;  // an outline or a glow
  for (const Rect& a : LinesOf(one))
    for (const Rect& b : LinesOf(other))
      if (const Rect both = Intersection(a, b); both.width > 4 && both.height > 4) return true;
  return false;
}

std::vector<Text*> ShownTexts() {
  std::vector<Text*> texts;
  const auto look = [&](GameObject& object) {
    Text* text = object.GetComponent<Text>();
    if (text && text->IsActiveAndEnabled() && !IsBlank(text->Content) && Canvas::IsShown(object)) texts.push_back(text);
  };
  for (GameObject* root : World::Get().Roots())
    if (root->IsActive()) root->ForEachBelow(look, false);
  return texts;
}

}  // namespace

std::vector<Flaw> Proofread() {
  const std::vector<Text*> shown = ShownTexts();
  const Bitmap picture = PictureWithout({}), ground = PictureWithout(shown);
  // Against the picture without any text, one that is covered can pass for the one in front: suspects get their own.
  const auto isSeen = [&](Text* text) { return ContrastOf(*text, picture, PictureWithout({text})).has_value(); };

  std::vector<Flaw> flaws;
  std::vector<Text*> read;
  for (Text* text : shown) {
    const auto contrast = ContrastOf(*text, picture, ground);
    if (!contrast) continue;
    std::string kind = FlawOf(*text, *contrast);
    for (Text* other : read)
      if (kind.empty() && Overlap(*text, *other) && isSeen(other)) kind = "lies on " + other->Object().Name;
    if (!kind.empty() && isSeen(text)) flaws.push_back({kind, text->Object().Path(), text->PlainContent()});
    // Texts with a flaw are kept too, since a later one may lie on them. Each pair is compared
    // once, and the later text gets the blame.
    read.push_back(text);
  }
  return flaws;
}

}  // namespace vexmo::walks
