/*
 * Draws the daily question's card from the data its creator filled. Three facts steer it
 * separately: the Claim state shows the reward part, HasPlayedToday swaps the open and played
 * parts and the art's colour, and IsOver chooses the action text and drops the countdown.
 */
#include "services/texts/Localisation.h"
#include "shell/carousel/EventsViewScrollItem.h"
#include "shell/carousel/cards/DailyQuestionEventCellData.h"

namespace vexmo::shell {

namespace {

using services::Localisation;

class DailyQuestionEventCell : public EventsViewScrollItem {
 public:
  static constexpr auto Fields() {
    using C = DailyQuestionEventCell;
    return ExtendFields<EventsViewScrollItem>(Field("open", &C::_contentActive), Field("played", &C::_contentDisabled),
                                              Field("claim", &C::_contentClaim), Field("actionText", &C::_actionText),
                                              Field("art", &C::_art), Field("openColour", &C::_colorActive),
                                              Field("playedColour", &C::_colorDisabled));
  }

 private:
  void Init() override {
    EventsViewScrollItem::Init();
    const auto& card = GetData<DailyQuestionEventCellData>();
    _title->Content = Localisation::Text("daily_question_name");
    // May be on together with either part below, since a waiting reward doesn't say whether today
    // was played.
    _contentClaim->SetActive(Is(EventViewEventState::Claim));
    _contentActive->SetActive(!card.HasPlayedToday);
    _contentDisabled->SetActive(card.HasPlayedToday);
    _actionText->Content = Localisation::Text(card.IsOver ? "party_reward_collect" : "daily_question_answer_now");
    _art->SetColour(card.HasPlayedToday ? _colorDisabled : _colorActive);
    // Once the event is over there is no next question to count down to, so the label goes too.
    card.IsOver ? HideTimeLeft() : ShowTimeLeft(NextLocalMidnight());
  }

  Ref<GameObject> _contentActive, _contentDisabled, _contentClaim;
  Ref<Text> _actionText;
  Ref<Image> _art;
  Colour _colorActive, _colorDisabled;
};

}  // namespace

const Register<DailyQuestionEventCell> registered;

}  // namespace vexmo::shell
