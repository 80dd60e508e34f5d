#include "account/state/VexmoUserStateMethods.h"

#include "engine/core/ProcessWide.h"
#include "services/bus/Broadcaster.h"
#include "services/bus/Messages.h"

namespace vexmo::account {

using backend::UserStateRequestData;
using services::CosmeticsPublicData;

namespace {

const RegisterAsset<VexmoUserStateMethods> registered("VexmoUserStateMethods");

struct TemporaryAvatar {
  std::optional<services::CosmeticsAvatarPublicData> data;
};

}  // namespace

// A request that failed is in the log already.
void VexmoUserStateMethods::LogFailure(const std::exception& error) {
  if (!dynamic_cast<const connector::Error*>(&error)) backend::Utils::LogError(Tag, error.what());
}

std::optional<services::CosmeticsAvatarPublicData>& VexmoUserStateMethods::TemporaryCreateUserCosmeticsData() {
  return ProcessWide<TemporaryAvatar>().data;
}

template <class Visit>
void VexmoUserStateMethods::ForEachPushed(Visit visit) const {
  visit(PrivateClientOnlyReadWriteTypeData());
  visit(PublicClientReadWriteTypeData());
  visit(PublicClientReadWriteTypeData2());
}

bool VexmoUserStateMethods::AreMerged() const {
  bool areMerged = true;
  ForEachPushed([&](const auto& document) { areMerged = areMerged && document.IsMergedAndValidated(); });
  return areMerged;
}

void VexmoUserStateMethods::OnLogin(const backend::LoginResult& result) {
  StopRoutines();
  ForgetOtherPlayer(result.UserId);
  _loginPause.Cancel();
  ReadAtLogin();
  StartRoutine(AwaitMerges());
  if (TemporaryCreateUserCosmeticsData()) PublicClientReadWriteTypeData().Save(true);
}

// One who is banned, or whose language is closed, leaves without a logout. The versions of those documents would beat
// the next player's own, and replace them on the server.
void VexmoUserStateMethods::ForgetOtherPlayer(int64_t userId) {
  const int64_t owner = PrivateClientOnlyReadWriteTypeData().Document().userId;
  if (owner != 0 && owner != userId) OnLogout(true);
}

void VexmoUserStateMethods::ReadAtLogin() {
  RequestReadAllPlayerUserStatesBatched()
      .Catch(this,
             [this](const std::exception& error) {
               if (!AreMerged()) LogFailure(error);  // else there was only nothing to write back
             })
      .OnSettled(Action<const std::exception_ptr&>(this, [this](const std::exception_ptr&) {
        if (AreMerged()) return _loginPause.Cancel();
        _loginPause.CallLater({this, &VexmoUserStateMethods::ReadAtLogin});
        LoginReadFailed();
      }));
}

Routine VexmoUserStateMethods::AwaitMerges() {
  Until areMerged([this] { return AreMerged(); });
  co_await areMerged;
  RestoreProgress();
  UserStateUpdate();
}

// The public record falls back to the first level when something goes wrong with it.
void VexmoUserStateMethods::RestoreProgress() {
  auto& open = PublicClientReadWriteTypeData();
  auto& backup = PublicClientReadWriteTypeData2();
  if (open.Progress().level != 1 || backup.Progress().level < 2) return;
  Progress& progress = open.Progress();
  Progress& saved = backup.Progress();
  progress.level = saved.level;
  progress.starsSpentOnLevelUp = saved.starsSpentOnLevelUp;
  progress.starsFromCurrency = saved.starsFromCurrency;
  progress.starsFromDevTool = saved.starsFromDevTool;
  if (const int missing = progress.stars - saved.stars; missing > 0) {
    saved.stars += missing;
    saved.starsSinceLevelUp += missing;
    backup.Save(true);
  }
  progress.starsSinceLevelUp = saved.starsSinceLevelUp;
  open.Save(true);
}

Promise<VexmoUserStateMethods::Documents> VexmoUserStateMethods::ReadAndMerge(
    const std::vector<UserStateRequestData>& documents) {
  return RequestReadUserStatesBatched(documents).Then(
      this, [this](const Responses& responses) { return UpdateLocalData(responses); });
}

void VexmoUserStateMethods::UpdateServerIfLocalChanged() {
  std::vector<UserStateRequestData> pending;
  ForEachPushed([&](auto& document) {
    if (document.HasPendingServerUpdate())
      pending.push_back({UserMethods().GetUserId(), document.Type(), document.GetNamespace()});
  });
  if (pending.empty()) return;
  ReadAndMerge(pending)
      .Then(this,
            [this](const Documents& changed) {
              if (changed.empty()) return;
              RequestWritePlayerUserStatesBatched(changed)
                  .Then(this, [this](const Responses&) { ServerUpdateComplete(); })
                  .Catch(LogFailure);
            })
      .Catch(LogFailure);
}

void VexmoUserStateMethods::ServerUpdateComplete() {
  ForEachPushed([](auto& document) { document.SetHasPendingServerUpdate(false); });
  services::UserCosmeticsDataUpdatedMessage message;
  message.CosmeticsData = std::make_shared<CosmeticsPublicData>(PublicClientReadWriteTypeData().CosmeticsPublicData());
  services::Broadcaster::Publish(message);
  _readUserStateFinished();
  UserStateUpdate();
}

void VexmoUserStateMethods::ReadUserstate(Action<> onRead) {
  _readUserStateFinished = std::move(onRead);
  std::vector<UserStateRequestData> documents;
  ForEachPushed([&](const auto& document) {
    documents.push_back({UserMethods().GetUserId(), document.Type(), document.GetNamespace()});
  });
  ReadAndMerge(documents)
      .Then(this,
            [this](const Documents& changed) {
              _readUserStateFinished();
              if (!changed.empty()) RequestWritePlayerUserStatesBatched(changed).Catch(LogFailure);
            })
      .Catch(LogFailure);
}

void VexmoUserStateMethods::OnLogout(bool clearPersistence) {
  StopRoutines();
  _loginPause.Cancel();
  UserStateMethods::OnLogout(clearPersistence);
  ForEachPushed([](auto& document) { document.Clear(); });
}

}  // namespace vexmo::account
