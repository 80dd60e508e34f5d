#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/canvas/Sprite.h"

namespace vexmo {

// A text with its tags taken out. Positions are bytes of the plain text; an inline picture stands on an object
// replacement character.
struct Markup {
  struct Span {
    size_t from = 0;
    size_t to = 0;
    std::optional<vexmo::Colour> colour;
    float size = 0;  // units, or below 0 a factor of what stands round it
    bool isBold = false;
    bool isItalic = false;
  };
  struct Picture {
    size_t at = 0;
    SpriteRef sprite;
  };
  std::string text;
  std::vector<Span> spans;
  std::vector<Picture> pictures;

  // What is no known tag stays in the text.
  static Markup Parse(std::string_view content);
  // So that a text from outside is shown letter by letter, whatever it holds.
  static std::string Escape(std::string_view text);
};

}  // namespace vexmo
