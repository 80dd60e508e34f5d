#include "account/state/FirstAvatar.h"

namespace vexmo::account {

void BeginWithAvatar(VexmoPersistedPublicUserState& state, services::CosmeticsAvatarPublicData avatar) {
  constexpr int64_t beforeAnyChoice = 1;
  const VexmoPublicUserState& before = state.Document();
  VexmoPublicUserState now = before;
  now.CosmeticsPublicData.AvatarData = std::move(avatar);
  now.changed =
      NoteChanges(RuleOf<VexmoPublicUserState>(), {before, ToJson(before)}, {now, ToJson(now)}, beforeAnyChoice, "");
  state.Set(std::move(now));
}

}  // namespace vexmo::account
