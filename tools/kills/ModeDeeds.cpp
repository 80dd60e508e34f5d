/*
 * Plays the quizzes, solo modes and meter events from the home page, and gives the reports their
 * claims and figures. A deed checks that its mode is running and has something left to play, tells
 * the rewards that may come, enters, and then reacts to whatever the screen shows until the mode's
 * own progress or view says it is over. Rewards that the progress records are settled by
 * ClaimsOfModes, which builds the same names as the deeds do; for the rest the deed itself tells
 * Done.
 */
#include "account/LocalPlayer.h"
#include "backend/HubModules.h"
#include "duel/view/ClassicGameViewController.h"
#include "economy/currency/CurrencyManager.h"
#include "engine/core/Numbers.h"
#include "engine/objects/World.h"
#include "events/energy/PurchaseEntryManager.h"
#include "events/framework/GameEventService.h"
#include "events/metas/meters/MetersConfig.h"
#include "events/model/EventRoom.h"
#include "events/model/VexmoEventMethods.h"
#include "events/modes/vudured/VuduredQuestionContainer.h"
#include "party/entry/PartyModeEventViewController.h"
#include "party/model/VexmoPartyMethods.h"
#include "questions/answers/QuestionAnswerButton.h"
#include "quizzes/daily_question/DailyQuestionService.h"
#include "quizzes/daily_quiz/DailyQuizService.h"
#include "quizzes/special/VexmoSpecialQuizzesMethods.h"
#include "services/time/CommonHelper.h"
#include "solo/blaster/BlasterModeService.h"
#include "solo/blaster/scene/LevelManager.h"
#include "solo/single/SingleModeService.h"
#include "tools/kills/Deeds.h"

namespace vexmo::kills {

using economy::PartyRewardItem;
using Item = economy::PartyRewardItemType;
using events::EventData;
using events::GameEventService;
using quizzes::DailyQuestionService;
using quizzes::DailyQuizService;

namespace {

constexpr int LeastMinutes = 15;  // that an event must still run
// PlaySpecialQuiz picks one of these by a bool, so there must be two.
constexpr const char* SpecialQuizzes[] = {"night-sky", "wild-records"};

bool HasCoins(int price) {
  return economy::CurrencyManager::Instance()->CanAfford(services::CurrencyType::Coins, price);
}

// The server's day, not the device's, is what the names of stars and daily questions carry.
std::string Today() { return services::CommonHelper::GetCurrentServerTime().ToString("yyyy-MM-dd"); }

// None when it is about to end.
template <class Matches>
std::shared_ptr<EventData> RunningEvent(const Matches& matches) {
  // The first match wins. An event with exactly 15 minutes left is already refused.
  for (const auto& event : events::VexmoEventMethods::Instance().GetEvents())
    if (matches(*event) && event->GetEventState() == events::EventState::Active &&
        event->GetRemaining().TotalMinutes() > LeastMinutes)
      return event;
  return nullptr;
}

std::shared_ptr<EventData> RunningQuiz() {
  return RunningEvent(
      [](const EventData& event) { return event.CustomData().EventType == DailyQuizService::GetEventType(); });
}
bool IsOfMeters(const EventData& event) { return event.CustomData().TrackingName == "vudured"; }
std::shared_ptr<EventData> RunningMeters() { return RunningEvent(IsOfMeters); }

// Parsed anew from the stored text at each call, so the result is a snapshot that doesn't follow
// later changes. An event without a state gives the defaults.
events::MetersCustomPlayerState MetersOf(const EventData& event) {
  const auto state = event.State();
  return state ? FromText<events::MetersCustomPlayerState>(state->CustomState) : events::MetersCustomPlayerState();
}

events::MetersConfig MetersIn(const EventData& event) {
  return FromText<events::MetersConfig>(event.CustomData().MetaConfig.Custom);
}
// The index is that of the next meter to claim: with 5 meters, an index of 5 means that none is
// left.
bool AreMetersFull(const EventData& event) { return MetersOf(event).ClaimRewardIndex >= MetersIn(event).MeterCount(); }

// The day is part of the name, so that the same tier of the same quiz is a new claim on another
// day.
std::string NameOfStar(const std::string& quiz, int tier) { return fmt::format("star:{}:{}:{}", quiz, Today(), tier); }
std::string NameOfMeter(const EventData& event, int meter) {
  return fmt::format("meter:{}:{}", event.GetRoomId(), meter);
}

std::vector<PartyRewardItem> ItemsOf(const std::vector<solo::SingleModeLevelRewardConfig>& rewards) {
  std::vector<PartyRewardItem> items;
  // The icon doesn't matter here, and whatever isn't glints counts as tickets.
  for (const auto& [type, icon, amount] : rewards)
    items.push_back({type == solo::RewardType::Glints ? Item::Coins : Item::Tickets, amount});
  return items;
}

// Those that the avatar has reached, or that it has yet to reach in this chapter and the next.
template <class Service, class Visit>
void ForEachReward(const std::string& mode, bool isSeen, const Visit& visit) {
  // Visits each reward with a name made of mode, event, chapter and level. The deeds call this
  // with isSeen false to tell what may come, ClaimsOfModes with true to list what has come, and
  // the two meet by that name.
  Service& service = Service::Instance();
  if (!service.IsEnabledAndOngoing()) return;
  // Where the avatar stands, which can lag behind the levels that are won.
  const int chapter = service.GetCurrentSeenChapterNumber(), node = service.Progress().seenCompletedLevels;
  // With the avatar in chapter 2 at node 4, the seen rewards are those of chapters 0 and 1 and of
  // levels 0 to 4 in chapter 2. The others are those from level 5 on in chapter 2 and all of
  // chapter 3, if there is one.
  for (int each = isSeen ? 0 : chapter; each <= (isSeen ? chapter : chapter + 1) && each < service.GetNumChapters();
       ++each)
    for (int level = 0; level < service.GetNumLevels(each); ++level)
      if (const auto& rewards = service.GetChapter(each).levels[level].Rewards;
          !rewards.empty() && (each < chapter || (each == chapter && level <= node)) == isSeen)
        visit(fmt::format("{}:{}:{}:{}", mode, service.GetEventId(), each, level), ItemsOf(rewards));
}

// Takes the first text on the button that is a whole number, so labels beside the price do no
// harm.
int PriceOn(const GameObject& button) {
  for (const Text* text : button.GetComponentsInChildren<Text>())
    if (const auto price = ParseInteger(text->Content)) return int(*price);
  throw std::runtime_error("there is no price on " + button.Name);
}

}  // namespace

// What the progress of the modes says is paid.
std::vector<std::string> Deeds::ClaimsOfModes() {
  std::vector<std::string> names;
  // The second parameter is ignored. It is there so that this fits as a visitor for ForEachReward,
  // and the direct calls below pass a 0 for it.
  const auto done = [&](const std::string& name, const auto&) { names.push_back(name); };
  ForEachReward<solo::SingleModeService>("solo chest", true, done);
  ForEachReward<solo::BlasterModeService>("blaster chest", true, done);
  // The tier number counts the tiers won: at 2, tiers 0 and 1 are listed.
  if (const auto quiz = RunningQuiz())
    for (int tier = 0; tier < DailyQuizService::Instance().GetCurrentTierNumber(quiz->GetHappeningsInstanceId());
         ++tier)
      done(NameOfStar(quiz->GetHappeningsInstanceId(), tier), 0);
  // Likewise, an index of 3 lists meters 0, 1 and 2.
  if (const auto meters = RunningMeters())
    for (int meter = 0; meter < MetersOf(*meters).ClaimRewardIndex; ++meter) done(NameOfMeter(*meters, meter), 0);
  return names;
}

// Adds to the amounts it is given, so its keys must differ from those of the other contributors;
// those of events and parties carry the room.
void Deeds::ShowModes(Amounts& shown) {
  const auto& quiz = account::PrivateState().DailyQuizProgress();
  const auto& single = account::PrivateState().SingleModeProgress();
  const auto& levels = account::PrivateState().BlasterModeProgress();
  // Free and extra tries are shown as one sum, so a shift from one kind to the other doesn't show.
  shown["quiz tries"] = quiz.freeTriesSpent + quiz.extraTries;
  shown["solo tries"] = single.freeTries + single.extraTries;
  shown["blaster lives"] = levels.freeTries + levels.extraTries;
  shown["next quiz try"] = quiz.nextFreeTryReplenish;
  shown["next solo try"] = single.nextFreeTryReplenish;
  shown["next blaster life"] = levels.nextFreeTryReplenish;
  shown["daily question"] = DailyQuestionService::Instance().HasPlayedToday();
  // Chapter 2, level 7 becomes 207, which stays unambiguous while a chapter has fewer than 100
  // levels.
  if (auto& solo = solo::SingleModeService::Instance(); solo.IsEnabledAndOngoing())
    shown["solo level"] = solo.GetCurrentChapterNumber() * 100 + solo.GetCurrentLevelNumber();
  if (auto& blaster = solo::BlasterModeService::Instance(); blaster.IsEnabledAndOngoing())
    shown["blaster level"] = int64_t(blaster.Progress().levelProgress.size());
  for (const char* quiz : SpecialQuizzes)
    shown[quiz] =
        int64_t(backend::FindModule<quizzes::VexmoSpecialQuizzesMethods>()->TryGetCurrentAnswers(quiz).size());
  for (const auto& event : events::VexmoEventMethods::Instance().GetEvents())
    if (const auto state = event->State(); state && event->GetEventState() == events::EventState::Active) {
      shown["score in " + event->GetRoomId()] = state->Score;
      shown["energy in " + event->GetRoomId()] = state->NrEnergy;
      shown["next energy in " + event->GetRoomId()] = state->NextEnergy;
    }
  if (const auto parties = party::VexmoPartyMethods::Instance().GetEvents()) {
    // A running party shows its score once the player has taken part; one with a reward to claim
    // shows the place instead.
    for (const auto& party : parties->activeEvents)
      if (party->UserHasPlayed()) shown["score in " + party->GetRoomId()] = party->GetScoreForEvent();
    for (const auto& party : parties->rewardsToClaim)
      shown["place in " + party->GetRoomId()] = party->GetCurrentPositionInEvent();
  }
}

void Deeds::OpenPage() {
  const auto parties = party::VexmoPartyMethods::Instance().GetEvents();
  auto& single = solo::SingleModeService::Instance();
  auto& blaster = solo::BlasterModeService::Instance();
  // If the page drawn isn't available, none is opened and only the time passes.
  const int page = int(_phone.chance.Between(0, 4));
  if (page == 0 && single.IsEnabledAndOngoing()) single.StartSingleMode("");
  if (page == 1 && blaster.IsEnabledAndOngoing()) blaster.StartBlasterMode("");
  if (page == 2 && RunningMeters())
    GameEventService::Instance().ClaimOrJoinEvent(RunningMeters(), events::EventEntryPoint::HomeView);
  if (page == 3 && RunningQuiz())
    DailyQuizService::Instance().StartDailyQuiz(RunningQuiz()->GetHappeningsInstanceId(),
                                                events::EventEntryPoint::HomeView);
  if (page == 4 && parties && !parties->activeEvents.empty())
    party::PartyModeEventViewController::OpenEvent(parties->activeEvents.front());
  _walk.PassTime(5);
}

// The carousel may just be moving by itself.
void Deeds::OpenCard(const std::string& kind) {
  const std::string open = "do open-card " + kind;
  try {
    _walk.Do(open);
  } catch (const std::runtime_error&) {
    // A second failure isn't caught and ends the run.
    _walk.Do(open);
  }
}

// ---- quizzes

void Deeds::PlayDailyQuiz() {
  DailyQuizService& service = DailyQuizService::Instance();
  const auto event = RunningQuiz();
  if (!event || !service.IsEnabledAndOngoing()) return;
  // The id is kept because all later questions to the service go by it.
  const std::string id = event->GetHappeningsInstanceId();
  // Nothing is left to win for now.
  if (!service.CanProgressToNewTier(id)) return;
  OpenCard("DailyQuiz");
  _walk.PassTime(2);
  if (TapIfThere({"Panel/Start"})) _walk.PassTime(3);
  // This tier names the star, so it must be read after the screen has opened and before the first
  // answer.
  const int tier = service.GetCurrentTierNumber(id);  // by now the other device's may have come
  // The pay button shows in place of the free one. Without the coins the deed leaves again, and
  // nothing has been told yet.
  if (walks::Walk::CanTouch(walks::Target{"Entry/Pay"}.Find())) {
    if (!HasCoins(service.GetCurrentRetryCost())) return _walk.Do("press back\nwait 2");
    // Goes through Spend and not Enter, so no refund stands against this price.
    Spend("quiz entry", {{"use_one_glint", service.GetCurrentRetryCost()}}, Await({"Entry/Pay"}));
  } else {
    _walk.Tap(Await({"Entry/Play"}));
  }
  GameObject& reroll = Await({"Rerolls/Reroll"});
  if (const int price = PriceOn(reroll); HasCoins(price) && _phone.chance.Happens(0.5))
    Spend("quiz reroll", {{"use_one_glint", price}}, reroll);
  _walk.Do("wait 2\ntap Second/Offered\nwait for \"Continue\" 90");
  BeginRound();
  // Told before the first answer, so the star is announced well ahead of the tap that may win it.
  _phone.Tell({Note::Trying, NameOfStar(id, tier), 0, {{"quiz stars", 1}}});
  _walk.Do("tap \"Continue\"\nanswer right\ntap \"Continue\"\nanswer right\ntap \"Continue\"\nanswer right");
  // The tap on this last Continue, after three right answers, is the one after which the tier must
  // rise; that is why Aim comes right before it.
  GameObject& last = Await({"Continue", true});
  _phone.Aim(0.7);
  _walk.Tap(last);
  // The service's count decides and not the screen, because the same count makes ClaimsOfModes
  // list the star.
  if (!_walk.WaitUntil([&] { return service.GetCurrentTierNumber(id) > tier; }, 120))
    throw std::runtime_error("the daily quiz doesn't count a tier that is won");
  _phone.Tell({Note::Done, NameOfStar(id, tier)});
  _walk.Do("wait 8\npress back\nwait for no DailyQuizScreen");
}

void Deeds::PlayDailyQuestion() {
  DailyQuestionService& service = DailyQuestionService::Instance();
  if (!service.EventConfig() || service.HasPlayedToday()) return;
  // Fixed once, so that Trying and Done agree even when midnight passes during the question.
  const std::string name = "daily question:" + Today();
  OpenCard("DailyQuestion");
  _walk.Do("wait for Page/Play 60\ntap Page/Play\ntap \"Continue\"");
  BeginRound();
  _phone.Tell({Note::Trying, name});
  _phone.Aim(0.7);
  _walk.Do("answer right");
  if (!_walk.WaitUntil([&] { return service.HasPlayedToday(); })) throw std::runtime_error("the day isn't answered");
  // Claims has no name for the daily question, so this is the only Done it gets.
  _phone.Tell({Note::Done, name});
  _walk.Do("tap \"Continue\"\nwait for Page/Calendar\nwait 1\npress back\nwait 2");
}

void Deeds::PlaySpecialQuiz() {
  // The bool serves as the index, 0 or 1.
  const std::string id = SpecialQuizzes[_phone.chance.Happens(0.5)];
  _walk.Do("open quiz " + id);
  // The index of the round this deed plays; -1 until the first view of the stats.
  int round = -1;
  std::string declined;  // the answer that counts once the player goes on
  for (int looks = 0;; _walk.PassTime(0.5)) {
    if (++looks > 600) throw std::runtime_error("the quiz's round never ends");
    const duel::ClassicGameViewController* view = OpenDuelView();
    if (!view) break;
    const duel::IRoundManager* turn = view->RoundManager();
    // The view can be open before it has a round manager; the loop then just lets time pass.
    if (!turn) continue;
    const std::string place = fmt::format("{}/{}/{}", id, turn->RoundIndex(), turn->RoundQuestionIndex());
    // A wrong answer at "quiz/0/1" is told as Answered only when the place has become, say,
    // "quiz/0/2". Until then a retry could still replace it.
    if (!declined.empty() && place != declined) _phone.Tell({Note::Answered, std::exchange(declined, {})});
    if (TapIfThere({"Panel/Done"})) continue;
    if (walks::Walk::CanTouch(walks::Target{"TryAgain/Retry"}.Find())) {
      GameObject& retry = Await({"TryAgain/Retry"});
      const int price = PriceOn(retry);
      if (HasCoins(price) && _phone.chance.Happens(0.5)) {
        // A paid retry opens the question again, so the wrong answer is never told as Answered.
        Spend("retry", {{"use_one_glint", price}}, retry);
      } else {
        _walk.Tap(Await({"TryAgain/Decline"}));
        declined = place;
      }
    } else if (auto answers = OpenAnswers(); !answers.empty()) {
      questions::QuestionAnswerButton& answer = *_phone.chance.OneOf(answers);
      // Read before the tap, as the game may move on with it.
      const bool isRight = answer.AnswerIndex() == questions::AnswerIndex::Correct;
      _phone.Tell({Note::Answering, place, answer.AnswerIndex()});
      _phone.Aim(0.2);
      _walk.Tap(answer.Object());
      _walk.PassFrame();
      // A right answer can't be retried and counts at once. A wrong one waits for the player's
      // choice above.
      if (isRight) _phone.Tell({Note::Answered, place});
    } else if (!TapIfThere({"Continue", true}) && turn->RoundState().ViewState == duel::RoundViewState::StatsView) {
      // One round per deed. The stats first seen at round 3 set `round` to 3 and start it; when
      // they come back at round 4, the player leaves. The comparison comes before `round` is set,
      // so the first view can't end an active game.
      const bool isOver = !turn->IsGameActive() || (round >= 0 && turn->RoundIndex() > round);
      if (round < 0) round = turn->RoundIndex();
      isOver ? _walk.Do("press back") : void(TapIfThere({"Buttons/Play"}));
    }
  }
  // The last button may come only after the view has closed.
  _walk.PassTime(3);
  if (TapIfThere({"Panel/Done"})) _walk.PassTime(2);
}

// ---- solo modes

void Deeds::PlaySoloLevel() {
  auto& service = solo::SingleModeService::Instance();
  if (!service.IsEnabledAndOngoing() || service.EndIsReached() ||
      service.GetEventTimeLeft().TotalMinutes() < LeastMinutes)
    return;
  // The avatar collects chests as it walks, without a tap that could be foretold, so all that lie
  // ahead in this chapter and the next are told now. Their Done comes through ClaimsOfModes, which
  // must use the same mode name.
  ForEachReward<solo::SingleModeService>("solo chest", false, std::bind_front(&Deeds::TellOfReward, this));
  OpenCard("Solo");
  _walk.Do("wait for SingleModeGameView\nwait 3");
  // Chapter and level to play next. A change in this pair is the sign that the level is won, and
  // it ends the loop below.
  const auto place = [&] { return std::pair(service.GetCurrentChapterNumber(), service.GetCurrentLevelNumber()); };
  const auto before = place();
  bool mayReroll = _phone.chance.Happens(0.5);
  const std::string name = fmt::format("level won:solo:{}:{}:{}", service.GetEventId(), before.first, before.second);
  bool isEntered = false;
  for (int looks = 0; place() == before; _walk.PassTime(0.5)) {
    if (++looks > 600) throw std::runtime_error("the solo level never ends");
    // Popups on the map go first, as they may stand before the button to play.
    if (PassStop()) continue;
    if (!isEntered && walks::Walk::CanTouch(walks::Target{"Entries/Play"}.Find())) {
      GameObject& play = Await({"Entries/Play"});
      // Told before any entry is paid. If the player can't afford one, this stays without a Done.
      _phone.Tell({Note::Trying, name});
      isEntered = true;
      // A free try goes first. Coins are paid through Enter, since the round hasn't begun and a
      // kill would give them back. With neither, the loop ends with the place unchanged and the
      // deed just leaves the map.
      if (service.GetCurrentFreeRetries() > 0)
        _walk.Tap(play);
      else if (HasCoins(service.GetCurrentRetryCost()))
        Enter("solo entry", Item::Coins, service.GetCurrentRetryCost(), play);
      else
        break;
    } else if (walks::Walk::CanTouch(walks::Target{"Rerolls/Reroll"}.Find()) && std::exchange(mayReroll, false)) {
      // The flag is cleared only when the button can be touched, so the choice isn't lost while it
      // isn't on the screen, and there is no second reroll.
      GameObject& reroll = Await({"Rerolls/Reroll"});
      if (const int price = PriceOn(reroll); HasCoins(price)) Spend("solo reroll", {{"use_one_glint", price}}, reroll);
      _walk.PassTime(2);
    } else if (!OpenAnswers().empty()) {
      // Reached at every question, but only the first call has a refund to drop.
      BeginRound();
      _phone.Aim(0.2);
      _walk.Do("answer right");
    } else if (!TapIfThere({"Picker"}) && !TapIfThere({"Fixed"}) && !TapIfThere({"Double"}) &&
               !TapIfThere({"RainbowPlay"})) {
      // Comes last, so that a choice on offer is made before the player goes on.
      TapIfThere({"Continue"});
    }
  }
  // After a break the place is still the same, and no win may be told.
  if (place() != before) {
    _phone.Tell({Note::Done, name});
    _phone.Aim(0.5);
    for (int looks = 0; !TapIfThere({"Done"}); _walk.PassTime(0.5)) {
      if (++looks > 60) throw std::runtime_error("the won level shows no result");
      TapIfThere({"Continue"});
    }
  }
  LeaveMap();
}

void Deeds::PlayBlasterLevel() {
  auto& service = solo::BlasterModeService::Instance();
  if (!service.IsEnabledAndOngoing() || service.EndIsReached() || service.GetCurrentFreeRetries() < 1 ||
      service.GetEventTimeLeft().TotalMinutes() < LeastMinutes)
    return;
  ForEachReward<solo::BlasterModeService>("blaster chest", false, std::bind_front(&Deeds::TellOfReward, this));
  OpenCard("Blaster");
  // The avatar may have to pass several stops before the level can be entered.
  for (int looks = 0; !walks::Walk::CanTouch(walks::Target{"Entries/Play"}.Find()) && looks < 120; ++looks) {
    PassStop();
    _walk.PassTime(0.5);
  }
  // The number of levels won so far is also the index of the next: with 4 won, this level's entry
  // will be levelProgress[4].
  const size_t won = service.Progress().levelProgress.size();
  const std::string name = fmt::format("level won:blaster:{}:{}", service.GetEventId(), won);
  _walk.Do("tap Entries/Play\nwait for Begin 30\ntap Begin");
  _phone.Tell({Note::Trying, name});
  // How many stars the level will bring isn't known yet, so each of the three is announced by
  // itself. A win with 2 stars settles "*1" and "*2" and leaves "*3" open.
  for (int star = 1; star <= 3; ++star)
    _phone.Tell({Note::Trying, fmt::format("{}*{}", name, star), 0, {{"reward_one_star", 1}}});
  BeginRound();
  _walk.Do("blast well");
  _phone.Aim(0.6);
  // The level manager is there as long as the level's scene is; once it is gone the result is in
  // the progress.
  for (int looks = 0; solo::LevelManager::Instance(); _walk.PassTime(0.5)) {
    if (++looks > 400) throw std::runtime_error("Blaster's level never ends");
    if (!TapIfThere({"Skip"}) && !TapIfThere({"Leave"})) TapIfThere({"Panel/Close"});
  }
  // Only a longer list means a win; a lost level leaves it as it was, and then there is no entry
  // at `won` to read.
  if (service.Progress().levelProgress.size() > won) {
    _phone.Tell({Note::Done, name});
    for (int star = 1; star <= service.Progress().levelProgress[won].Stars; ++star)
      _phone.Tell({Note::Done, fmt::format("{}*{}", name, star)});
  }
  LeaveMap();
}

// The avatar stops at chests, bosses and chapters, also at those that the other device has reached.
bool Deeds::PassStop() {
  // Closes one stop at most, and returns true if there was one, so callers can start their look
  // afresh.
  return TapIfThere({"RewardPopup/Back"}) || TapIfThere({"BossInfoPopup/Back"}) || TapIfThere({"Unlock"});
}

void Deeds::LeaveMap() {
  // The avatar may walk on to another stop, so the map is left only after 8 without any. A stop
  // passed at 5 moves the earliest end to 13.
  for (double quietSince = _walk.Time.SinceStart(); _walk.Time.SinceStart() - quietSince < 8; _walk.PassTime(0.5))
    if (PassStop()) quietSince = _walk.Time.SinceStart();
  _walk.Do("press back\nwait 5");
}

// ---- events

void Deeds::ClaimEvent(const std::shared_ptr<EventData>& event) {
  // Neither Claims nor ClaimsOfModes lists events under this name, so the Done at the end of this
  // method is the one that settles it.
  const std::string name = "event:" + event->GetRoomId();
  const auto bundle = event->GetRewardForPosition(event->GetCurrentPositionInEvent());
  // The reward must be told before ClaimOrJoinEvent, which may already claim it. A position
  // without a bundle is told with nothing.
  TellOfReward(name, bundle ? bundle->Items : std::vector<PartyRewardItem>());
  GameEventService::Instance().ClaimOrJoinEvent(event, events::EventEntryPoint::HomeView);
  _phone.Aim(0.8);
  // The popups differ in number and order, so all three buttons are tried in each pass until 8
  // have gone by without a tap.
  for (double quietSince = _walk.Time.SinceStart(); _walk.Time.SinceStart() - quietSince < 8; _walk.PassTime(0.5))
    for (const char* button : {"Next", "Collect", "Close"})
      if (TapIfThere({button, true})) quietSince = _walk.Time.SinceStart();
  _phone.Tell({Note::Done, name});
}

void Deeds::PlayEvent() {
  // An ended event comes before a running one, but only if its meters are full and its reward is
  // still unclaimed.
  for (const auto& ended : events::VexmoEventMethods::Instance().GetEvents())
    if (const auto state = ended->State(); IsOfMeters(*ended) && state && !state->Claimed &&
                                           ended->GetEventState() == events::EventState::ClaimPeriod &&
                                           AreMetersFull(*ended))
      return ClaimEvent(ended);
  if (!RunningMeters() || AreMetersFull(*RunningMeters())) return;
  // Tells of the meters not yet claimed: with an index of 2 and 5 meters, those are 2, 3 and 4.
  const auto tellOfGifts = [this](const EventData& event) {
    const events::MetersConfig config = MetersIn(event);
    for (int meter = MetersOf(event).ClaimRewardIndex; meter < config.MeterCount(); ++meter)
      TellOfReward(NameOfMeter(event, meter), config.Meters[meter].Reward);
  };
  // The names hold the room, so they can't be made before it is set. For an event that is only
  // joined below, the call after joining is the first.
  if (RunningMeters()->RoomIsSet()) tellOfGifts(*RunningMeters());  // one that a second device has won is paid at once
  GameEventService::Instance().ClaimOrJoinEvent(RunningMeters(), events::EventEntryPoint::HomeView);
  _walk.WaitUntil([] { return GameEventService::Instance().CurrentEventData() != nullptr; });
  // The wait above may end without an event, so the pointer has to be checked.
  const std::shared_ptr<EventData> event = GameEventService::Instance().CurrentEventData();
  if (!event) return void(TapIfThere({"Panel/Confirm"}));  // the server was away for too long
  _walk.PassTime(4);
  // Told again under the room that the event has now; if it was set before, the names are the
  // same.
  tellOfGifts(*event);
  // Play is pressed once per deed: the first time it enters, and when it shows again the run has
  // come to its end.
  bool isEntered = false, isOver = false;
  for (int looks = 0; !isOver; _walk.PassTime(0.3)) {
    if (++looks > 600) throw std::runtime_error("the event's run never ends");
    const auto runs = World::Get().FindAll<events::VuduredQuestionContainer>();
    if (std::ranges::any_of(runs, &events::VuduredQuestionContainer::AwaitsJudgement)) {
      BeginRound();
      _phone.Tell({Note::Scored, event->GetRoomId()});  // the first answer on another meter begins anew
      _walk.Do("judge right");
      // The score is read after the judgement, so this note carries what the answer has made of
      // it.
      if (const auto state = event->State()) _phone.Tell({Note::Scored, event->GetRoomId(), state->Score});
    } else if (TapIfThere({"TryAgain"})) {
      _walk.PassTime(1);
    } else if (TapIfThere({"Flow/Button"})) {
      _phone.Aim(0.5);
    } else if (walks::Walk::CanTouch(walks::Target{"Play", true}.Find())) {
      GameObject& play = Await({"Play", true});
      // On the first sight of Play `isEntered` is false and the loop goes on. On the second both
      // are true, the tap is skipped and the loop ends.
      isOver = isEntered;
      const int price = events::PurchaseEntryManager::GetCoinPrice().value_or(0);
      if (std::exchange(isEntered, true)) continue;
      // Energy is used before coins. Coins go through Enter, to be refunded if the run never
      // reaches a question; with neither there is no run.
      if (events::PurchaseEntryManager::GetEnergy() > 0)
        _walk.Tap(play);
      else if (HasCoins(price))
        Enter("event entry", Item::Coins, price, play);
      else
        isOver = true;
    } else if (GameObject* end = walks::Target{"Panel/Continue"}.Find(); walks::Walk::CanTouch(end)) {
      _phone.Aim(0.6);
      _walk.Tap(*end);
    } else if (walks::Target{"The leaderboard is open!", true}.Find()) {
      // With the leaderboard open the run is over, even if Play hasn't come back.
      isOver = true;
    }
  }
  _walk.Do("press back\nwait 4");
}

}  // namespace vexmo::kills
