/*
 * Declares the popup that ends a round and the model it is opened with. The model carries the
 * event to play on and the action for closing; the popup takes the rest from the shared context of
 * the finished round.
 */
#pragma once

#include "economy/counters/CurrencyCounter.h"
#include "engine/motion/Particles.h"
#include "party/entry/PartyStarter.h"
#include "social/avatar/UserAvatar.h"
#include "ui/views/UIViewController.h"

namespace vexmo::party {

struct PartyCompletedPopupData : ui::IViewModel {
  // Goes to the starter and is also bound into the action that opens the next round, which keeps
  // the event alive as long as that action.
  std::shared_ptr<PartyEventData> EventData;
  Action<> OnClose;

  PartyCompletedPopupData(std::shared_ptr<PartyEventData> event, Action<> onClose)
      : EventData(std::move(event)), OnClose(std::move(onClose)) {}
};

// Says where a round has taken the player, and offers the next.
class PartyCompletedPopupVC : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;
  void Navigateback(bool triggeredByAndroidBack = false) override;

  void Awake() override;

  static constexpr auto Fields() {
    using P = PartyCompletedPopupVC;
    return ExtendFields<UIViewController>(Field("starter", &P::_partyStarter), Field("tickets", &P::_currencyCounter),
                                          Field("avatar", &P::_userAvatar), Field("arrow", &P::_arrowImage),
                                          Field("confetti", &P::_ps), Field("goodJob", &P::_goodJobText),
                                          Field("position", &P::_positionText), Field("context", &P::_contextualText));
  }

 private:
  // Runs each time OnShown fires, not from SetModel.
  void Celebrate();

  Ref<PartyStarter> _partyStarter;
  Ref<economy::CurrencyCounter> _currencyCounter;
  Ref<social::UserAvatar> _userAvatar;
  Ref<GameObject> _arrowImage;
  Ref<Particles> _ps;
  Ref<Text> _goodJobText, _positionText, _contextualText;

  // Empty until SetModel brings one, and emptied again by Navigateback.
  Action<> _onClose;
  // A new model doesn't reset it.
  bool _hasShownConfetti = false;
};

}  // namespace vexmo::party
