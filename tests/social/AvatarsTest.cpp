/*
 * Draws player avatars from templates and checks what ends up on the view: the picture or record
 * chosen for a code, the colours of the layers, the clips that play and the pixels of a capture.
 * Time comes from a manual clock that the tests advance frame by frame. Several tests draw on one
 * view many times in a row and read the result back as a short text, which shows whether anything
 * of an earlier draw is left. The last two turn to the older avatar, with its own digit code, and
 * to the header with its streak.
 */
#include <gmock/gmock.h>

#include "account/VexmoUser.h"
#include "account/state/PersistedState.h"
#include "backend/VantorConfig.h"
#include "engine/Engine.h"
#include "engine/canvas/Canvas.h"
#include "engine/core/Clock.h"
#include "engine/objects/Template.h"
#include "engine/screen/Screen.h"
#include "social/avatar/HeaderAvatar.h"
#include "social/avatar/legacy/LegacyUserAvatar.h"
#include "social/avatar/rig/AvatarRigged.h"
#include "tests/support/PictureServer.h"
#include "tests/support/Until.h"

namespace vexmo::social {
namespace {

using testing::EndsWith;
using testing::StartsWith;

// The constructor puts the manual clock in place before a test makes its first view, so animations
// run in the time that the test passes.
class Avatars : public testing::Test {
 protected:
  Avatars() { Clock::Use(&_clock); }

  // Advances in steps of 0.02 s with a frame after each, so that animations see small steps
  // instead of one jump. Pass(0.2) takes ten frames, or eleven if rounding leaves a tiny remainder
  // above zero.
  void Pass(double seconds) {
    for (; seconds > 0; seconds -= 0.02) {
      _clock.Advance(0.02);
      RunFrame();
    }
  }
  // The frame after Instantiate lets the view start. Draws made before that frame are held back,
  // as a test below shows, while later ones can be read at once.
  UserAvatar& Started() {
    auto& avatar = Instantiate(*Templates::Named("UserAvatar").GetComponent<UserAvatar>());
    RunFrame();
    return avatar;
  }
  // Begins with the starter avatar, so a test names just the entries it cares about. Add keeps one
  // entry for a type, so an entry given here takes the place of the starter's.
  static CosmeticsAvatarPublicData Wearing(std::initializer_list<CosmeticComponentPublicData> entries) {
    auto avatar = AvatarSource::Instance().CreateStarterAvatarData();
    for (const auto& entry : entries) Add(avatar, entry);
    return avatar;
  }
  // "item colour", or the name of the picture that stands in place of the rig.
  static std::string Shown(const UserAvatar& avatar, const std::string& type) {
    // While Legacy is active its sprite name is the answer whatever the type, so tests that expect
    // a picture may pass an empty type.
    if (const GameObject* legacy = avatar.Object().Find("Legacy"); legacy->IsActive())
      return legacy->GetComponent<Image>()->Sprite()->Name();
    const auto record = avatar.GetCurrentAvatarData();
    const auto* entry = FindWithType(record, type);
    // A type without an entry gives an empty text, while an entry with an empty colour keeps the
    // space, as in "Frame_Gold ". Both ids have to be set, since both are dereferenced.
    return entry ? *entry->iID + " " + *entry->cID : "";
  }
  // The name must exist under Head in the template, because the object found is dereferenced to
  // give a reference.
  static GameObject& Slot(const UserAvatar& avatar, const std::string& name) {
    return *avatar.Object().Find("Rig/Layers/Figure/Head/" + name);
  }
  static std::string Mouth(const UserAvatar& avatar) {
    return Slot(avatar, "Mouth").GetComponent<Image>()->Sprite()->Name();
  }

  ManualClock _clock;
};

TEST_F(Avatars, EachFormOfCodeDrawsOnAReusedView) {
  UserAvatar& avatar = Started();
  // The order matters, as each case must also clear what the one before it drew. Ten characters
  // can hold a pair that is no number: 01xx000000 still gives a face and a skin. 9900000000 leaves
  // no face entry, so the heart of the case before must be gone. Nine digits, or SantaBot in small
  // letters, match no form and give the blueberry face.
  const std::pair<const char*, const char*> cases[] = {
      {"0000000000", "Face_Round Skin_Peach"},       {"sv_SE", "Flags/Swedish"},
      {"0000000000", "Face_Round Skin_Peach"},       {"SantaBot", "Avatars/santa-bot"},
      {"santabot", "Face_Blueberry Skin_Blueberry"}, {"SantaBot", "Avatars/santa-bot"},
      {"01xx000000", "Face_Heart Skin_Bronze"},      {"9900000000", ""},
      {"000000000", "Face_Blueberry Skin_Blueberry"}};
  for (const auto& [code, face] : cases) {
    avatar.SetAvatar(CosmeticsAvatarPublicData(), code);
    EXPECT_EQ(Shown(avatar, "Face"), face) << code;
  }
}

TEST_F(Avatars, AReusedViewKeepsNothingOfThePlayerBefore) {
  UserAvatar& avatar = Started();
  // A filled record goes before the code: this draw gets both and shows the oval face. The next
  // gets no record and falls back to the round face of the code.
  avatar.SetAvatar(Wearing({{"Face", "Face_Oval", "Skin_Cocoa"}}), "0000000000");
  EXPECT_EQ(Shown(avatar, "Face"), "Face_Oval Skin_Cocoa");
  avatar.SetAvatar(std::nullopt, "0000000000");
  EXPECT_EQ(Shown(avatar, "Face"), "Face_Round Skin_Peach");

  auto guest = AvatarSource::Instance().CreateDefaultAvatarData();
  Add(guest, CosmeticComponentPublicData{"Hat", "Hat_Crown"});  // won with a level
  Add(guest, CosmeticComponentPublicData{"Frame", "Frame_Gold"});
  avatar.SetAvatar(guest, std::nullopt);
  EXPECT_EQ(Shown(avatar, "Hair"), "Hair_None Hair_Black");
  EXPECT_THAT(Shown(avatar, "Hat"), StartsWith("Hat_Crown"));
  EXPECT_EQ(Shown(avatar, "Frame"), "Frame_Gold ");
  // Empty data must take the frame away twice over: the record then says Frame_None, and the
  // object under Rig/Frame has to be gone too.
  avatar.SetAvatar(account::CosmeticsData());
  EXPECT_EQ(Shown(avatar, "Frame"), "Frame_None ");
  EXPECT_EQ(avatar.Object().Find("Rig/Frame")->ChildCount(), 0u);
}

TEST_F(Avatars, OnlyTheLastDrawBeforeTheStartIsCarriedOut) {
  auto& avatar =
      Instantiate(*Templates::Read(ParseJson(R"({"use": "UserAvatar", "UserAvatar": {"disableFrame": true}})"), "Bare")
                       ->GetComponent<UserAvatar>());
  // No frame has run yet, so both draws reach a view that has not started. The base data can be
  // read at once, but the face is missing until the frame. Skin_Sand then comes from the starter
  // avatar of the second call, the flag of the first is dropped, and disableFrame leaves out
  // Frame_Gold.
  avatar.SetAvatar(std::nullopt, "sv_SE");
  avatar.SetAvatar(Wearing({{"Frame", "Frame_Gold"}}), std::nullopt);
  EXPECT_EQ(Shown(avatar, "Face"), "");
  EXPECT_TRUE(FindWithType(avatar.GetCurrentBaseAvatarData(), "Hair"));
  RunFrame();
  EXPECT_EQ(Shown(avatar, "Face"), "Face_Round Skin_Sand");
  EXPECT_EQ(Shown(avatar, "Frame"), "");
}

TEST_F(Avatars, TheBeardTakesTheHairsColourWhicheverComesFirst) {
  UserAvatar& avatar = Started();
  // The beard's own colour is ignored: pink is asked for, and the brown of the starter's hair is
  // shown. Changing the hair later recolours the beard with it.
  avatar.SetAvatar(Wearing({{"Beard", "Beard_Full", "Hair_Pink"}}), std::nullopt);
  EXPECT_EQ(Shown(avatar, "Beard"), "Beard_Full Hair_Brown");
  avatar.SetAvatarComponent({"Hair", "Hair_Short", "Hair_Ginger"});
  EXPECT_EQ(Shown(avatar, "Beard"), "Beard_Full Hair_Ginger");
  EXPECT_EQ(Slot(avatar, "Beard").GetComponent<Image>()->Material(),
            Slot(avatar, "Hair").GetComponent<Image>()->Material());
  EXPECT_FALSE(Slot(avatar, "Eyes").GetComponent<Image>()->Material());
}

TEST_F(Avatars, OfTwoQuickReactionsTheLastPlaysAndTheFaceComesToRest) {
  UserAvatar& avatar = Started();
  avatar.CreateStarterAvatar();
  const Canvas& layers = *avatar.Object().Find("Rig/Layers")->GetComponent<Canvas>();
  // Win starts at 0 s and Lose at 0.2 s. At 0.4 s the mouth is the smile, at 0.6 s it is sad, so
  // Lose has taken over, and at 3.1 s the smile of the resting face is back.
  avatar.PlayAnimation(AvatarAnimationType::Win);
  Pass(0.2);
  avatar.PlayAnimation(AvatarAnimationType::Lose);
  Pass(0.2);
  EXPECT_EQ(Mouth(avatar), "Avatars/Mouth/smile");
  Pass(0.2);
  EXPECT_EQ(Mouth(avatar), "Avatars/Mouth/sad");
  EXPECT_TRUE(layers.IsVisible);
  Pass(2.5);
  EXPECT_EQ(Mouth(avatar), "Avatars/Mouth/smile");
  // The layers are visible while the face moves. At rest their canvas is off and a still stands in
  // for them.
  EXPECT_FALSE(layers.IsVisible);
}

TEST_F(Avatars, ItemsMoveWhenPutOnAndAgainAfterAReaction) {
  UserAvatar& avatar = Started();
  const ClipPlayer& player = *avatar.Object().Find("Rig")->GetComponent<ClipPlayer>();
  // Adds two booleans, so the value is the number of these two clips that run, from 0 to 2.
  const auto playing = [&] { return player.IsPlaying("AvatarEyesPulse") + player.IsPlaying("AvatarHatHop"); };
  avatar.SetAvatar(Wearing({{"Eyes", "Eyes_Hearts"}, {"Hat", "Hat_Crown"}}), std::nullopt);
  EXPECT_EQ(playing(), 2);
  // The reaction interrupts the clips of the items: 1.1 s after its start neither runs, at 1.4 s
  // both run again.
  avatar.PlayAnimation(AvatarAnimationType::Wink);
  Pass(1.1);
  EXPECT_EQ(playing(), 0);
  Pass(0.3);
  EXPECT_EQ(playing(), 2);
  // Eyes_Dots replaces the hearts, so the next reaction must bring back the hop of the hat but not
  // the pulse.
  avatar.SetAvatarComponent({"Eyes", "Eyes_Dots"});
  avatar.PlayAnimation(AvatarAnimationType::Wink);
  Pass(1.4);
  EXPECT_TRUE(player.IsPlaying("AvatarHatHop"));
  EXPECT_FALSE(player.IsPlaying("AvatarEyesPulse"));
}

TEST_F(Avatars, TheStillLooksLikeTheLayersItStandsFor) {
  Screen::Open({"", 1080, 1920, true});
  UserAvatar& avatar = Started();
  avatar.SetMappedAvatar("0202020201");
  RunFrame();
  // Has to be captured before the canvas is made visible, or both bitmaps would show the layers.
  const Bitmap still = Screen::CaptureTree(avatar.Object());
  avatar.Object().Find("Rig/Layers")->GetComponent<Canvas>()->IsVisible = true;
  const Bitmap layers = Screen::CaptureTree(avatar.Object());
  ASSERT_EQ(still.pixels.size(), layers.pixels.size());
  size_t different = 0;
  // Compares the lowest byte of each pixel, as int so that the difference can be negative before
  // abs takes it. A gap above 24 counts as different, and fewer than a fiftieth may be: of 10000
  // pixels, at most 199.
  for (size_t i = 0; i < still.pixels.size(); ++i)
    different += std::abs(int(still.pixels[i] & 255) - int(layers.pixels[i] & 255)) > 24;
  EXPECT_LT(different, still.pixels.size() / 50);
}

TEST_F(Avatars, APictureComesFromTheGameServerAlone) {
  support::PictureServer game, stranger;
  backend::VantorConfig::Instance().UseServer(game.Url("/api/"));
  UserAvatar& avatar = Started();
  // An address on another server is treated like an unknown code. The picture of the game server
  // loads although /face/1.png lies outside /api/, so the path of the configured address does not
  // limit it.
  avatar.SetAvatar(std::nullopt, stranger.Url("/face/1.png"));
  EXPECT_EQ(Shown(avatar, "Face"), "Face_Blueberry Skin_Blueberry");
  avatar.SetAvatar(std::nullopt, game.Url("/face/1.png"));
  EXPECT_TRUE(support::RunUntil(
      _clock, [&] { return Shown(avatar, "") == game.Url("/face/1.png"); }, RunFrame));
  // Counted after frames have run for the other picture, so that a request sent late would be seen
  // too.
  EXPECT_EQ(stranger.Requests(), 0);
}

TEST_F(Avatars, ALatePictureStaysOffTheNextPlayerAndAMissingOneLeavesTheFlag) {
  support::PictureServer pictures;
  backend::VantorConfig::Instance().UseServer(pictures.Url("/api/"));
  UserAvatar &reused = Started(), &failing = Started(), &waiting = Started();
  failing.SetAvatar(std::nullopt, pictures.Url("/missing.png"));
  const std::string flag = Shown(failing, "");
  // Both views ask for the same picture, but reused gets another avatar before the answer. Once
  // waiting has changed, the picture has arrived, and reused must still show its own.
  for (UserAvatar* each : {&reused, &waiting}) each->SetAvatar(std::nullopt, pictures.Url("/face/1.png"));
  reused.SetAvatar(std::nullopt, "SantaBot");
  ASSERT_TRUE(support::RunUntil(
      _clock, [&] { return Shown(waiting, "") != flag; }, RunFrame));
  EXPECT_EQ(Shown(reused, ""), "Avatars/santa-bot");
  EXPECT_EQ(Shown(failing, ""), flag);
}

TEST_F(Avatars, TheOldLookKeepsItsCodeInStepWithItsLayers) {
  auto& old = Instantiate(*Templates::Named("LegacyAvatar").GetComponent<LegacyUserAvatar>());
  const Image& eyes = *old.Object().Find("Eyes")->GetComponent<Image>();
  // The code is read in pairs, the second being the eyes, and 99 switches them off. Setting the
  // eyes to 1 writes the code anew from the values read, so +1 has become 01 and a space with a 2
  // has become 02.
  old.SetLegacyAvatar("0099+1 200");
  EXPECT_FALSE(eyes.IsEnabled());
  old.SetAvatarType(1, LegacyEyes, true);
  EXPECT_EQ(old.AvatarCode(), "0001010200");
  EXPECT_THAT(eyes.Sprite()->Name(), EndsWith("lashes"));
  // One pair that is no number voids the whole code here, unlike in UserAvatar, where 01xx000000
  // still draws.
  old.SetLegacyAvatar("00010102xx");
  EXPECT_TRUE(old.HasNoAvatar());
  EXPECT_EQ(old.GetAvatarItemIndexFromType(LegacyFace), -1);
}

TEST_F(Avatars, AHeaderHidesTheStreakDuringQuestionsAndWhileTheOpponentIsUnknown) {
  auto& header = Instantiate(*Templates::Named("HeaderAvatar").GetComponent<HeaderAvatar>());
  // The saved state is a JSON text inside the JSON of the user, hence the escaped quotes. Its four
  // stars are the number that the streak shows.
  const auto user = FromText<account::VexmoUser>(
      R"({"username": "Ada", "publicUserState": {"readWriteState": "{\"dataVersion\": 1, \"Progress\": {\"stars\": 4}}"}})");
  const GameObject& streak = *header.Object().Find("Streak");
  header.SetUser(&user);
  EXPECT_EQ(streak.Find("Count")->GetComponent<Text>()->Content, "4");
  // A question hides the streak at once, while the way home is given 0.3 s before the streak is
  // expected again. With an unknown opponent, changing the state does not bring it back.
  header.SetState(HeaderAvatarState::Question);
  EXPECT_FALSE(streak.IsActive());
  header.SetState(HeaderAvatarState::Home);
  Pass(0.3);
  EXPECT_TRUE(streak.IsActive());
  EXPECT_FALSE(header.Object().Find("NameBelow")->IsActive());
  header.SetUnknown();
  header.SetState(HeaderAvatarState::Stats);
  EXPECT_FALSE(streak.IsActive());
}

}  // namespace
}  // namespace vexmo::social
