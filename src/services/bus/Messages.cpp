#include "services/bus/Messages.h"

#include "engine/core/Numbers.h"

namespace vexmo::services {

namespace {
std::string_view Text(bool value) { return value ? "True" : "False"; }
}  // namespace

std::string CurrencyUpdatedMessage::ToString() const {
  return fmt::format("[CurrencyUpdatedMessage] {} Animate:{} Duration:{}", NameOf(CurrencyType), Text(Animate),
                     NumberText(Duration));
}
std::string DisableSwipeManagerMessage::ToString() const {
  return fmt::format("[BlockSwipeManagerMessage] {}", Text(Disable));
}
std::string OpenCoinShopPopupMessage::ToString() const { return "[OpenCoinShopPopupMessage]"; }
std::string UserCosmeticsDataUpdatedMessage::ToString() const {
  return fmt::format("[UserCosmeticsDataUpdatedMessage] {}", CosmeticsData ? TypeName<CosmeticsPublicData>() : "");
}
std::string UserCompletedWelcomeFTUE::ToString() const { return "[UserCompletedWelcomeFTUE]"; }

}  // namespace vexmo::services
