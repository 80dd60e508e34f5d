/*
 * Reads and writes one monthly score board through the statistics module and keeps the last good
 * answer in _view. GetScores and UpdateScore both store their promise in _fetch, let TakeView
 * check and keep the board, and hand the outcome to Report, which picks the callback. FullId and
 * GetParticipants read only _view, so they return nothing until a first answer has come.
 * GetClaimPosition stands apart: it is static, asks for a single rank and leaves both fields
 * alone.
 */
#include "events/global/GlobalLeaderboard.h"

#include "account/VexmoUserExtensions.h"
#include "backend/HubModules.h"
#include "backend/statistics/StatisticMethods.h"
#include "events/global/GlobalLeaderboardParticipant.h"
#include "events/model/EventData.h"
#include "events/model/EventRoom.h"
#include "events/model/TimeLimit.h"

namespace vexmo::events {

using account::VexmoUserExtensions;
using backend::StatisticEntry;
using Period = backend::StatisticAggregationPeriod;

namespace {

constexpr int TopEntries = 50;

// The reading and the writing type share this definition, so prefix, aggregation and period cannot
// drift apart. With Max, a 200 after a 300 leaves the month at 300.
template <class T>
backend::StatEntries<T> BestScore() {
  return {{{.Prefix = "Score", .AggregateType = backend::StatisticAggregateType::Max},
           &T::Score,
           backend::StatFetchOptions{
               .FetchStatisticUpdates = true, .FetchLeaderboardUpdates = true, .Aggregations = {Period::Monthly}}}};
}

struct EventLeaderboard : backend::Stats {
  StatisticEntry Score;
  std::optional<backend::LeaderboardView> View;

  static backend::StatEntries<EventLeaderboard> Statistics() { return BestScore<EventLeaderboard>(); }
  static backend::LeaderboardEntries<EventLeaderboard> Leaderboards() { return {{"Score", &EventLeaderboard::View}}; }
};

struct EventStatsTransaction : backend::StatTransaction {
  StatisticEntry Score;

  static backend::StatEntries<EventStatsTransaction> Statistics() { return BestScore<EventStatsTransaction>(); }
};

auto& Cache() { return ProcessWide<std::map<std::string, std::shared_ptr<GlobalLeaderboard>>>(); }
backend::StatisticMethods& Statistics() { return *backend::FindModule<backend::StatisticMethods>(); }

// A null exception pointer means success, so one handler serves both outcomes.
void Report(const Promise<>& outcome, Action<> onSuccess, Action<> onError) {
  outcome.OnSettled([onSuccess, onError](const std::exception_ptr& error) {
    Guarded("global leaderboard", error ? onError : onSuccess);
  });
}

}  // namespace

std::shared_ptr<GlobalLeaderboard> GlobalLeaderboard::CreateForEvent(const EventData& event) {
  const account::VexmoUser user = VexmoUserExtensions::GetLocalUser();
  const std::string leaderboardId = event.CustomData().GlobalLeaderboardId + "_" + user.locale.value_or("");
  // The user id belongs in the key because the view also holds that user's own entry. The
  // reference points into the map, so the assignment below fills the new slot. Id "cup" and locale
  // "en" give the board "cup_en".
  auto& known = Cache()[fmt::format("{}/{}", user.userId, leaderboardId)];
  if (!known) known = std::make_shared<GlobalLeaderboard>(leaderboardId);
  return known;
}

// Drops only the map's share: whoever still holds a board keeps it, while the next CreateForEvent
// makes a new one without a view.
void GlobalLeaderboard::ClearCache() { Cache().clear(); }

std::optional<std::string> GlobalLeaderboard::FullId() const {
  if (!_view || !_view->GetLeaderboardInfo()) return std::nullopt;
  return _view->GetLeaderboardInfo()->fullLeaderboardId;
}

party::LeaderboardParticipants GlobalLeaderboard::GetParticipants() const {
  if (!_view) return {};
  backend::LeaderboardEntryList entries = _view->GetTopEntries();
  // The own entry is appended after the sort, so a player outside the top stays last whatever the
  // rank. If the top already lists them, the set of ids drops the second copy: A at 2, B at 1 and
  // own A at 2 give B, A.
  std::ranges::stable_sort(entries, {}, &backend::LeaderboardEntry::Rank);
  if (_view->GetEntry()) entries.push_back(*_view->GetEntry());

  party::LeaderboardParticipants participants;
  std::set<std::string> listed;
  // Rank -1 marks an entry without a rank. It is tested before the insert, so such an entry does
  // not use up its owner's id.
  for (const backend::LeaderboardEntry& entry : entries)
    if (entry.Rank != -1 && listed.insert(entry.Owner.Id).second)
      participants.push_back(std::make_shared<GlobalLeaderboardParticipant>(entry));
  return participants;
}

void GlobalLeaderboard::GetScores(Action<> onScoreReceived, Action<> onError) {
  // A pending promise may also come from UpdateScore, whose answer serves this caller as well. A
  // settled one, even if it failed, is replaced by a new query.
  if (!Updating()) {
    const backend::GetUserStatisticLeaderboardParameters query{
        .Retention = Period::Monthly, .Suffix = {_leaderboardId}, .TopEntriesLimit = TopEntries};
    _fetch = WithTimeLimit(
        Statistics()
            .GetLeaderboards<EventLeaderboard>(query)
            .Then(this, [this](const std::vector<EventLeaderboard>& answers) { TakeView(answers.at(0).View); })
            .WithoutValue());
  }
  Report(*_fetch, std::move(onScoreReceived), std::move(onError));
}

void GlobalLeaderboard::UpdateScore(int score, Action<> onUpdate, Action<> onError) {
  auto transaction = Statistics().CreateNewStatisticTransaction<EventStatsTransaction>({.Suffix = {_leaderboardId}});
  StatisticEntry& entry = transaction.GetStatTransaction().Score;
  // The username travels as metadata because GlobalLeaderboardParticipant falls back on it when
  // the entry has no account name.
  entry =
      entry +
      StatisticEntry::Create(
          score, backend::StatisticMetadata{{"username", VexmoUserExtensions::GetLocalUser().username.value_or("")}});
  // Attached before the commit below, so the handler is in place when the month's update arrives.
  // After is the state that includes this score.
  const auto updated = transaction.OnMonthlyUpdated<EventLeaderboard>().Then(
      this, [this](const backend::UpdateGetResponse<EventLeaderboard>& month) { TakeView(month.After.View); });
  _fetch = WithTimeLimit(updated.WithoutValue());  // it brings the board too
  Report(*_fetch, std::move(onUpdate), std::move(onError));
  transaction.Commit().OnSettled([](const std::exception_ptr&) {});  // the month's promise fails with it
}

void GlobalLeaderboard::GetClaimPosition(const EventData& event, Action<int> onSuccess, Action<> onError) {
  const auto fullId = event.RoomIsSet() ? event.Room()->GlobalLeaderboardFullId() : std::nullopt;
  const auto owner = backend::StatisticOwner::FromUserId(VexmoUserExtensions::GetLocalUserId());
  // Shared by the two lambdas, which run after this function has returned. It stays -1 if the
  // answer has no entry for the player.
  const auto position = std::make_shared<int>(-1);
  const auto answered = Statistics()
                            .GetLeaderboardPosition(fullId.value_or(""), owner.Id, owner.Type)
                            .Then([position](const connector::GetLeaderboardPositionResponse& answer) {
                              // Ranks count from 1 and positions from 0: rank 1 becomes 0, rank 0
                              // becomes -1, and a rank of -1 is held at -1 instead of -2.
                              if (answer.positions && answer.positions->entry)
                                *position = std::max(int(answer.positions->entry->rank) - 1, -1);
                            });
  Report(
      WithTimeLimit(answered.WithoutValue()), [position, onSuccess] { onSuccess(*position); }, std::move(onError));
}

void GlobalLeaderboard::TakeView(const std::optional<backend::LeaderboardView>& view) {
  // Throws before the assignment, so a bad answer leaves the previous view in place. Both callers
  // run this inside a promise step, which turns the exception into their onError.
  if (!view || !view->IsOnline() || !view->DoesExist())
    throw std::runtime_error("the leaderboard " + _leaderboardId + " is missing or offline");
  _view = view;
}

}  // namespace vexmo::events
