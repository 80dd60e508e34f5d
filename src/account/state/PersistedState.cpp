/*
 * Saves the player's documents and reconciles them with the server's copies. Save notes what
 * differs from the stored copy, raises the version and marks the document as pending, while
 * UpdateFromServerData merges an arriving copy and tells the caller whether the result has to be
 * written back. Both work by the merge rule of the document's type. The private and the public
 * document adjust copies of the two sides before the common merge and set the user id after it.
 */
#include "account/state/PersistedState.h"

#include <algorithm>

#include "account/seams/Attribution.h"
#include "account/state/VexmoUserStateMethods.h"
#include "backend/HubModules.h"
#include "engine/core/Clock.h"
#include "engine/core/Encoding.h"
#include "engine/core/Version.h"
#include "engine/data/Hashes.h"
#include "platform/Device.h"
#include "services/time/CommonHelper.h"

namespace vexmo::account {

namespace {

int64_t OwnUserId() {
  const auto* account = backend::FindModule<backend::IUserMethods>();
  return account ? account->GetUserId() : 0;
}

// Not its id itself, which opens a guest's account.
std::string ThisDevice() { return ToHex(Sha1(platform::Device::Get().Id())).substr(0, 6); }

template <class T>
const MergeRule& Rule() {
  static const MergeRule rule = RuleOf<T>();
  return rule;
}

// With version 1.17 the single mode began anew.
bool HasNewLevels(const VexmoUserState& document) {
  return vexmo::Version::Parse(document.userData.clientVersion) >= vexmo::Version(1, 17, 0);
}

// What was won belongs to the week in which it was won, also where two of them share a day.
void LeaveToItsWeek(DailyQuizProgress& one, DailyQuizProgress& other) {
  if (one.ongoingInstance == other.ongoingInstance) return;
  // The later first try decides and the last win breaks a tie: (5, 3) is older than (5, 4). If
  // both are equal, `other` counts as the former one.
  const auto age = [](const DailyQuizProgress& quiz) { return std::pair(quiz.lastFirstTry, quiz.lastWin); };
  DailyQuizProgress& former = age(one) < age(other) ? one : other;
  former.lastWin = 0;
  former.tier = 0;
}

// Before there was a layout the daily quiz alone counted what are stars now.
void AdoptLayout(VexmoPublicUserState& document) {
  if (document.dataVersion >= VexmoPublicUserState::CurrentDataVersion) return;
  document.dataVersion = VexmoPublicUserState::CurrentDataVersion;
  // Copies of a document share the progress record through its pointer, so the stars are set in a
  // new record; otherwise the original, and a backup that shares it, would change too.
  document.Progress = std::make_shared<Progress>(*document.Progress);
  document.Progress->stars = document.DailyQuizPublicProgress.streak;
}

}  // namespace

void PushPendingStates() {
  if (auto* states = backend::FindModule<VexmoUserStateMethods>()) states->UpdateServerIfLocalChanged();
}

std::string VexmoUserState::ToString() const {
  return fmt::format("[VexmoUserState] version:{} {} lastUpdated:{}", version, gameSettings.ToString(), lastUpdated);
}

template <class T>
void PersistedState<T>::Save(bool updateServer, const std::string& source) {
  const std::shared_ptr<T> document = Current();
  const T stored = this->Store().template Get<T>(this->_fileName);
  // Has to run before the changes are noted, so that the notes match what is stored.
  OnSave(*document, updateServer);
  document->changed =
      NoteChanges(Rule<T>(), {stored, ToJson(stored)}, {*document, ToJson(*document)},
                  services::CommonHelper::GetCurrentServerTime().Ticks(), source.empty() ? ThisDevice() : source);
  // Also set when nothing is pushed now, so that the change is still known to be waiting later. It
  // has to come before PushPendingStates, which passes over documents without it.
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
  FromJson(MergeCopies(Rule<T>(), {local, ToJson(local)}, {server, ToJson(server)}), merged);
  merged.version = std::max(local.version, server.version);
  merged.lastUpdated = std::max(local.lastUpdated, server.lastUpdated);
  return merged;
}

template <class T>
backend::ServerAction PersistedState<T>::UpdateFromServerData(const T* serverData) {
  bool isNewToServer = true;
  if (serverData && serverData->version != 0) {
    T merged = Merge(Document(), *serverData);
    // Both comparisons go by members, not by version. With version 7 here and 9 on the server the
    // merged copy starts at 9; it stays at 9 if its members equal those of both sides, and becomes
    // 10 if they differ from either.
    const Json members = ToJson(merged);
    isNewToServer = !HasSameMembers(Rule<T>(), members, ToJson(*serverData));
    // Older games take the higher one as a whole, and the screens ask by it whether there is news.
    if (isNewToServer || !HasSameMembers(Rule<T>(), members, ToJson(Document()))) ++merged.version;
    merged.hasPendingServerUpdate = isNewToServer;
    this->Set(std::move(merged));
  } else {
    // OnFirstUse hands Data() back to Set, so a document has to be set by then.
    if (!this->IsSet()) Save(false);
    OnFirstUse();
  }
  _isMergedAndValidated = true;
  return isNewToServer ? backend::ServerAction::WriteLocalState : backend::ServerAction::None;
}

VexmoUserState VexmoPersistedUserState::Merge(const VexmoUserState& local, const VexmoUserState& server) {
  VexmoUserState ours = local, theirs = server;
  // If one side alone has the new levels, the other takes over its progress, so that old levels
  // don't get mixed in. The extra tries are put aside before that: with 2 here and 5 there, the
  // merge still sees 2 and 5.
  if (HasNewLevels(ours) != HasNewLevels(theirs)) {
    auto& former = (HasNewLevels(ours) ? theirs : ours).singleModeProgress;
    const int extraTries = former.extraTries;  // count by device
    former = (HasNewLevels(ours) ? ours : theirs).singleModeProgress;
    former.extraTries = extraTries;
  }
  LeaveToItsWeek(ours.dailyQuizProgress, theirs.dailyQuizProgress);
  VexmoUserState merged = PersistedState::Merge(ours, theirs);
  merged.userId = OwnUserId();
  return merged;
}

// There are no statistics of a new player that would have to be migrated.
void VexmoPersistedUserState::OnFirstUse() {
  if (auto* attribution = services::Seam<Attribution>::Get()) attribution->TrackFirstLaunch();
  Document().userId = OwnUserId();
  UserDataState().lastMigrationAttempt = account::UserDataState::MigrationDone;
  Set(Data());
}

void VexmoPersistedPublicUserState::OnSave(VexmoPublicUserState& document, bool updateServer) {
  // This is the live document, so references into the list don't outlive such a save. Medals of 0,
  // 0, 0 go, 0, 1, 0 stay.
  if (updateServer)
    std::erase_if(document.partyCategoryProgressions, [](const auto& each) { return each.NumMedals() == 0; });
}

// A new player's too, or the next merge would take the first stars away.
void VexmoPersistedPublicUserState::OnFirstUse() {
  Document().userId = OwnUserId();
  AdoptLayout(Document());
  // Taken out and not copied, so AwaitMerges finds no choice left and doesn't save it again.
  if (auto& avatar = VexmoUserStateMethods::TemporaryCreateUserCosmeticsData())
    Document().CosmeticsPublicData.AvatarData = std::exchange(avatar, std::nullopt);
  Set(Data());
}

VexmoPublicUserState VexmoPersistedPublicUserState::Merge(const VexmoPublicUserState& local,
                                                          const VexmoPublicUserState& server) {
  VexmoPublicUserState ours = local, theirs = server;
  AdoptLayout(ours);
  AdoptLayout(theirs);
  VexmoPublicUserState merged = PersistedState::Merge(ours, theirs);
  merged.userId = OwnUserId();
  if (auto& features = merged.Progress->unlockedFeatures; !features) {
    features.emplace();
    // A copy at version 1 gets an empty list, one at version 2 or above gets the chat.
    if (server.version >= 2) features->push_back("chat");
  }
  return merged;
}

void VexmoPersistedPublicUserState2::BackupProgress(const SharedProgress& progress) {
  // Shares the pointer until a merge replaces either document, which then has a record of its own.
  Document().Progress = progress;
  Save(true);
}

void VexmoPersistedStatsUserState::BackupProgress(std::map<std::string, ClientStats> stats) {
  Stats() = std::move(stats);
  Save(true);
}

const Register<VexmoPersistedUserState, VexmoPersistedPublicUserState, VexmoPersistedPublicUserState2,
               VexmoPersistedStatsUserState>
    registered;

}  // namespace vexmo::account

template class vexmo::backend::PersistedData<vexmo::account::VexmoUserState>;
template class vexmo::backend::PersistedData<vexmo::account::VexmoPublicUserState>;
template class vexmo::backend::PersistedData<vexmo::account::VexmoPublicUserState2>;
template class vexmo::backend::PersistedData<vexmo::account::VexmoStatsUserState>;
// The bodies of Save, Merge and UpdateFromServerData stand in this file alone, so another document
// type needs its line here too, or code elsewhere that uses them fails to link.
template class vexmo::account::PersistedState<vexmo::account::VexmoUserState>;
template class vexmo::account::PersistedState<vexmo::account::VexmoPublicUserState>;
template class vexmo::account::PersistedState<vexmo::account::VexmoPublicUserState2>;
template class vexmo::account::PersistedState<vexmo::account::VexmoStatsUserState>;
