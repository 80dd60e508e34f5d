/*
 * Draws the daily quiz's card from the data its creator filled, in one of two forms. Init sets the
 * parts that depend on the state, then hands over to ShowResult in the Claim state and to
 * ShowProgress in the others, so one of the two fills its texts per Init. Both read the event
 * through EventData, which must be set.
 */
#include <cmath>

#include "engine/core/Strings.h"
#include "quizzes/daily_quiz/DailyQuizStarsCounter.h"
#include "services/texts/Localisation.h"
#include "services/time/CommonHelper.h"
#include "shell/carousel/EventsViewScrollItem.h"
#include "shell/carousel/cards/DailyQuizEventCellData.h"

namespace vexmo::shell {

namespace {

using services::Localisation;

constexpr int PlainStars = 3;  // every further tier is a bonus star

class DailyQuizEventCell : public EventsViewScrollItem {
 public:
  static constexpr auto Fields() {
    using C = DailyQuizEventCell;
    return ExtendFields<EventsViewScrollItem>(
        Field("running", &C::_active), Field("claim", &C::_claim), Field("stars", &C::_stars),
        Field("bonusStars", &C::_bonusStars), Field("day", &C::_dayText), Field("ranking", &C::_rankingPanel),
        Field("place", &C::_leaderboardText), Field("result", &C::_leaderboardResultText), Field("gift", &C::_gift),
        Field("noGift", &C::_noGift), Field("claimText", &C::_claimButtonText));
  }

 private:
  void Init() override {
    EventsViewScrollItem::Init();
    const auto& card = GetData<DailyQuizEventCellData>();
    _title->Content = Localisation::Text("general_daily_quiz");
    ShowEventTimes(*card.EventData);
    _active->SetActive(Is(EventViewEventState::Active));
    // The card's own background makes way for the claim part, which is on in just this state.
    _background->SetActive(!Is(EventViewEventState::Claim));
    _claim->SetActive(Is(EventViewEventState::Claim));
    if (Is(EventViewEventState::Claim))
      ShowResult(card);
    else
      ShowProgress(card);
  }

  void ShowResult(const DailyQuizEventCellData& card) {
    // LeaderBoardPosition counts from 1 and the event from 0: place 1 is asked about as 0.
    const bool hasReward = card.EventData->PositionGivesReward(card.LeaderBoardPosition - 1);
    _leaderboardResultText->Content = fmt::format("#{}", card.LeaderBoardPosition);
    _gift->SetActive(hasReward);
    _noGift->SetActive(!hasReward);
    _claimButtonText->Content =
        hasReward ? Localisation::Text("party_reward_collect") : Localisation::Text("star_streak_view_results");
  }

  void ShowProgress(const DailyQuizEventCellData& card) {
    const events::EventData& event = *card.EventData;
    _stars->Init(card.CurrentTierInEvent, false);
    // Tier 4 leaves 1 bonus star; tier 3 leaves 0, which hides the counter and skips its Init.
    const int bonus = card.CurrentTierInEvent - PlainStars;
    _bonusStars->Object().SetActive(bonus > 0);
    if (bonus > 0) _bonusStars->Init(bonus, false);

    const DateTime now = services::CommonHelper::GetCurrentServerTime();
    const TimeSpan elapsed = now - event.StartTimeUtc();
    // The day number is rounded up, so 2.3 days after the start shows as day 3; the total is the
    // event's length in days, from start to end.
    _dayText->Content = FillIn(Localisation::Text("daily_quiz_leaderboard_day_count"),
                               {std::to_string(int(std::ceil(elapsed.TotalDays()))),
                                std::to_string((event.EndTimeUtc() - event.StartTimeUtc()).Days())});
    _leaderboardText->Content = fmt::format("#{}", card.LeaderBoardPosition);
    // The ranking stays hidden until the player has taken part.
    _rankingPanel->SetActive(event.UserHasPlayed());
  }

  Ref<GameObject> _active, _claim, _rankingPanel, _gift, _noGift;
  Ref<quizzes::DailyQuizStarsCounter> _stars, _bonusStars;
  Ref<Text> _dayText, _leaderboardText, _leaderboardResultText, _claimButtonText;
};

}  // namespace

const Register<DailyQuizEventCell> registered;

}  // namespace vexmo::shell
