/*
 * Runs a monthly event of one question a day: it picks the current event from the settings,
 * fetches its questions, and keeps the player's answers and reward claims. EventConfig works out
 * the current event anew on each call, from the server's time and the player's locale, so two
 * calls may differ when a month ends. Answers and claims live in the player's persisted state
 * under the event's id, while questions stay in memory, tagged with the event they were fetched
 * for. GetQuestion has nothing to return until PreloadQuestions has brought them, which
 * OnQuestionsLoaded announces.
 */
#include "quizzes/daily_question/DailyQuestionService.h"

#include <fmt/ranges.h>

#include "backend/HubModules.h"
#include "backend/questions/QuestionMethods.h"
#include "economy/claim/ClaimRewardPopup.h"
#include "economy/currency/ChangeCurrencyBalanceData.h"
#include "questions/fetching/GetQuestionsHelper.h"
#include "services/language/VXLanguageHelper.h"
#include "services/texts/Localisation.h"
#include "services/time/CommonHelper.h"
#include "solo/Lists.h"
#include "solo/chapters/ChapterModeConfig.h"
#include "tracking/CrashReportModule.h"
#include "ui/system/UISystem.h"

namespace vexmo::quizzes {

using services::VXLanguageHelper;
using tracking::CrashReportModule;

namespace {

using Answer = backend::QuestionMethods::Answer;

// Event starts, ends and day numbers are compared with this one clock: the server's time turned
// into local time, so a day changes at the player's own midnight.
DateTime LocalNow() { return services::CommonHelper::GetCurrentServerTime().ToLocal(); }

// Progress entries are stored under this text form of the id, so lookups, clean-up and claims must
// all build their key here to meet the same entry.
std::string KeyOf(const DailyQuestionEventConfig& event) { return std::to_string(event.eventId); }

// Compares the sum over the categories with the number asked for. With 31 requested and categories
// of 20 and 10 the total is 30, so the count of each category is logged and an exception reported.
// PreloadQuestions uses the answer either way.
void ReportCount(int requested, const Answer& answer) {
  int total = 0;
  std::vector<std::string> ids, counts;
  for (const auto& category : answer.Categories.Items()) {
    total += int(category.Questions.Items().size());
    ids.push_back(std::to_string(category.categoryId));
    counts.push_back(fmt::format("{} ({})", category.categoryId, category.Questions.Items().size()));
  }
  if (total != requested) {
    CrashReportModule::Log(
        fmt::format("Requested {} but only got {} split in {} categories", requested, total, ids.size()));
    CrashReportModule::Log(fmt::format("- categories = {}", fmt::join(counts, ", ")));
    CrashReportModule::LogException(std::runtime_error("[DQ] Failed to download requested amount of questions"));
  } else if (ids.size() == 1) {
    CrashReportModule::Log(fmt::format("Requested {} and got all of them in category {}", requested, ids[0]));
  } else {
    CrashReportModule::Log(
        fmt::format("Requested {} and got all of them split in {} categories", requested, ids.size()));
    CrashReportModule::Log(fmt::format("- categories = {}", fmt::join(ids, ", ")));
  }
}

// Joins the categories' questions in the order they came. That order matters to GetQuestion, which
// falls back to the position when an id is missing.
questions::QuestionList QuestionsIn(const Answer& answer) {
  questions::QuestionList all;
  for (const auto& category : answer.Categories.Items())
    std::ranges::move(
        questions::GetQuestionsHelper::MapToVXType(category.Questions.Items(), std::to_string(category.categoryId)),
        std::back_inserter(all));
  return all;
}

}  // namespace

// Counts the entries above zero: {2, 0, 1} gives 2. A progress that has no list yet scores 0.
int ScoreOf(const DailyQuestionProgress& progress) {
  return progress.questionStates
             ? int(std::ranges::count_if(*progress.questionStates, [](int state) { return state > 0; }))
             : 0;
}

// A reward is known by its position in the event's list, so reordering the rewards of a running
// event would move the claims to other rewards.
bool IsRewardClaimed(const DailyQuestionProgress& progress, int rewardIndex) {
  return progress.claimedRewards && std::ranges::count(*progress.claimedRewards, rewardIndex) > 0;
}

DailyQuestionService& DailyQuestionService::Instance() {
  return Assets::Named<DailyQuestionService>("DailyQuestionService");
}

// The config is read before Resolve, so the events are in place by the time that runs.
Routine DailyQuestionService::Initialize() {
  _commonMethods->OnSettingsUpdated.Add({this, &DailyQuestionService::OnSettingsUpdated});
  ReadConfig();
  Resolve();
  co_return;
}

// The handler has to be removed with the same object and method it was added with. Dropping the
// questions and the pending id lets a later Initialize fetch afresh.
void DailyQuestionService::Dispose() {
  _commonMethods->OnSettingsUpdated.Remove({this, &DailyQuestionService::OnSettingsUpdated});
  _questions.clear();
  _fetchedEventId.reset();
}

// Replaces the whole config. Events already handed out stay alive through their shared pointers,
// so an open question can still register its answer after a settings update.
void DailyQuestionService::ReadConfig() {
  _config = _commonMethods->SettingsData().GetClientProperty(DailyQuestionConfig::key, DailyQuestionConfig());
}

// Takes the first event in config order that fits the locale, has started and passes the version
// check. An ended one still counts while a reached reward is unclaimed, and drops out with the
// last claim.
std::shared_ptr<const DailyQuestionEventConfig> DailyQuestionService::FindEvent() {
  const DateTime now = LocalNow();
  const std::string locale = VXLanguageHelper::GetCurrentLocale();
  for (const auto& event : _config.events) {
    if (!event || event->locale != locale || event->Start() >= now || !solo::IsVersionReached(event->minVersion))
      continue;
    if (event->End() >= now || HasUnclaimedRewards(GetProgress(KeyOf(*event)), event->rewards)) return event;
  }
  return nullptr;
}

// A missing list of ids, unlike an empty one, is let through, which is why GetEventMaxScore tests
// questionIds as well.
std::shared_ptr<const DailyQuestionEventConfig> DailyQuestionService::EventConfig() {
  auto event = FindEvent();
  if (!event || !event->questionIds || !event->questionIds->empty()) return event;
  CrashReportModule::LogException(std::runtime_error("DailyQuestion: event config has no questions"));
  return nullptr;
}

DailyQuestionProgress* DailyQuestionService::GetProgress() {
  const auto event = EventConfig();
  return event ? GetProgress(KeyOf(*event)) : nullptr;
}

// Uses find, since operator[] would create an entry for an event that was never opened.
DailyQuestionProgress* DailyQuestionService::GetProgress(const std::string& eventId) const {
  auto& all = _userState->DailyQuestionProgresses();
  const auto found = all.find(eventId);
  return found == all.end() ? nullptr : &found->second;
}

std::vector<DailyQuestionState> DailyQuestionService::GetQuestionStates() {
  const DailyQuestionProgress* progress = GetProgress();
  // Before the first answer each day is NotPlayed. The max turns the -1 of GetEventMaxScore into 0
  // and so into an empty list, as a vector can't have a negative size.
  if (!progress || !progress->questionStates)
    return std::vector(std::max(GetEventMaxScore(), 0), DailyQuestionState::NotPlayed);
  std::vector<DailyQuestionState> states;
  for (const int state : *progress->questionStates) states.push_back(DailyQuestionState(state));
  return states;
}

// No score is below 0, so the -1 can't be mistaken for a completed event.
int DailyQuestionService::GetEventMaxScore() {
  const auto event = EventConfig();
  return event && event->questionIds ? event->DayCount() : -1;
}

bool DailyQuestionService::HasPlayedToday() { return HasPlayedDate(LocalNow()); }

// A wrong answer counts as played too. A date outside the event has no index, and the stored list
// need not be as long as the event, so both are checked before it is read.
bool DailyQuestionService::HasPlayedDate(DateTime date) {
  const auto event = EventConfig();
  const auto day = event ? event->DayIndexOf(date) : std::nullopt;
  const auto states = GetQuestionStates();
  return day && size_t(*day) < states.size() && states[*day] > DailyQuestionState::NotPlayed;
}

// Tomorrow may have an index and still lie past the last question: with a DayCount of 30, index 29
// passes and 30 doesn't.
bool DailyQuestionService::CanPlayTomorrow() {
  const auto event = EventConfig();
  const auto day = event ? event->DayIndexOf(LocalNow().AddDays(1)) : std::nullopt;
  return day && *day < event->DayCount();
}

// As long as the server lists a month, another device may still bring a reward that was earned in it.
void DailyQuestionService::RegisterOpenEvent() {
  const auto event = EventConfig();
  if (!event) return;
  auto& all = _userState->DailyQuestionProgresses();
  std::erase_if(all, [this](const auto& progress) {
    return std::ranges::none_of(_config.events,
                                [&](const auto& listed) { return listed && KeyOf(*listed) == progress.first; });
  });
  // Leaves an existing entry as it is. Unlike RegisterQuestionAnswered, this method doesn't call
  // Save.
  all.try_emplace(KeyOf(*event));
}

void DailyQuestionService::RegisterQuestionAnswered(const DailyQuestionEventConfig& event, int dayIndex,
                                                    DailyQuestionState state) {
  auto& all = _userState->DailyQuestionProgresses();
  // RegisterOpenEvent normally made this entry. If it is gone by now, it is made again and
  // reported, so the answer is still kept.
  const auto [entry, isNew] = all.try_emplace(KeyOf(event));
  if (isNew) {
    std::vector<std::string> ids;
    for (const auto& each : all) ids.push_back(each.first);
    CrashReportModule::Log(fmt::format("Progresses contains {}", fmt::join(ids, ", ")));
    CrashReportModule::Log("After resetting event " + entry->first + " progress is now set");
    CrashReportModule::LogException(std::runtime_error("No progress when register answer in daily question"));
  }
  auto& states = entry->second.questionStates;
  if (!states) states.emplace(event.DayCount());
  // A negative index turns into a huge size_t, so this one test refuses both ends, and nothing is
  // saved.
  if (size_t(dayIndex) >= states->size()) return;
  int& known = (*states)[dayIndex];  // it may have come from another device since the question was opened
  // Correct is final: a later answer for the same day can't undo it.
  if (known != int(DailyQuestionState::Correct)) known = int(state);
  Save();
}

// The id check keeps last month's questions from being asked in a new month before its own have
// come.
bool DailyQuestionService::HasQuestions() {
  const auto event = EventConfig();
  return event && event->eventId == _questionsEventId && !_questions.empty();
}

// Does nothing when there is nothing to ask for, when the questions are at hand, or while a
// request for the same event runs, so callers may repeat it without checking first.
void DailyQuestionService::PreloadQuestions() {
  const auto event = EventConfig();
  if (!event || event->categoryId.empty() || event->questionsToFetch < 1 || HasQuestions() ||
      _fetchedEventId == event->eventId)
    return;
  const std::string locale = VXLanguageHelper::GetCurrentLocale();
  CrashReportModule::Log(
      fmt::format("Requesting mixed questions from {} in {} with difficulty 0-100", event->categoryId, locale));
  const auto request = backend::FindModule<backend::QuestionMethods>()->GetQuestionsWithDifficulty(
      locale, event->categoryId, "mixed", event->questionsToFetch, 0, 100);
  // Set before the callbacks are attached, so the reset in Finally can't come ahead of it.
  _fetchedEventId = event->eventId;
  request.Finally(this, [this] { _fetchedEventId.reset(); })
      .Then(this,
            [this, event](const Answer& answer) {
              ReportCount(event->questionsToFetch, answer);
              _questions = QuestionsIn(answer);
              // Set along with the questions and before the event is raised, so a listener that
              // calls HasQuestions sees the new ones.
              _questionsEventId = event->eventId;
              OnQuestionsLoaded();
            })
      .Catch([](const std::exception& error) { Log::Warning("The daily questions didn't come: {}", error.what()); });
}

// Finds the question by the id configured for the day, since the server's order need not be that
// of the days: with questionIds {7, 9, 4}, day 1 looks for id 9. If that id wasn't delivered, the
// day's position picks one instead, so the player still gets a question. HasQuestions ensures that
// the list isn't empty by then.
std::optional<questions::QuestionDataModel> DailyQuestionService::GetQuestion(int dayIndex) {
  const auto event = EventConfig();
  if (!event || !HasQuestions()) return std::nullopt;
  if (dayIndex < 0 || dayIndex >= event->DayCount()) {
    CrashReportModule::LogError(fmt::format("[DailyQuestion] Trying to show question {} when only {} are configured",
                                            dayIndex, event->DayCount()));
    return std::nullopt;
  }
  const int id = (*event->questionIds)[dayIndex];
  if (const auto found = std::ranges::find(_questions, id, &questions::QuestionDataModel::id);
      found != _questions.end())
    return *found;
  CrashReportModule::LogError(
      fmt::format("[DailyQuestion] Trying to show question {} for {}, but it's missing", id, dayIndex));
  Log::Warning("[DailyQuestion] Falling back to show question by index");
  return solo::AtOrLast(_questions, dayIndex);
}

std::vector<DailyQuestionReward> DailyQuestionService::GetRewards() {
  const auto event = EventConfig();
  return event ? event->rewards : std::vector<DailyQuestionReward>();
}

bool DailyQuestionService::HasUnclaimedRewards() {
  const auto event = EventConfig();
  return event && HasUnclaimedRewards(GetProgress(KeyOf(*event)), event->rewards);
}

// With rewards at scores 5 and 10 and 7 days answered, the first is due until its index 0 is
// claimed, and the second isn't reached. A null progress gives false, as the loop never starts.
bool DailyQuestionService::HasUnclaimedRewards(const DailyQuestionProgress* progress,
                                               const std::vector<DailyQuestionReward>& rewards) {
  for (int index = 0; progress && index < std::ssize(rewards); ++index)
    if (rewards[index].Score <= ScoreOf(*progress) && !IsRewardClaimed(*progress, index)) return true;
  return false;
}

// Only opens the popup. The claim is recorded later by SaveClaim, through the OnSaveClaim
// callback.
void DailyQuestionService::ClaimReward(int rewardIndex) {
  const auto event = EventConfig();
  if (!event || size_t(rewardIndex) >= event->rewards.size()) return;
  const auto claim = std::make_shared<economy::ClaimRewardPopupData>();
  claim->PopupHeaderData = {
      .EventName = services::Localisation::Text("daily_question_name"), .Icon = _icon, .HideWreath = true};
  claim->Items = event->rewards[rewardIndex].Items;
  // Built from event and position, so the same reward gets the same id each time: index 2 of event
  // 14 gives daily-question:14:2.
  claim->ClaimId = fmt::format("daily-question:{}:{}", event->eventId, rewardIndex);
  claim->TrackingReason = economy::ChangeCurrencyBalanceData::ReasonDailyQuestionReward;
  // Both callbacks hold the key and look the progress up again, since a pointer into the player's
  // document must not be kept and the current event may change while the popup is open.
  claim->IsDue = {this, [this, key = KeyOf(*event), rewardIndex] {
                    const DailyQuestionProgress* progress = GetProgress(key);
                    return progress && !IsRewardClaimed(*progress, rewardIndex);
                  }};
  claim->OnSaveClaim = {this, [this, key = KeyOf(*event), rewardIndex] { SaveClaim(key, rewardIndex); }};
  ui::UISystem::Instance()->ShowPopup<economy::ClaimRewardPopup>(claim);
}

// Works from the key alone, without asking for the current event. The entry and its list are
// created if they don't exist yet.
void DailyQuestionService::SaveClaim(const std::string& eventId, int rewardIndex) {
  auto& claimed = _userState->DailyQuestionProgresses()[eventId].claimedRewards;
  (claimed ? *claimed : claimed.emplace()).push_back(rewardIndex);
  Save();
}

const Register<DailyQuestionService> registered;

}  // namespace vexmo::quizzes
