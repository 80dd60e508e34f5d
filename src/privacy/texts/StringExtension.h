#pragma once

#include <string>
#include <string_view>

#include "engine/core/Geometry.h"

namespace vexmo::privacy {

struct StringExtension {
  static std::string ApplyEventFormatting(std::string_view text);  // "Terms & Conditions" to "terms_and_conditions"
  static std::string ConvertHtmlTags(std::string text);            // to the markup of our texts
  static std::string Escape(std::string_view text);                // for the query of an address
  static bool IsValidEmail(std::string_view text);
  static bool IsValidUri(std::string_view text);  // a whole address of the web
};

struct ColorExtension {
  // Brighter by a share of itself, or darker below 0; never translucent.
  static Colour Luminance(const Colour& colour, float amount);
};

}  // namespace vexmo::privacy
