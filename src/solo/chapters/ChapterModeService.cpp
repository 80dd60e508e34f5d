/*
 * Picks the running event from the settings, loads its chapters and moves the player's progress
 * along them. Initialize waits for the configuration and the merged user state before it creates
 * the free tries, whose presence marks the service as warmed up. Questions about chapters go
 * through EventConfig, which may first load them and reset the progress. Completing a level
 * advances the completed counters and claims rewards at once, while the seen counters follow as
 * the map registers what it has shown. New settings replace the configuration and clear the
 * resolved event, so that the next question resolves it again.
 */
#include "solo/chapters/ChapterModeService.h"

#include "economy/currency/CurrencyManager.h"
#include "services/texts/Localisation.h"
#include "solo/Lists.h"
#include "solo/blaster/BlasterModeConfig.h"
#include "solo/single/SingleModeConfig.h"
#include "tracking/CrashReportModule.h"
#include "tracking/counters/VXStatsService.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingParameters.h"
#include "ui/popups/ShowInformation.h"
#include "ui/system/FullscreenTransition.h"
#include "ui/system/UISystem.h"

namespace vexmo::solo {

using tracking::CrashReportModule;

namespace {

constexpr double SecondsBetweenLooks = 1;

// The shape of the external client property: an object whose one field holds the list.
template <class Chapter>
struct ChaptersConfig {
  std::vector<Chapter> chapters;

  static constexpr auto Fields() { return FieldTable(Field("chapters", &ChaptersConfig::chapters)); }
};

// A key yields no item, and a product counts as one whatever its amount. Tickets with amount 3 and
// a key thus give a single item of 3 tickets.
std::vector<economy::PartyRewardItem> Payable(const std::vector<SingleModeLevelRewardConfig>& rewards) {
  using economy::PartyRewardItemType;
  std::vector<economy::PartyRewardItem> items;
  for (const auto& [type, icon, amount] : rewards) {
    if (type == RewardType::Glints) items.push_back({PartyRewardItemType::Coins, amount});
    if (type == RewardType::Tickets) items.push_back({PartyRewardItemType::Tickets, amount});
    if (type == RewardType::Product) items.push_back({PartyRewardItemType::Product, 1, icon});
  }
  return items;
}

void Note(const std::string& line) {
  CrashReportModule::Log(line);
  Log::Information(line);
}

}  // namespace

template <class C, class P>
P& ChapterModeService<C, P>::ProgressIn(account::VexmoPersistedUserState& userState) {
  // The choice must be made at compile time, since the two branches return references to different
  // types.
  if constexpr (std::is_same_v<P, account::SingleModeProgress>)
    return userState.SingleModeProgress();
  else
    return userState.BlasterModeProgress();
}

template <class C, class P>
Routine ChapterModeService<C, P>::Initialize() {
  _music.reset();
  _commonMethods->OnSettingsUpdated.Add({this, &ChapterModeService::OnSettingsReceived});
  if (_commonMethods->SettingsAge()) ReadConfig();  // those of an earlier run may name an event that is over
  // Saving before the merge could make the empty document of a new device the newer one.
  while (!_config || !_userState->IsMergedAndValidated()) co_await RealSeconds(SecondsBetweenLooks);

  _freeTries.emplace(*_config, *_userState, [](account::VexmoPersistedUserState& userState) {
    P& progress = ProgressIn(userState);
    return FreeTriesController::Stock{progress.freeTries, progress.nextFreeTryReplenish, progress.extraTries};
  });
  // Has to follow the creation of the free tries, because IsEnabledAndOngoing is false without
  // them. It also resolves the event, so a reset of the progress comes before the chapters are
  // compared with it.
  if (IsEnabledAndOngoing()) CheckForNewChaptersToUnlock();
  Resolve();
  services::StateVersion::Raise();
}

template <class C, class P>
void ChapterModeService<C, P>::Dispose() {
  _commonMethods->OnSettingsUpdated.Remove({this, &ChapterModeService::OnSettingsReceived});
  _config = nullptr;
  _resolvedEvent = _openEvent = nullptr;
  _freeTries.reset();
}

template <class C, class P>
void ChapterModeService<C, P>::ReadConfig() {
  auto config = _commonMethods->SettingsData().template GetClientProperty<C>(C::key);
  // Settings without a readable configuration leave none, and GetCurrentEventConfig then finds
  // nothing. A pinned or open event still counts.
  _config = config ? std::make_shared<C>(std::move(*config)) : nullptr;
  _resolvedEvent = nullptr;
}

// Looks neither at enabled, which IsEnabledAndOngoing tests, nor at the chapters. If those of the
// first current event can't be loaded, EventConfig returns null and doesn't try the next event.
template <class C, class P>
auto ChapterModeService<C, P>::GetCurrentEventConfig() const -> std::shared_ptr<Event> {
  if (_config)
    for (const auto& event : _config->events)
      if (event && event->IsCurrent()) return event;
  return nullptr;
}

template <class C, class P>
auto ChapterModeService<C, P>::EventConfig() -> std::shared_ptr<const Event> {
  const std::shared_ptr<Event> event = _pinnedEvent ? _pinnedEvent : _openEvent ? _openEvent : GetCurrentEventConfig();
  // Chapters are loaded only when the event differs from the resolved one. After a failure
  // _resolvedEvent isn't set to this event, so the next call tries again.
  if (!event || (event != _resolvedEvent && !LoadChapters(*event))) return nullptr;
  _resolvedEvent = event;
  // Each time, since a merge may have brought the progress of an earlier event back.
  if (Progress().eventId != event->eventId) ResetProgress(event->eventId);
  return event;
}

template <class C, class P>
bool ChapterModeService<C, P>::LoadChapters(Event& event) const {
  const std::string mode = C::modeName, &property = event.chaptersConfig;
  if (property.empty()) {
    Note(fmt::format("{}: No external chapters, using {} inline chapters", mode, event.chapters.size()));
  } else if (event.NeedsExternalChapters()) {
    auto external = _commonMethods->SettingsData().template GetClientProperty<ChaptersConfig<Chapter>>(property);
    if (!external) {
      Note(fmt::format("{}: Couldn't read external chapters from '{}' in '{}'", mode, property, event.eventNameKey));
      CrashReportModule::LogException(std::runtime_error(mode + ": Couldn't read external chapters"));
      return false;
    }
    event.chapters = std::move(external->chapters);
    Note(fmt::format("{}: Read external chapters, found {} in {}", mode, event.chapters.size(), property));
  }
  const auto isEmpty = [](const Chapter& chapter) { return chapter.levels.empty(); };
  // One chapter without levels rejects the whole event: 10, 0 and 12 levels give false. Callers
  // can therefore count on a last chapter to fall back on and on a first node in each.
  if (!event.chapters.empty() && std::ranges::none_of(event.chapters, isEmpty)) return true;
  CrashReportModule::LogException(std::runtime_error(fmt::format("{}: {} has no chapters", mode, event.eventNameKey)));
  return false;
}

template <class C, class P>
void ChapterModeService<C, P>::ResetProgress(int eventId) {
  Log::Warning("EVENT RESET ID: {}", eventId);
  // The completed and seen counters start afresh, while the tries are carried over. hasBegunAnew
  // is set if anything had been completed, and stays set over further resets until TellOfNewMap
  // has used it.
  account::ChapterProgress fresh{
      .eventId = eventId,
      .freeTries = Progress().freeTries,
      .nextFreeTryReplenish = Progress().nextFreeTryReplenish,
      .extraTries = std::max(Progress().extraTries, 0),
      .hasBegunAnew = Progress().hasBegunAnew || Progress().completedChapters > 0 || Progress().completedLevels > 0};
  // A full stock stays as it is written, since another device may have used some of it in the new event.
  if (GetCurrentFreeRetries() < FreeTriesCap()) {
    // Fills the stock up to the cap, extra tries included: with a cap of 5 and 2 extra tries 3
    // free ones are written, with 7 extra none. The test above must run before the assignment
    // below, as it reads the old progress.
    fresh.freeTries = std::max(FreeTriesCap() - fresh.extraTries, 0);
    fresh.nextFreeTryReplenish = 0;
  }
  // Assigns only the part that both modes share; the mode's own fields are left to
  // ResetOwnProgress.
  static_cast<account::ChapterProgress&>(Progress()) = fresh;
  ResetOwnProgress();
  Save();
  _music.reset();
}

template <class C, class P>
auto ChapterModeService<C, P>::RequireEvent() -> const Event& {
  if (!EventConfig()) throw std::logic_error(fmt::format("{} has no event", C::modeName));
  return *_resolvedEvent;
}

// Goes by the calendar alone, so a pinned or open event can be inactive here while EventConfig
// still returns it. It never resets the progress.
template <class C, class P>
bool ChapterModeService<C, P>::IsEventActive(int eventId) const {
  const auto event = GetCurrentEventConfig();
  return event && event->eventId == eventId;
}

template <class C, class P>
TimeSpan ChapterModeService<C, P>::GetEventTimeLeft() {
  const auto event = EventConfig();
  return event ? event->GetTimeLeft() : TimeSpan();
}

template <class C, class P>
DateTime ChapterModeService<C, P>::GetEventEnd() {
  // An end that can't be read counts as the present moment.
  return DateTime::Parse(RequireEvent().endTime).value_or(Clock::UtcNow().ToLocal());
}

template <class C, class P>
services::AudioEnum ChapterModeService<C, P>::Music() {
  // Asked before the cached music is looked at, because a change of event clears that cache in
  // ResetProgress.
  const auto event = EventConfig();
  if (_music) return *_music;
  const std::string name = event ? event->eventMusicName : "";
  const auto named = FromName<services::AudioEnum>(name);
  if (!named) CrashReportModule::Log("Missing audio file: " + name);
  // The fallback is cached too, so an unknown name is logged once and not at each call.
  return _music.emplace(named.value_or(_fallbackMusic));
}

template <class C, class P>
auto ChapterModeService<C, P>::GetChapter(int index) -> const Chapter& {
  return AtOrLast(RequireEvent().chapters, index);
}

template <class C, class P>
bool ChapterModeService<C, P>::IsLastChapter(int chapterIndex) {
  if (chapterIndex >= GetNumChapters())
    Log::Error("ChapterIndex is beyond the last chapter, but falling back to say it's the last");
  return chapterIndex + 1 >= GetNumChapters();
}

template <class C, class P>
bool ChapterModeService<C, P>::EndIsReached() {
  if (!EventConfig()) return false;
  const int chapter = GetCurrentSeenChapterNumber();
  const int nodes = GetNumLevels(chapter);
  // With 10 nodes the avatar must have been seen on the last one, index 9, and completedLevels
  // must have reached 10. At 9 that last level is still to be won.
  return Progress().seenCompletedLevels + 1 == nodes && GetCurrentLevelNumber() >= nodes && IsLastChapter(chapter);
}

template <class C, class P>
economy::RewardClaim ChapterModeService<C, P>::ClaimAt(int chapter, int node) {
  // The same node gives the same Id, whether AdvanceTo claims it or the map asks for it. The
  // chapter is written from one and the node from zero: event 7, chapter index 1, node 4 end in
  // 7:2:4.
  return {.Id = fmt::format("{}:{}:{}:{}", names.rewardReason, GetEventId(), chapter + 1, node),
          .Items = Payable(GetChapter(chapter).levels.at(node).Rewards),
          .Reason = names.rewardReason};
}

// What stands on the way is the player's from now on: the event may end before the avatar has walked there.
template <class C, class P>
void ChapterModeService<C, P>::AdvanceTo(int node) {
  const auto& levels = GetCurrentChapter().levels;
  // Runs over reward nodes and stops on the first level, whose own rewards are claimed as well. If
  // 3 and 4 are rewards and 5 is a level, AdvanceTo(3) claims all three and leaves completedLevels
  // at 5. Without a further level it ends at the number of nodes, which marks the chapter as won.
  for (; node < std::ssize(levels); ++node) {
    economy::RewardClaim reward = ClaimAt(GetCurrentChapterNumber(), node);
    // The first node is where a chapter starts, so nothing is claimed for it.
    if (node > 0) economy::RewardPayer::Instance().Claim(reward, *_visit);
    if (!levels[node].IsReward()) break;
  }
  Progress().completedLevels = node;
}

template <class C, class P>
bool ChapterModeService<C, P>::CompleteLevel() {
  const int levels = GetNumLevels(GetCurrentChapterNumber());
  // Once all nodes are done a further call advances nothing, but it still returns true if another
  // chapter follows. Saving is left to the caller.
  if (GetCurrentLevelNumber() < levels) AdvanceTo(GetCurrentLevelNumber() + 1);
  return GetCurrentLevelNumber() >= levels && CanProgressToNewChapter();
}

template <class C, class P>
void ChapterModeService<C, P>::EnterNextChapter() {
  // Must come before AdvanceTo, which takes its nodes from the current chapter. Callers check
  // CanProgressToNewChapter first, since beyond the end GetChapter would give the last chapter
  // again.
  ++Progress().completedChapters;
  AdvanceTo(0);
}

template <class C, class P>
void ChapterModeService<C, P>::CheckForNewChaptersToUnlock() {
  // The avatar stands on the last node as well while that level is still to be won.
  const bool isWon = GetCurrentLevelNumber() >= GetNumLevels(GetCurrentChapterNumber());
  // Waits until the map has caught up with the chapters completed. If a player has won the last of
  // 3 chapters, completedChapters is 2, and a fourth lets them enter, as 2 + 1 < 4.
  if (isWon && !IsChapterCompleted() && CanProgressToNewChapter()) EnterNextChapter();
}

template <class C, class P>
void ChapterModeService<C, P>::RegisterSeenLevelOnCurrentChapter(int level) {
  // The seen level only moves forward within a chapter, and a repeated report doesn't save.
  if (Progress().seenCompletedLevels >= level) return;
  Progress().seenCompletedLevels = level;
  Save();
}

template <class C, class P>
void ChapterModeService<C, P>::RegisterSeenChapter() {
  // Keeps the seen chapters from overtaking the completed ones.
  if (!IsChapterCompleted()) return;
  Progress().seenCompletedLevels = 0;
  ++Progress().seenCompletedChapters;
  Save();
}

template <class C, class P>
int ChapterModeService<C, P>::GetCurrentFreeRetries() const {
  // Before the service has warmed up this is the number as stored.
  return _freeTries ? _freeTries->GetFreeTries() : Progress().freeTries;
}

template <class C, class P>
bool ChapterModeService<C, P>::CanAffordEntry() const {
  return GetCurrentFreeRetries() > 0 ||
         economy::CurrencyManager::Instance()->CanAfford(services::CurrencyType::Coins, GetCurrentRetryCost());
}

template <class C, class P>
bool ChapterModeService<C, P>::PinEvent() {
  // Set first, because EventConfig prefers the open event to the calendar's; taken back if its
  // chapters can't be loaded.
  _openEvent = GetCurrentEventConfig();
  if (EventConfig()) return true;
  _openEvent = nullptr;
  return false;
}

template <class C, class P>
void ChapterModeService<C, P>::LeaveMap() {
  GameMode = nullptr;
  _openEvent = nullptr;
  // Ends the owner that AdvanceTo passed with its claims and at once creates the next, so that
  // later claims have one to name.
  _visit.emplace();
}

template <class C, class P>
void ChapterModeService<C, P>::OpenMap() {
  if (!_map) return;
  const auto show = [this] {
    // Looked up only when the transition calls this, and by then there may be no view system.
    auto* views = ui::UISystem::Instance();
    if (auto* map = views ? views->ShowFullScreen(_map.Get()) : nullptr)
      map->WhenInFront({this, &ChapterModeService::TellOfNewMap});
  };
  ui::FullscreenTransition::Instance()->StartFullscreenTransition(ui::FullscreenTransitionType::Clouds, {this, show});
}

template <class C, class P>
void ChapterModeService<C, P>::TellOfNewMap() {
  // Reads and clears the flag in one step, and the save below keeps the message from returning in
  // a later run.
  if (!std::exchange(Progress().hasBegunAnew, false)) return;
  Save();
  ui::ShowInformation(services::Localisation::Text("solo_new_map_title"), services::Localisation::Text("solo_new_map"),
                      "Maps/flag");
}

template <class C, class P>
tracking::RuntimeParameters ChapterModeService<C, P>::DescribeGame(const std::string& mode,
                                                                   const std::string& entryPoint) {
  tracking::RuntimeParameters game{.GameModeTier1 = mode, .StartReason = entryPoint, .HappeningTypeTier1 = mode};
  game.StartTime = DateTime::Parse(RequireEvent().startTime);
  game.EndTime = DateTime::Parse(RequireEvent().endTime);
  // The ids are worked out whenever they are asked for and so follow the progress, while both
  // times are fixed now. With 1 chapter and 4 levels completed the round is c:2:l:5.
  game.GetRoundId = {
      this, [this] { return fmt::format("c:{}:l:{}", GetDisplayedChapterNumber(), GetDisplayedLevelNumber()); }};
  game.GetHappeningTier1Id = {this, [this] { return std::to_string(GetDisplayedChapterNumber()); }};
  game.GetHappeningTier2Id = {this, [this] { return std::to_string(GetDisplayedLevelNumber()); }};
  return game;
}

template <class C, class P>
void ChapterModeService<C, P>::TrackFirstVisit() {
  tracking::TrackingApi::Trackhappening_started();
  tracking::TrackingApi::Trackhappening_tier1_started();
  tracking::VXStatsService::Instance().TrackGameStarted(tracking::TrackingParameters::GetGameType());
  tracking::VXStatsService::Instance().TrackGameTier1Started(tracking::TrackingParameters::GetGameType());
}

// The member bodies stand in this source file, so another mode needs its own line here to link.
template class ChapterModeService<SingleModeConfig, account::SingleModeProgress>;
template class ChapterModeService<BlasterModeConfig, account::BlasterModeProgress>;

}  // namespace vexmo::solo
