/*
 * Checks the catalogue behind avatars and themes: how a record is stored and compared, what stands
 * in for an unknown id, what a random avatar may wear, and when an item or a theme is locked or
 * held back. No game has to run for it. The tests work on shared sources and on one shared player
 * state, which they set themselves where the result depends on it.
 */
#include <gmock/gmock.h>

#include "account/state/PersistedState.h"
#include "engine/core/Random.h"
#include "engine/objects/Template.h"
#include "social/avatar/CosmeticLock.h"
#include "social/avatar/catalogue/AvatarSource.h"
#include "social/avatar/rig/AvatarRigged.h"
#include "social/themes/ThemeSource.h"

namespace vexmo::social {
namespace {

// Writes into the shared state, which no test here puts back, so a test that depends on the level
// sets it first.
void SetPartyLevel(int level) {
  Assets::Named<account::VexmoPersistedPublicUserState>("PublicState").GetPartyMainProgression().Level = level;
}

TEST(Cosmetics, AStoredAvatarHoldsOneEntryATypeInItsFixedForm) {
  const AvatarSource& source = AvatarSource::Instance();
  CosmeticsAvatarPublicData avatar;
  // The id is found whatever its case, and the entry gets the spelling of the catalogue.
  Add(avatar, *source.GetComponentFromId("frame_GOLD"));
  EXPECT_EQ(ToText(avatar), R"({"Components":[{"tID":"Frame","iID":"Frame_Gold","cID":""}]})");
  const CosmeticsAvatarPublicData first = avatar;
  // Adding the frame again leaves one entry, but its colour turns from "" into null. IsEqual tells
  // these two apart, although neither names a colour.
  Add(avatar, *source.GetComponentFromId("Frame_Gold"));
  EXPECT_EQ(ToText(avatar), R"({"Components":[{"tID":"Frame","iID":"Frame_Gold","cID":null}]})");
  EXPECT_FALSE(IsEqual(avatar, first));

  auto reversed = source.CreateStarterAvatarData();
  // The order of the entries must not count when avatars are compared.
  std::ranges::reverse(reversed.Components);
  EXPECT_TRUE(IsEqual(reversed, source.CreateStarterAvatarData()));
}

TEST(Cosmetics, WhatTheCatalogueLacksFallsBack) {
  // An unknown colour falls back to brown and keeps the bob. An unknown item loses its colour too:
  // hair_bob differs just in case, yet it gives Hair_Short in brown and not in pink. A type that
  // the catalogue lacks gives no model at all.
  const std::pair<CosmeticComponentPublicData, const char*> cases[] = {
      {{"Hair", "Hair_Bob", "Hair_Pink"}, "Hair_Bob Hair_Pink"},
      {{"Hair", "Hair_Bob", "Hair_Plaid"}, "Hair_Bob Hair_Brown"},
      {{"Hair", "hair_bob", "Hair_Pink"}, "Hair_Short Hair_Brown"},
      {{"Wings", "Hair_Bob"}, ""},
      {{}, ""}};
  for (const auto& [entry, expected] : cases) {
    const auto model = AvatarSource::Instance().GetAvatarComponent(entry);
    EXPECT_EQ(model ? model->Component->Name() + " " + model->Color->Name() : "", expected);
  }
}

TEST(Cosmetics, EveryItemFillsTheSlotsOfItsTypeWithArtThatExists) {
  std::string complaints;
  // Collects whatever is logged while the items are put on one after the other; a single line is
  // enough to fail the test.
  Log::SetHandler([&](LogLevel, std::string_view line) { complaints += line; });
  auto& rig = Instantiate(*Templates::Named("AvatarRig").GetComponent<AvatarRigged>());
  for (const auto& type : rig.Source().AvatarComponentTypes())
    for (AvatarComponent* item : type->Components()) {
      rig.SetPart(item, nullptr);
      EXPECT_EQ(FindWithType(rig.GetAvatar(), type->Name())->iID, item->Name());
    }
  // The handler holds a reference to complaints, so it has to be removed before that string goes
  // out of scope.
  Log::SetHandler(nullptr);
  EXPECT_EQ(complaints, "");
}

TEST(Cosmetics, ARandomAvatarWearsNothingLockedHiddenOrBoundToAPartyLevel) {
  // The seed makes the 200 avatars the same in each run. The high level takes care that items
  // bound to a party level are not left out merely because the level is too low.
  Random::Seed(1);
  SetPartyLevel(99);
  for (int i = 0; i < 200; ++i)
    for (const auto& model : AvatarSource::Instance().CreateRandomAvatar())
      ASSERT_TRUE(model.Component->ShowInEditor() && model.Component->Requirements().empty())
          << model.Component->Name();
}

TEST(Cosmetics, TheLockTellsWhetherRequirementsAreMet) {
  const auto lockTemplate = Templates::Read(ParseJson(R"({"Image": {},
    "CosmeticLock": {"image": ".", "locked": "Icons/lock", "unlocked": "Icons/check"}})"),
                                            "Lock");
  auto& lock = Instantiate(*lockTemplate->GetComponent<CosmeticLock>());
  SetPartyLevel(9);
  Assets::Named<account::VexmoPersistedPublicUserState>("PublicState").Progress().unlockedFeatures = {{"Hat_Crown"}};
  const auto level = [](const char* value) { return Requirement{Condition::ArenaLevel, {{"ArenaLevel", value}}}; };
  const auto feature = [](const char* name) { return Requirement{Condition::UnlockManager, {{"productName", name}}}; };
  // An empty text means that the badge is hidden. Level 9 meets a requirement of 9, but 9 and 10
  // together stay locked, since both must be met. An empty level counts as not met. An unlocked
  // feature hides the badge, whereas a reached level shows the check.
  const std::pair<std::vector<Requirement>, const char*> cases[] = {{{}, ""},
                                                                    {{Requirement()}, "Icons/check"},
                                                                    {{level("9")}, "Icons/check"},
                                                                    {{level("9"), level("10")}, "Icons/lock"},
                                                                    {{level("")}, "Icons/lock"},
                                                                    {{feature("Hat_Crown")}, ""},
                                                                    {{feature("Hat_Wizard")}, "Icons/lock"}};
  for (const auto& [requirements, badge] : cases) {
    lock.UpdateLock(requirements);
    EXPECT_EQ(lock.Object().IsActive() ? lock.GetComponent<Image>()->Sprite()->Name() : "", badge)
        << ToText(requirements);
  }
}

TEST(Cosmetics, AnOpponentNeverGetsTheLocalPlayersDefaultTheme) {
  const ThemeSource& themes = ThemeSource::Instance();
  EXPECT_EQ(themes.GetThemeWithId("Classic", true).Id(), "Classic");
  // Classic is the local player's default, so an opponent who has it is shown with Rival, as is
  // one whose theme is unknown. Night is a theme of its own and stays for the opponent.
  EXPECT_EQ(themes.GetThemeWithId("Classic", false).Id(), "Rival");
  EXPECT_EQ(themes.GetThemeWithId("Plaid", false).Id(), "Rival");
  EXPECT_EQ(themes.GetThemeWithId(std::nullopt, true).RequiredArenaLevel(), -1);
  EXPECT_EQ(themes.GetThemeWithId("Night", false).RequiredArenaLevel(), 7);
}

TEST(Cosmetics, AThemeOfALaterDateIsNotOfferedYet) {
  // The far date keeps Later out of the list unless GetThemesAll is called with true. By its id it
  // is found all the same, so a record that names it still resolves.
  Assets::Make<ThemeData>("Later", ParseJson(R"({"id": "Later", "availableFrom": "2999-01-01T00:00:00Z"})"));
  const auto& themes = Assets::Make<ThemeSource>("Few", ParseJson(R"({"themes": ["Theme_Ocean", "Later"],
    "localPlayerDefault": "Theme_Classic", "opponentsDefault": "Theme_Rival"})"));
  EXPECT_EQ(themes.GetThemesAll(false).size(), 1u);
  EXPECT_EQ(themes.GetThemesAll(true).size(), 2u);
  EXPECT_EQ(themes.GetThemeWithId("Later", true).Id(), "Later");
}

}  // namespace
}  // namespace vexmo::social
