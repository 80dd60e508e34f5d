/*
 * Carries the player's documents through the login, later synchronisations and the logout. At a
 * login it puts away another player's documents, merges in what was left unsent and reads from the
 * server, again after a pause until the pushed documents are merged; only then does AwaitMerges
 * settle avatar and progress and report them ready. Synchronise reads before it writes, so that
 * what goes out is already merged with the server's copy. After a write a document stops waiting
 * only if the server has stored the very text it still holds.
 */
#include "account/state/VexmoUserStateMethods.h"

#include "account/state/FirstAvatar.h"
#include "connector/Transaction.h"
#include "engine/core/ProcessWide.h"
#include "engine/data/KeptRecord.h"
#include "platform/DeviceFiles.h"
#include "services/bus/Broadcaster.h"
#include "services/bus/Messages.h"

namespace vexmo::account {

using backend::UserStateMethods;
using backend::UserStateRequestData;
using services::CosmeticsPublicData;

namespace {

using Texts = std::map<std::string, std::string>;  // of documents, by name

// What a logout leaves on the device, because the server hasn't got it.
std::string UnsentOf(int64_t userId) { return connector::IPersistence::OfPlayer(userId, "unsent-documents"); }

struct NewPlayer {
  std::optional<services::CosmeticsAvatarPublicData> avatar;

  static constexpr auto Fields() { return FieldTable(Field("avatar", &NewPlayer::avatar)); }
};

// The game may be closed between the registration and the first login.
struct KeptNewPlayer : KeptRecord<NewPlayer> {
  KeptNewPlayer() : KeptRecord(platform::DeviceFile("new-player.json")) {}
};

}  // namespace

// A request that failed is in the log already.
void VexmoUserStateMethods::LogFailure(const std::exception& error) {
  if (!dynamic_cast<const connector::Error*>(&error)) backend::Utils::LogError(Tag, error.what());
}

std::optional<services::CosmeticsAvatarPublicData>& VexmoUserStateMethods::TemporaryCreateUserCosmeticsData() {
  std::optional<services::CosmeticsAvatarPublicData>* avatar = nullptr;
  ProcessWide<KeptNewPlayer>().Change([&](NewPlayer& kept) { avatar = &kept.avatar; });
  return *avatar;  // as the caller leaves it, it is written in the next frame
}

template <class Visit>
void VexmoUserStateMethods::ForEachPushed(Visit visit) const {
  // The login waits for these three, and refreshes and pushes cover them. The statistics are left
  // out of that, but are kept and restored with the others.
  visit(PrivateClientOnlyReadWriteTypeData());
  visit(PublicClientReadWriteTypeData());
  visit(PublicClientReadWriteTypeData2());
}

template <class Visit>
void VexmoUserStateMethods::ForEachDocument(Visit visit) const {
  ForEachPushed(visit);
  visit(Of<VexmoPersistedStatsUserState>());
}

bool VexmoUserStateMethods::AreMerged() const {
  bool areMerged = true;
  ForEachPushed([&](const auto& document) { areMerged = areMerged && document.IsMergedAndValidated(); });
  return areMerged;
}

// The order matters. The other player's documents must be gone before unsent ones are restored, or
// the two players would be merged. Both steps come before the read, whose answers are merged into
// whatever is here by then.
void VexmoUserStateMethods::OnLogin(const backend::LoginResult& result) {
  StopRoutines();
  ForgetOtherPlayer(result.UserId);
  RestoreUnsent(result.UserId);
  _loginPause.Cancel();
  ReadAtLogin();
  StartRoutine(AwaitMerges());
}

// One who is banned, or whose language is closed, leaves without a logout.
void VexmoUserStateMethods::ForgetOtherPlayer(int64_t userId) {
  const int64_t owner = PrivateClientOnlyReadWriteTypeData().Document().userId;
  // An owner of 0 means that the documents belong to nobody yet, so the player who logs in takes
  // them over.
  if (owner == 0 || owner == userId) return;
  KeepUnsent();
  OnLogout(true);
}

void VexmoUserStateMethods::KeepUnsent() {
  const int64_t owner = PrivateClientOnlyReadWriteTypeData().Document().userId;
  Texts unsent;
  ForEachDocument([&unsent](auto& document) {
    // A document not merged since the login is kept even without a pending update, as it hasn't
    // been compared with the server's copy.
    if (document.IsSet() && (document.HasPendingServerUpdate() || !document.IsMergedAndValidated()))
      unsent[document.Name()] = document.GetDataString();
  });
  if (owner != 0 && !unsent.empty()) Persistence().Put(UnsentOf(owner), unsent);
}

void VexmoUserStateMethods::RestoreUnsent(int64_t userId) {
  const auto unsent = Persistence().Get<Texts>(UnsentOf(userId));
  // Lives to the end of the method, so that it spans the restored documents and the removal of the
  // kept text alike.
  const connector::Transaction together;
  ForEachDocument([&](auto& document) {
    if (const auto text = unsent.find(document.Name()); text != unsent.end()) document.Restore(text->second);
  });
  Persistence().Remove(UnsentOf(userId));
}

void VexmoUserStateMethods::ReadAtLogin() {
  RequestReadAllPlayerUserStatesBatched()
      .Catch(this,
             [this](const std::exception& error) {
               if (!AreMerged()) LogFailure(error);  // else there was only nothing to write back
             })
      .OnSettled(Action<const std::exception_ptr&>(this, [this](const std::exception_ptr&) {
        // The merges decide, not the outcome of the request: an error after the last merge is no
        // failure, and a request that went well but left a document unmerged is repeated.
        // LoginReadFailed is raised for each such attempt.
        if (AreMerged()) return _loginPause.Cancel();
        _loginPause.CallLater({this, &VexmoUserStateMethods::ReadAtLogin});
        LoginReadFailed();
      }));
}

Routine VexmoUserStateMethods::AwaitMerges() {
  Until areMerged([this] { return AreMerged(); });
  co_await areMerged;
  // A new player may have got into the game on another device first.
  auto& avatar = PublicClientReadWriteTypeData().CosmeticsPublicData().AvatarData;
  // The choice is used up either way, but goes into the document only if that has no avatar or one
  // without components.
  if (const auto chosen = std::exchange(TemporaryCreateUserCosmeticsData(), std::nullopt);
      chosen && (!avatar || avatar->Components.empty())) {
    avatar = chosen;
    PublicClientReadWriteTypeData().Save(true);
  }
  WearKeptLook(PublicClientReadWriteTypeData());
  RestoreProgress();
  UserStateUpdate();
}

// The public record falls back to the first level when something goes wrong with it.
void VexmoUserStateMethods::RestoreProgress() {
  auto& open = PublicClientReadWriteTypeData();
  auto& backup = PublicClientReadWriteTypeData2();
  // Two documents that share one record never get past this line, as its level can't be both 1 and
  // at least 2.
  if (open.Progress().level != 1 || backup.Progress().level < 2) return;
  Progress& progress = open.Progress();
  Progress& saved = backup.Progress();
  progress.level = saved.level;
  progress.starsSpentOnLevelUp = saved.starsSpentOnLevelUp;
  progress.starsFromCurrency = saved.starsFromCurrency;
  progress.starsFromDevTool = saved.starsFromDevTool;
  // Stars won since the fall aren't lost: 12 here and 40 in the backup give 40 in both, 45 here
  // and 40 there give 45.
  progress.stars = saved.stars = std::max(progress.stars, saved.stars);
  backup.Save(true);
  // With a source of its own the restoring counts once, even if two devices do it; under the
  // device's name it would count for each of them.
  open.Save(true, "restored");
}

void VexmoUserStateMethods::Synchronise(const std::vector<UserStateRequestData>& documents, Action<> onRead) {
  RequestReadUserStatesBatched(documents)
      .Then(this,
            [this, onRead](const Responses& responses) {
              // Taken before the merges, which never lower a version. A sum that goes from 10 to
              // 11 shows that a document has moved on, even if there is nothing to write.
              const int versions = SumOfVersions();
              const Documents changed = UpdateLocalData(responses);
              onRead();
              if (!changed.empty())
                RequestWritePlayerUserStatesBatched(changed)
                    .Then(this, [this](const Responses&) { Announce(); })
                    .Catch(LogFailure);
              else if (SumOfVersions() != versions)
                Announce();
            })
      .Catch(LogFailure);
}

int VexmoUserStateMethods::SumOfVersions() const {
  int sum = 0;
  ForEachPushed([&sum](auto& document) { sum += document.Version(); });
  return sum;
}

void VexmoUserStateMethods::UpdateServerIfLocalChanged() {
  std::vector<UserStateRequestData> pending;
  ForEachPushed([&](auto& document) {
    if (document.HasPendingServerUpdate())
      pending.push_back({UserMethods().GetUserId(), document.Type(), document.GetNamespace()});
  });
  if (!pending.empty()) Synchronise(pending);
}

void VexmoUserStateMethods::ReadUserstate(Action<> onRead) {
  std::vector<UserStateRequestData> documents;
  ForEachPushed([&](const auto& document) {
    documents.push_back({UserMethods().GetUserId(), document.Type(), document.GetNamespace()});
  });
  Synchronise(documents, std::move(onRead));
}

void VexmoUserStateMethods::TryRefreshData() {
  // Before that, ReadAtLogin is still at work with its own repeats.
  if (AreMerged()) ReadUserstate({});
}

// Whatever was saved meanwhile still waits, and so does what the server refused because another device was faster.
Promise<UserStateMethods::Responses> VexmoUserStateMethods::RequestWritePlayerUserStatesBatched(
    const Documents& documents) {
  return UserStateMethods::RequestWritePlayerUserStatesBatched(documents)
      .Then(this,
            [this](const Responses& stored) {
              // Compares with the text of this moment and not with the one that was sent, since a
              // save during the request raises the version.
              ForEachDocument([&](auto& document) {
                for (const auto& copy : stored)
                  if (GetPersistedData(copy.Type, copy.Namespace) == &document &&
                      copy.DataStr == document.GetDataString())
                    document.SetHasPendingServerUpdate(false);
              });
            })
      .Catch(this, [this, documents](const std::exception& error) {
        // One that the server doesn't take holds back none of the others.
        if (documents.size() < 2 || !dynamic_cast<const connector::ServerError*>(&error)) return;
        // If one of three is refused, three single requests follow and the other two can still be
        // stored. A single one isn't split again, which ends the recursion.
        for (backend::IUserStatePersistedData* document : documents)
          RequestWritePlayerUserStatesBatched({document}).OnSettled([](const std::exception_ptr&) {});
      });
}

void VexmoUserStateMethods::Announce() {
  services::UserCosmeticsDataUpdatedMessage message;
  // A copy, so that listeners who hold on to the message aren't affected by later changes to the
  // document.
  message.CosmeticsData = std::make_shared<CosmeticsPublicData>(PublicClientReadWriteTypeData().CosmeticsPublicData());
  services::Broadcaster::Publish(message);
  UserStateUpdate();
}

Promise<> VexmoUserStateMethods::OnWillLogout() {
  // Must come before the logout itself, which clears the documents.
  KeepUnsent();
  return UserStateMethods::OnWillLogout();
}

void VexmoUserStateMethods::OnLogout(bool clearPersistence) {
  // A routine or a repeated read left running would go on working for a player who is gone.
  StopRoutines();
  _loginPause.Cancel();
  UserStateMethods::OnLogout(clearPersistence);
  ForEachPushed([](auto& document) { document.Clear(); });
}

const Register<VexmoUserStateMethods> registered;

}  // namespace vexmo::account
