/*
 * Reads an offer's look from its config text and answers whether the offer runs in the current
 * locale. Bad JSON costs just that offer its layout: the error is logged and the result is none
 * rather than an exception.
 */
#include "economy/store/OfferLayoutData.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "services/language/VXLanguageHelper.h"

namespace vexmo::economy {

std::optional<std::pair<Colour, Colour>> OfferColorFade::Parse() const {
  const auto top = ParseColour(TopColor), bottom = ParseColour(BottomColor);
  return top && bottom ? std::optional(std::pair(*top, *bottom)) : std::nullopt;
}

std::optional<OfferLayoutData> OfferLayoutData::CreateOfferLayoutData(std::string_view json) {
  try {
    return FromText<std::optional<OfferLayoutData>>(json, "offer layout");
  } catch (const JsonError& error) {
    Log::Warning("An offer is left out: {}", error.what());
    return std::nullopt;
  }
}

bool OfferLayoutData::LocaleIsSupported() const {
  const std::string locale = services::VXLanguageHelper::GetCurrentLocale();
  // Exclusion wins, so a locale named in both lists isn't supported.
  return IncludedLocale(locale) && !ExcludedLocale(locale);
}

bool OfferLayoutData::IncludedLocale(std::string_view locale) const {
  // Entries must match the whole locale: "en" doesn't admit "en-US".
  return Locales.empty() || std::ranges::count(Locales, locale) > 0;
}

bool OfferLayoutData::ExcludedLocale(std::string_view locale) const {
  return std::ranges::count(ExcludedLocales, locale) > 0;
}

}  // namespace vexmo::economy
