/*
 * Offers and draws the daily quiz's card, for one event at most. Start has both services set off
 * new data; CreateData asks for its refresh times, lets ChooseEvent pick among the running and
 * unclaimed events, and stores the event, tier and place in the card. The cell shows the result in
 * the Claim state and the progress otherwise. Places count from 1 on the card and from 0 in the
 * services, so CreateData adds one and ShowResult takes it off again.
 */
#include <cmath>

#include "events/model/VexmoEventMethods.h"
#include "quizzes/daily_quiz/DailyQuizService.h"
#include "quizzes/daily_quiz/DailyQuizStarsCounter.h"
#include "services/texts/Localisation.h"
#include "services/time/CommonHelper.h"
#include "shell/carousel/EventsViewScrollItem.h"

namespace vexmo::shell {
namespace {

using enum EventViewEventState;
using events::VexmoEventMethods;
using quizzes::DailyQuizService;
using services::Localisation;

constexpr int plainStars = 3;  // every further tier is a bonus star

struct DailyQuizEventCellData : EventsViewScrollItemData {
  std::shared_ptr<events::EventData> EventData;
  int CurrentTierInEvent = 0;
  int LeaderBoardPosition = 1;  // from 1
};

class DailyQuizEventCreator : public EventsViewDataCreator {
 public:
  void Start() override {
    const Action<> update(this, [this] { InvokeDataUpdated(); });
    VexmoEventMethods::Instance().EventsUpdated.Add(update);
    DailyQuizService::Instance().Inited = update;
  }

  CardList CreateData() override {
    // The refreshes are asked for before any return, so that a quiz not shown yet can still bring
    // its card when its time comes.
    RefreshAt(DailyQuizService::GetLocalTimeForNextTierReset());
    for (const auto& event : VexmoEventMethods::Instance().GetEvents())
      if (event->CustomData().IsDailyQuiz()) RefreshAtChangesOf(*event);
    const DailyQuizService& quiz = DailyQuizService::Instance();
    // Before the service has warmed up there is no card, whatever the events say.
    const auto event = quiz.WarmedUp() ? ChooseEvent() : nullptr;
    // The null check must stay first, as StateOf needs an event. An Active quiz also needs the
    // service to be enabled and ongoing; a Claim one gets its card without that, so its result
    // stays within reach.
    if (!event || (StateOf(*event) == Active && !quiz.IsEnabledAndOngoing())) return {};
    const std::string& id = event->GetHappeningsInstanceId();
    const auto card = CreateInstance<DailyQuizEventCellData>(EventViewEventType::DailyQuiz, StateOf(*event));
    card->EventData = event;
    card->LeaderBoardPosition = quiz.GetPositionOfLocalPlayer(id) + 1;
    card->CurrentTierInEvent = quiz.GetCurrentTierNumber(id);
    // The id is captured by value, so the click holds its own string rather than a reference into
    // the event.
    card->OnClick = [id] { DailyQuizService::Instance().StartDailyQuiz(id, events::EventEntryPoint::HomeView); };
    return {card};
  }

 private:
  // One that is to be claimed, else the earliest.
  static std::shared_ptr<events::EventData> ChooseEvent() {
    const auto rank = [](const events::EventData& event) {
      // Pairs compare by their first member first, and false sorts before true: a Claim event that
      // began on the 5th beats an Active one from the 3rd. With equal ranks the first found stays,
      // as the comparison is strict.
      return std::pair(StateOf(event) != Claim, event.StartTimeUtc());
    };
    std::shared_ptr<events::EventData> chosen;
    for (const auto& event : VexmoEventMethods::Instance().GetEvents())
      if (event->CustomData().IsDailyQuiz() && IsRunningOrUnclaimed(*event) &&
          (!chosen || rank(*event) < rank(*chosen)))
        chosen = event;
    return chosen;
  }
};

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
    _active->SetActive(Is(Active));
    _background->SetActive(!Is(Claim));
    _claim->SetActive(Is(Claim));
    if (Is(Claim))
      ShowResult(card);
    else
      ShowProgress(card);
  }

  void ShowResult(const DailyQuizEventCellData& card) {
    // Place 4 is asked about as 3, since the event counts from 0.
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
    // Tier 5 gives 2 bonus stars; at tier 3 or below the bonus counter is hidden and its Init
    // skipped.
    const int bonus = card.CurrentTierInEvent - plainStars;
    _bonusStars->Object().SetActive(bonus > 0);
    if (bonus > 0) _bonusStars->Init(bonus, false);

    const DateTime now = services::CommonHelper::GetCurrentServerTime();
    const TimeSpan elapsed = now - event.StartTimeUtc();
    // Elapsed days are rounded up, so that a day begun counts: 1.2 days into a quiz of exactly 7
    // days, the text is filled with 2 and 7.
    _dayText->Content = FillIn(Localisation::Text("daily_quiz_leaderboard_day_count"),
                               {std::to_string(int(std::ceil(elapsed.TotalDays()))),
                                std::to_string((event.EndTimeUtc() - event.StartTimeUtc()).Days())});
    _leaderboardText->Content = fmt::format("#{}", card.LeaderBoardPosition);
    _rankingPanel->SetActive(event.UserHasPlayed());
  }

  Ref<GameObject> _active, _claim, _rankingPanel, _gift, _noGift;
  Ref<quizzes::DailyQuizStarsCounter> _stars, _bonusStars;
  Ref<Text> _dayText, _leaderboardText, _leaderboardResultText, _claimButtonText;
};

const RegisterComponent<DailyQuizEventCreator> registered("DailyQuizEventCreator");
const RegisterComponent<DailyQuizEventCell> dailyQuizEventCell("DailyQuizEventCell");

}  // namespace
}  // namespace vexmo::shell
