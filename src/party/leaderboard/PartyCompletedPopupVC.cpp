/*
 * Fills the popup shown after a round from its model and from PartyCompletedContext, and passes
 * the close on to whoever opened it. SetModel sets the texts and prepares the next round, while
 * the effects wait for OnShown.
 */
#include "party/leaderboard/PartyCompletedPopupVC.h"

#include "account/VexmoUserExtensions.h"
#include "party/model/PartyCompletedContext.h"
#include "party/round/PartyGameViewController.h"

namespace vexmo::party {

void PartyCompletedPopupVC::Awake() { OnShown.Add({this, &PartyCompletedPopupVC::Celebrate}); }

void PartyCompletedPopupVC::SetModel(const ui::ViewModelRef& viewModel) {
  const auto data = ui::ModelAs<PartyCompletedPopupData>(viewModel);
  if (!data) return;
  _onClose = data->OnClose;
  _userAvatar->SetLocalUserAvatar();
  const std::string name =
      "<color=#C26A00>" + Text::Escape(account::VexmoUserExtensions::GetLocalUser().username.value_or("")) + "</color>";
  // After a bad round the name stands alone, without the words of praise.
  const bool isTough = PartyCompletedContext::GetContextType() == PartyCompletedContext::ContextType::Catastrophe;
  _goodJobText->Content = isTough ? name : FillIn(Terms::winner_celebration(), {name});
  // The context counts places from 0, the player from 1.
  _positionText->Content = std::to_string(PartyCompletedContext::CurrentPosition() + 1);
  _arrowImage->SetActive(PartyCompletedContext::PositionsClimbed() > 0);
  _contextualText->Content = PartyCompletedContext::GetText();
  _currencyCounter->Init(services::CurrencyType::Tickets, this);
  _partyStarter->Init(data->EventData, std::bind_front(PartyGameViewController::Open, data->EventData));
}

void PartyCompletedPopupVC::Celebrate() {
  // The flag is only set when confetti is due, so an earlier showing without it doesn't use up the
  // one burst.
  if (PartyCompletedContext::ShouldDoConfetti() && !std::exchange(_hasShownConfetti, true)) _ps->Play();
  _userAvatar->PlayAnimation(PartyCompletedContext::GetAvatarAnimation());
}

void PartyCompletedPopupVC::Navigateback(bool triggeredByAndroidBack) {
  // Held in a local, so it can still be called whatever going back does to this object.
  const Action<> onClose = std::exchange(_onClose, {});
  UIViewController::Navigateback(triggeredByAndroidBack);
  onClose();
}

const Register<PartyCompletedPopupVC> registered;

}  // namespace vexmo::party
