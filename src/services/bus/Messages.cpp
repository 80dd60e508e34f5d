/*
 * Builds the log lines of the messages: a fixed tag in brackets, then the values that are printed,
 * if any.
 */
#include "services/bus/Messages.h"

#include "engine/core/Numbers.h"
#include "services/extensions/StringExtensions.h"

namespace vexmo::services {

std::string CurrencyUpdatedMessage::ToString() const {
  return fmt::format("[CurrencyUpdatedMessage] {} Animate:{} Duration:{}", NameOf(CurrencyType), TrueOrFalse(Animate),
                     NumberText(Duration));
}
// The tag differs from the type's name, so search logs for the text below.
std::string DisableSwipeManagerMessage::ToString() const {
  return fmt::format("[BlockSwipeManagerMessage] {}", TrueOrFalse(Disable));
}
std::string OpenCoinShopPopupMessage::ToString() const { return "[OpenCoinShopPopupMessage]"; }
std::string UserCosmeticsDataUpdatedMessage::ToString() const {
  // Shows only whether data came along: the type's name for a set pointer, nothing after the tag
  // for a null one.
  return fmt::format("[UserCosmeticsDataUpdatedMessage] {}", CosmeticsData ? TypeName<CosmeticsPublicData>() : "");
}
std::string UserCompletedWelcomeFTUE::ToString() const { return "[UserCompletedWelcomeFTUE]"; }

}  // namespace vexmo::services
