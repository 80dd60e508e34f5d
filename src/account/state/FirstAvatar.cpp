/*
 * Puts a look on the public document: a first one that gives way to any real choice, or one that a
 * guest chose and that waits in a file on the device. WearKeptLook can be called at any time, and
 * does nothing until the same user has an account and a merged document.
 */
#include "account/state/FirstAvatar.h"

#include "account/VexmoUserExtensions.h"
#include "engine/data/KeptRecord.h"
#include "platform/DeviceFiles.h"

namespace vexmo::account {

namespace {

struct GuestsLook {
  int64_t userId = 0;
  std::optional<services::CosmeticsAvatarPublicData> avatar;

  static constexpr auto Fields() {
    return FieldTable(Field("userId", &GuestsLook::userId), Field("avatar", &GuestsLook::avatar));
  }
};

struct KeptGuestsLook : KeptRecord<GuestsLook> {
  KeptGuestsLook() : KeptRecord(platform::DeviceFile("guests-look.json")) {}
};

}  // namespace

void BeginWithAvatar(VexmoPersistedPublicUserState& state, services::CosmeticsAvatarPublicData avatar) {
  // Real changes carry the server's ticks, which are far above 1, so they win in a merge.
  constexpr int64_t beforeAnyChoice = 1;
  const VexmoPublicUserState& before = state.Document();
  VexmoPublicUserState now = before;
  now.CosmeticsPublicData.AvatarData = std::move(avatar);
  now.changed =
      NoteChanges(RuleOf<VexmoPublicUserState>(), {before, ToJson(before)}, {now, ToJson(now)}, beforeAnyChoice, "");
  state.Set(std::move(now));
}

void KeepGuestsLook(std::optional<services::CosmeticsAvatarPublicData> look) {
  auto& record = ProcessWide<KeptGuestsLook>();
  if (!look && !record->avatar) return;
  record.Change([&](GuestsLook& kept) { kept = {VexmoUserExtensions::GetLocalUserId(), std::move(look)}; });
}

void WearKeptLook(VexmoPersistedPublicUserState& state) {
  const GuestsLook kept = *ProcessWide<KeptGuestsLook>();
  if (!kept.avatar || kept.userId != VexmoUserExtensions::GetLocalUserId()) return;
  if (VexmoUserExtensions::IsGuest() || !state.IsMergedAndValidated()) return;
  // The look is a copy, so it outlives the record that is emptied here.
  KeepGuestsLook({});
  state.CosmeticsPublicData().AvatarData = kept.avatar;
  state.Save(true);
}

}  // namespace vexmo::account
