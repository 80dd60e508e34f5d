/*
 * Fills in the popup's first page, which tells the player the final place, and passes the button's
 * click on to the caller. Init sets texts and handler before it switches the object on, and Hide
 * later fades the page out.
 */
#include "events/views/claim/ClaimEventPopupStartView.h"

#include "account/LocalPlayer.h"
#include "engine/core/Strings.h"
#include "engine/objects/ComponentClass.h"
#include "services/texts/ScriptLocalization.h"
#include "ui/widgets/PositionTextHelper.h"

namespace vexmo::events {

using services::Localisation;

void ClaimEventPopupStartView::Init(int place, bool earnsReward, Action<> onButton) {
  const std::string name = account::UserData().GetUsername().value_or("");
  _title->Content = FillIn(Terms::winner_celebration(), {"<color=#C26A00>" + EscapeMarkup(name) + "</color>"});
  _secondTitle->Content = Localisation::Text("event_ended");
  _body->Content = FillIn(Localisation::Text("question_streak_stay_tuned"), {std::to_string(place)});
  _positionText->Content = ui::PositionTextHelper::GetPositionString(place);
  _button->Text->Content = earnsReward ? Terms::GENERAL_NEXT() : Localisation::Text("general_close");
  // The handler joins those that the button already has, so a second Init would make one press
  // call both.
  _button->OnClick.Add(std::move(onButton));
  Object().SetActive(true);
}

void ClaimEventPopupStartView::Hide(float duration) {
  _group->IsInteractable = _group->TakesTouches = false;
  Tween::Alpha(*_group, 0, duration);
}

const Register<ClaimEventPopupStartView> registered;

}  // namespace vexmo::events
