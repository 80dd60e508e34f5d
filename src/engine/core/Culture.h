#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/DateTime.h"

namespace vexmo {

// How the player's language writes dates and numbers and sorts names. Dates are written as they are: pass local ones.
class Culture {
 public:
  static std::string Name();               // such as "sv-SE"; the device's own until one is chosen
  static void Use(std::string_view name);  // "sv_SE" will do as well

  static std::string ShortTime(DateTime date);                         // 15:05 or 3:05 PM
  static std::string ShortDate(DateTime date);                         // 1/20/2024
  static std::string ShortDateAndTime(DateTime date);                  // 1/20/2024 3:05 PM
  static std::string LongDate(DateTime date);                          // Saturday, January 20, 2024
  static std::string MonthAndDay(DateTime date);                       // January 20
  static std::string Format(DateTime date, std::string_view pattern);  // "dd MMM yyyy"

  static std::string MonthName(int month);             // January is 1
  static std::vector<std::string> ShortestDayNames();  // Sunday first
  static int FirstDayOfWeek();                         // Sunday is 0

  static std::string Grouped(int64_t number);             // 1,000
  static std::string Fixed(double number, int decimals);  // 1000.50

  static std::string UpperCase(std::string_view text);
  static std::string LowerCase(std::string_view text);
  // Ignoring case: below, at or above 0 as a sorts before, with or after b.
  static int Compare(std::string_view a, std::string_view b);
};

}  // namespace vexmo
