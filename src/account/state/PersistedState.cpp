#include "account/state/PersistedState.h"

#include <algorithm>

#include "account/seams/Attribution.h"
#include "account/state/VexmoUserStateMethods.h"
#include "backend/HubModules.h"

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

bool IsSameClaims(const std::vector<ClaimedRoom>& merged, const std::vector<ClaimedRoom>& server) {
  return merged.size() == server.size() && std::all_of(merged.begin(), merged.end(), [&](const ClaimedRoom& room) {
           return std::find(server.begin(), server.end(), room) != server.end();
         });
}

// Before there was a layout the daily quiz alone counted what are stars now. True when something had to change.
bool AdoptLayout(VexmoPublicUserState& document) {
  if (document.dataVersion >= VexmoPublicUserState::CurrentDataVersion) return false;
  document.dataVersion = VexmoPublicUserState::CurrentDataVersion;
  document.Progress->stars = document.Progress->starsSinceLevelUp = document.DailyQuizPublicProgress.streak;
  return true;
}

}  // namespace

void PushPendingStates() {
  if (auto* states = backend::FindModule<VexmoUserStateMethods>()) states->UpdateServerIfLocalChanged();
}

std::string VexmoUserState::ToString() const {
  return fmt::format("[VexmoUserState] version:{} {} lastUpdated:{}", version, gameSettings.ToString(), lastUpdated);
}

// What was collected on both sides is kept, whoever wins.
VexmoPersistedUserState::Merged VexmoPersistedUserState::Merge(VexmoUserState local, VexmoUserState server) {
  const bool isServerNewer = server.version >= local.version;
  const auto claims = account::PartyRoomsClaimed::TryMerge(local.PartyRoomsClaimed, server.PartyRoomsClaimed);
  Merged merged{isServerNewer ? server : local, !isServerNewer};
  VexmoUserState& document = merged.document;
  document.userId = OwnUserId();
  document.PartyRoomsClaimed = claims;
  document.userData.TryMerge(local.userData, server.userData);
  if (isServerNewer) {
    merged.isNewToServer = document.userData.NumConvertedReferrals != server.userData.NumConvertedReferrals ||
                           !IsSameClaims(claims.ClaimedRooms, server.PartyRoomsClaimed.ClaimedRooms);
    if (server.dailyQuestionProgresses.empty() && !local.dailyQuestionProgresses.empty()) {
      document.dailyQuestionProgresses = local.dailyQuestionProgresses;
      merged.isNewToServer = true;
    }
  }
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
  if (auto& avatar = VexmoUserStateMethods::TemporaryCreateUserCosmeticsData())
    document.CosmeticsPublicData.AvatarData = std::exchange(avatar, std::nullopt);
  if (updateServer)
    std::erase_if(document.partyCategoryProgressions, [](const auto& each) { return each.NumMedals() == 0; });
}

// A new player's too, or the next merge would take the first stars away.
void VexmoPersistedPublicUserState::OnFirstUse() {
  Document().userId = OwnUserId();
  AdoptLayout(Document());
  Set(Data());
}

VexmoPersistedPublicUserState::Merged VexmoPersistedPublicUserState::Merge(VexmoPublicUserState local,
                                                                           VexmoPublicUserState server) {
  const auto& quiz =
      account::DailyQuizPublicProgress::SelectGreatest(local.DailyQuizPublicProgress, server.DailyQuizPublicProgress);
  Merged merged = PersistedState::Merge(local, server);
  if (&quiz == &local.DailyQuizPublicProgress) merged.isNewToServer = true;
  VexmoPublicUserState& document = merged.document;
  document.userId = OwnUserId();
  document.DailyQuizPublicProgress = quiz;

  account::Progress& progress = *document.Progress;
  if (!progress.unlockedFeatures) {
    progress.unlockedFeatures.emplace();
    if (server.version >= 2) progress.unlockedFeatures->push_back("chat");
  }
  if (AdoptLayout(document)) merged.isNewToServer = true;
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
