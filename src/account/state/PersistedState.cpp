#include "account/state/PersistedState.h"

#include <algorithm>
#include <tuple>

#include "account/seams/Attribution.h"
#include "account/state/Boosts.h"
#include "account/state/VexmoUserStateMethods.h"
#include "backend/HubModules.h"
#include "engine/core/Clock.h"
#include "engine/core/Version.h"
#include "services/time/CommonHelper.h"

namespace vexmo::account {

namespace {

const RegisterAsset<VexmoPersistedUserState> registeredPrivate("VexmoPersistedUserState");
const RegisterAsset<VexmoPersistedPublicUserState> registeredPublic("VexmoPersistedPublicUserState");
const RegisterAsset<VexmoPersistedPublicUserState2> registeredPublic2("VexmoPersistedPublicUserState2");
const RegisterAsset<VexmoPersistedStatsUserState> registeredStats("VexmoPersistedStatsUserState");

int64_t OwnUserId() {
  const auto* account = backend::FindModule<backend::IUserMethods>();
  return account ? account->GetUserId() : 0;
}

// The server's first.
template <class List>
List Both(List server, const List& local) {
  for (const auto& each : local)
    if (std::ranges::find(server, each) == server.end()) server.insert(server.end(), each);
  return server;
}
template <class List>
std::optional<List> Both(const std::optional<List>& server, const std::optional<List>& local) {
  return server && local ? Both(*server, *local) : server ? server : local;
}

// An answer stays an answer, a right one stays right, and a gift is claimed once.
void MergeAnswers(DailyQuestionProgress& merged, const DailyQuestionProgress& local,
                  const DailyQuestionProgress& server) {
  merged.claimedRewards = Both(server.claimedRewards, local.claimedRewards);
  merged.questionStates = server.questionStates ? server.questionStates : local.questionStates;
  if (!server.questionStates || !local.questionStates) return;
  constexpr int open = 0, right = 1;
  for (size_t day = 0; day < std::min(merged.questionStates->size(), local.questionStates->size()); ++day) {
    const int here = (*local.questionStates)[day];
    if (int& state = (*merged.questionStates)[day]; state == open || here == right) state = here;
  }
}

// Those of both, and of the same quiz the one that was played further.
std::vector<UnlockableQuizProgress> MergeQuizzes(std::vector<UnlockableQuizProgress> merged,
                                                 const std::vector<UnlockableQuizProgress>& local) {
  for (const UnlockableQuizProgress& quiz : local) {
    const auto known = std::ranges::find(merged, quiz.quizId, &UnlockableQuizProgress::quizId);
    if (known == merged.end())
      merged.push_back(quiz);
    else if (quiz.answers.size() > known->answers.size())
      *known = quiz;
  }
  return merged;
}

// Which parties there are is the later list's word, since they may be renamed.
void TakeMedals(std::vector<PartyProgressionData>& merged, const std::vector<PartyProgressionData>& other) {
  for (PartyProgressionData& party : merged)
    if (const auto known = std::ranges::find(other, party.Key, &PartyProgressionData::Key); known != other.end())
      for (size_t place = 0; place < std::min(party.Medals.size(), known->Medals.size()); ++place)
        party.Medals[place] = std::max(party.Medals[place], known->Medals[place]);
}

// The higher level with what it cost, and all stars. Those from the wallet are the server's count, so one is never
// counted on two devices.
Progress MergeProgress(const Progress& local, const Progress& server) {
  const auto reached = [](const Progress& each) { return std::pair(each.level, each.starsSpentOnLevelUp); };
  Progress merged = reached(local) > reached(server) ? local : server;
  merged.starsFromCurrency = std::max(local.starsFromCurrency, server.starsFromCurrency);
  merged.starsFromDevTool = std::max(local.starsFromDevTool, server.starsFromDevTool);
  const int stars = merged.starsFromCurrency +
                    std::max(local.stars - local.starsFromCurrency, server.stars - server.starsFromCurrency);
  merged.starsSinceLevelUp += stars - std::exchange(merged.stars, stars);
  merged.hasCheckedFramesUnlocked = local.hasCheckedFramesUnlocked || server.hasCheckedFramesUnlocked;
  merged.unlockedFeatures = Both(server.unlockedFeatures, local.unlockedFeatures);
  return merged;
}

// Where both are equally far, the later change stands.
template <class T, class Reached>
void TakeFurther(T& merged, const T& local, const T& server, const Reached& reached) {
  if (reached(local) != reached(server)) merged = reached(local) > reached(server) ? local : server;
}

// The last try tells the week, and a tier that either device has won in it stays won.
void TakeTiers(DailyQuizProgress& merged, const DailyQuizProgress& local, const DailyQuizProgress& server) {
  TakeFurther(merged, local, server, [](const DailyQuizProgress& quiz) { return quiz.lastFirstTry; });
  const auto won = [](const DailyQuizProgress& quiz) {
    return std::pair(DateTime::FromPacked(quiz.lastWin).Date(), quiz.tier);
  };
  for (const DailyQuizProgress* copy : {&local, &server}) {
    if (copy->lastWin == 0 || copy->ongoingInstance != merged.ongoingInstance) continue;
    if (won(*copy) > won(merged)) merged.tier = copy->tier;
    merged.lastWin = std::max(merged.lastWin, copy->lastWin);
  }
}

auto ReachedChapter(const ChapterProgress& progress) {
  return std::tuple(progress.eventId, progress.completedChapters, progress.completedLevels);
}

std::optional<vexmo::Version> ClientVersion(const VexmoUserState& document) {
  return vexmo::Version::Parse(document.userData.clientVersion);
}

// With version 1.17 the single mode began anew.
bool HasNewLevels(const VexmoUserState& document) { return ClientVersion(document) >= vexmo::Version(1, 17, 0); }

// Before there was a layout the daily quiz alone counted what are stars now.
void AdoptLayout(VexmoPublicUserState& document) {
  if (document.dataVersion >= VexmoPublicUserState::CurrentDataVersion) return;
  document.dataVersion = VexmoPublicUserState::CurrentDataVersion;
  document.Progress = std::make_shared<Progress>(*document.Progress);
  document.Progress->stars = document.Progress->starsSinceLevelUp = document.DailyQuizPublicProgress.streak;
}

}  // namespace

void PushPendingStates() {
  if (auto* states = backend::FindModule<VexmoUserStateMethods>()) states->UpdateServerIfLocalChanged();
}

std::string VexmoUserState::ToString() const {
  return fmt::format("[VexmoUserState] version:{} {} lastUpdated:{}", version, gameSettings.ToString(), lastUpdated);
}

template <class T>
void PersistedState<T>::Save(bool updateServer) {
  const std::shared_ptr<T> document = Current();
  const T stored = this->Store().template Get<T>(this->_fileName);
  OnSave(*document, updateServer);
  document->changed = NoteChanges({stored, ToJson(stored)}, {*document, ToJson(*document)},
                                  services::CommonHelper::GetCurrentServerTime().Ticks());
  document->hasPendingServerUpdate = true;
  document->lastUpdated = Clock::UtcNow().Ticks();
  ++document->version;
  this->Set(document);
  if (updateServer) PushPendingStates();
}

template <class T>
void PersistedState<T>::Restore(const std::string& kept) {
  this->Set(Merge(Document(), FromText<T>(kept, this->Name())));
}

template <class T>
T PersistedState<T>::Merge(const T& local, const T& server) {
  T merged;
  FromJson(TakeLaterChanges({local, ToJson(local)}, {server, ToJson(server)}), merged);
  merged.version = std::max(local.version, server.version);
  merged.lastUpdated = std::max(local.lastUpdated, server.lastUpdated);
  return merged;
}

template <class T>
backend::ServerAction PersistedState<T>::UpdateFromServerData(const T* serverData) {
  bool isNewToServer = true;
  if (serverData && serverData->version != 0) {
    T merged = Merge(Document(), *serverData);
    const Json members = ToJson(merged);
    isNewToServer = !HasSameMembers(members, ToJson(*serverData));
    // Older games take the higher one as a whole, and the screens ask by it whether there is news.
    if (isNewToServer || !HasSameMembers(members, ToJson(Document()))) ++merged.version;
    merged.hasPendingServerUpdate = isNewToServer;
    this->Set(std::move(merged));
  } else {
    if (!this->IsSet()) Save(false);
    OnFirstUse();
  }
  _isMergedAndValidated = true;
  return isNewToServer ? backend::ServerAction::WriteLocalState : backend::ServerAction::None;
}

VexmoUserState VexmoPersistedUserState::Merge(const VexmoUserState& local, const VexmoUserState& server) {
  VexmoUserState merged = PersistedState::Merge(local, server);
  merged.userId = OwnUserId();

  // Forgotten claims alone are no news for the server.
  account::PartyRoomsClaimed ours = local.PartyRoomsClaimed, theirs = server.PartyRoomsClaimed;
  merged.PartyRoomsClaimed = account::PartyRoomsClaimed::TryMerge(ours, theirs);
  if (merged.PartyRoomsClaimed.ClaimedRooms == theirs.ClaimedRooms) merged.PartyRoomsClaimed = server.PartyRoomsClaimed;

  merged.classicSpecialMode.DismissedQuizzes.Dismissed =
      Both(server.classicSpecialMode.DismissedQuizzes.Dismissed, local.classicSpecialMode.DismissedQuizzes.Dismissed);
  merged.unlockableQuizProgresses = MergeQuizzes(server.unlockableQuizProgresses, local.unlockableQuizProgresses);
  for (auto& [eventId, progress] : merged.dailyQuestionProgresses) {
    const auto here = local.dailyQuestionProgresses.find(eventId), there = server.dailyQuestionProgresses.find(eventId);
    if (here != local.dailyQuestionProgresses.end() && there != server.dailyQuestionProgresses.end())
      MergeAnswers(progress, here->second, there->second);
  }
  TakeTiers(merged.dailyQuizProgress, local.dailyQuizProgress, server.dailyQuizProgress);
  merged.userData.TryMerge(local.userData, server.userData);
  merged.userData.ReadMessagesIDs = Both(server.userData.ReadMessagesIDs, local.userData.ReadMessagesIDs);
  merged.userData.clientVersion =
      (ClientVersion(local) > ClientVersion(server) ? local : server).userData.clientVersion;

  if (HasNewLevels(local) == HasNewLevels(server))
    TakeFurther(merged.singleModeProgress, local.singleModeProgress, server.singleModeProgress, ReachedChapter);
  else
    merged.singleModeProgress = (HasNewLevels(local) ? local : server).singleModeProgress;
  TakeFurther(merged.blasterModeProgress, local.blasterModeProgress, server.blasterModeProgress, ReachedChapter);
  for (const auto* copy : {&local, &server})
    AddChanges(merged.blasterModeProgress.boostCount, copy->blasterModeProgress.boostCount);
  return merged;
}

// There are no statistics of a new player that would have to be migrated.
void VexmoPersistedUserState::OnFirstUse() {
  if (auto* attribution = services::Seam<Attribution>::Get()) attribution->TrackFirstLaunch();
  Document().userId = OwnUserId();
  UserDataState().lastMigrationAttempt = account::UserDataState::MigrationDone;
  Set(Data());
}

void VexmoPersistedPublicUserState::GrantStars(int stars) {
  Progress().stars += stars;
  Progress().starsSinceLevelUp += stars;
}

void VexmoPersistedPublicUserState::OnSave(VexmoPublicUserState& document, bool updateServer) {
  if (updateServer)
    std::erase_if(document.partyCategoryProgressions, [](const auto& each) { return each.NumMedals() == 0; });
}

// A new player's too, or the next merge would take the first stars away.
void VexmoPersistedPublicUserState::OnFirstUse() {
  Document().userId = OwnUserId();
  AdoptLayout(Document());
  if (auto& avatar = VexmoUserStateMethods::TemporaryCreateUserCosmeticsData())
    Document().CosmeticsPublicData.AvatarData = std::exchange(avatar, std::nullopt);
  Set(Data());
}

VexmoPublicUserState VexmoPersistedPublicUserState::Merge(const VexmoPublicUserState& local,
                                                          const VexmoPublicUserState& server) {
  VexmoPublicUserState ours = local, theirs = server;
  ours.DailyQuizPublicProgress = theirs.DailyQuizPublicProgress =
      account::DailyQuizPublicProgress::SelectGreatest(local.DailyQuizPublicProgress, server.DailyQuizPublicProgress);
  AdoptLayout(ours);
  AdoptLayout(theirs);

  VexmoPublicUserState merged = PersistedState::Merge(ours, theirs);
  merged.userId = OwnUserId();
  for (const auto* copy : {&ours, &theirs})
    TakeMedals(merged.partyCategoryProgressions, copy->partyCategoryProgressions);
  TakeFurther(merged.partyMainProgression, ours.partyMainProgression, theirs.partyMainProgression,
              [](const PartyProgressionDataMain& progress) { return progress.XP; });
  *merged.Progress = MergeProgress(*ours.Progress, *theirs.Progress);
  if (auto& features = merged.Progress->unlockedFeatures; !features) {
    features.emplace();
    if (server.version >= 2) features->push_back("chat");
  }
  return merged;
}

VexmoPublicUserState2 VexmoPersistedPublicUserState2::Merge(const VexmoPublicUserState2& local,
                                                            const VexmoPublicUserState2& server) {
  VexmoPublicUserState2 merged = PersistedState::Merge(local, server);
  *merged.Progress = MergeProgress(*local.Progress, *server.Progress);
  return merged;
}

void VexmoPersistedPublicUserState2::BackupProgress(const SharedProgress& progress) {
  Document().Progress = progress;
  Save(true);
}

void VexmoPersistedStatsUserState::BackupProgress(std::map<std::string, ClientStats> stats) {
  Stats() = std::move(stats);
  Save(true);
}

}  // namespace vexmo::account

template class vexmo::backend::PersistedData<vexmo::account::VexmoUserState>;
template class vexmo::backend::PersistedData<vexmo::account::VexmoPublicUserState>;
template class vexmo::backend::PersistedData<vexmo::account::VexmoPublicUserState2>;
template class vexmo::backend::PersistedData<vexmo::account::VexmoStatsUserState>;
template class vexmo::account::PersistedState<vexmo::account::VexmoUserState>;
template class vexmo::account::PersistedState<vexmo::account::VexmoPublicUserState>;
template class vexmo::account::PersistedState<vexmo::account::VexmoPublicUserState2>;
template class vexmo::account::PersistedState<vexmo::account::VexmoStatsUserState>;
