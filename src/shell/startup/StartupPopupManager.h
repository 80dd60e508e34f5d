#pragma once

#include "economy/GameBalanceConfig.h"
#include "engine/core/DateTime.h"
#include "engine/objects/ComponentClass.h"
#include "shell/news/NewsPopupConfig.h"
#include "shell/startup/IPopupDisplayer.h"

namespace vexmo::account {
class VexmoPersistedUserState;
}
namespace vexmo::backend {
class CommonMethods;
}

namespace vexmo::shell {

// Shows at most one of the popups that the server wants the arriving player to see, and none too soon after another.
class StartupPopupManager : public Component {
 public:
  void TryInit();
  const NewsMessage* GetActiveNewsMessage(const NewsPopupConfig& config) const;  // or none

  static constexpr auto Fields() {
    using M = StartupPopupManager;
    return FieldTable(Field("commonMethods", &M::_commonMethods), Field("userState", &M::_userState));
  }

 private:
  bool ShownPopup() const;
  bool EvaluateAndShowPopup();
  bool TryShowNewsPopup();
  bool TryShowOfferPopup();

  Ref<backend::CommonMethods> _commonMethods;
  Ref<account::VexmoPersistedUserState> _userState;

  std::optional<economy::GameBalanceConfig> _config;  // as it was at the first pass
  std::unique_ptr<IPopupDisplayer> _offerDisplayer;
  DateTime _shownPopupDate;
};

}  // namespace vexmo::shell
