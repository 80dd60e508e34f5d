/*
 * Plays through levels, their rewards and the features they unlock. Stars are granted or
 * converted, redeeming a level spends them, and UnlockManager then answers what is open to the
 * player. ProgressionTest replaces the server's settings with a small ladder of three levels,
 * whose numbers the expectations are worked out from. Restarts and popups left uncollected check
 * that neither rewards nor unlocks depend on the player staying to the end.
 */
#include "economy/levels/ProgressionManager.h"
#include "economy/levels/UnlockFeaturePopup.h"
#include "economy/levels/UnlockManager.h"
#include "economy/levels/UnlockableFeatureLock.h"
#include "platform/ScreenReader.h"
#include "social/avatar/AvatarRecord.h"
#include "social/avatar/UserAvatar.h"
#include "tests/economy/EconomyGame.h"

namespace vexmo::economy {
namespace {

using backend::CurrencyId;

class ProgressionTest : public EconomyGame {
 protected:
  ProgressionTest() {
    Configure(ProgressionConfig::key, R"({"enabled": true, "maxLevel": 3,
      "features": [{"name": "chat", "type": "feature", "unlocksAtLevel": 2},
                   {"name": "Frame_Gold", "type": "product", "unlocksAtLevel": 3},
                   {"name": "nordic", "type": "quiz", "unlocksAtLevel": 2, "locale": "sv_SE"},
                   {"name": "films", "type": "quiz", "unlocksAtLevel": 2, "locale": "EN_gb"}],
      "levels": [{"level": 2, "deltaXP": 3, "rewards": [{"Type": 2, "Amount": 20}, {"Type": 1, "Amount": 1}]},
                 {"level": 3, "deltaXP": 4, "rewards": [{"Type": 2, "Amount": 40}]}],
      "conversionRewards": [{"Type": 2, "Amount": 50}, {"Type": 1, "Amount": 9}, {"Type": 7, "Amount": 9}]})");
  }

  static ProgressionManager& Levels() { return ProgressionManager::Instance(); }
};

// Ten stars pay for level 2 (3) and level 3 (4) and leave 3. With no further level, another
// RedeemLevel must not touch them.
TEST_F(ProgressionTest, CatchingUpTakesEveryLevelAndPaysCappedRewardsEvenUncollected) {
  // Both quizzes unlock at level 2, but nordic belongs to sv_SE and is passed over.
  EXPECT_EQ(UnlockManager::GetUpcomingQuiz()->name, "films");
  Levels().GrantStars(10);
  ASSERT_TRUE(Levels().IsFirstTimeConversion());
  Levels().DoSilentClaim();
  EXPECT_EQ(Levels().Level(), 3);
  EXPECT_EQ(Levels().GetStarsAvailable(), 3);
  EXPECT_EQ(Levels().GetStarsRequiredForNextLevel(), ProgressionManager::NoNextLevel);
  Levels().RedeemLevel();
  EXPECT_EQ(Levels().GetStarsAvailable(), 3);

  _game.Do("wait for \"Level 3 reward\"\nwait 1\npress back\nwait 2");
  // The two levels give 20 + 40 = 60 coins, capped by conversionRewards at 50, so 200 becomes 250.
  // Their single ticket is under its cap of 9 and makes 11. Type 7 has a cap but no level gives
  // it, so the cap alone pays nothing.
  EXPECT_THAT((std::vector{Coins(), Tickets(), OnServer(CurrencyId::Star)}), testing::ElementsAre(250, 11, 0));

  Levels().TryShowUnlockedFeaturePopup(true);
  _game.Do("tap \"OK\"");
  const auto avatar =
      Assets::Named<account::VexmoPersistedPublicUserState>("PublicState").CosmeticsPublicData().AvatarData;
  EXPECT_THAT(ToText(*social::FindWithType(avatar.value(), "Frame")), testing::HasSubstr("Frame_Gold"));

  // Putting on the frame must leave the avatar's other parts in place.
  EXPECT_TRUE(social::FindWithType(*avatar, "Face"));

  ASSERT_THAT(UnlockManager::GetUnlockedQuizzes(), testing::SizeIs(1));
  EXPECT_EQ(UnlockManager::GetUnlockedQuizzes()[0].quizId, "films");
  _game.Do("skip 49 hours");
  EXPECT_THAT(UnlockManager::GetUnlockedQuizzes(), testing::IsEmpty());
}

// Uses the plain fixture, since it checks the game's default settings; the small ladder above
// would fail here with 60 - 50 = 10 coins unpaid. For each type the levels' sum less the cap must
// not be positive. A type without a cap keeps its whole sum and fails, and one that has a cap
// alone goes negative and passes.
TEST_F(EconomyGame, CatchingUpPaysNoLessThanLevelByLevel) {
  const auto config = backend::ClientProperty<ProgressionConfig>(ProgressionConfig::key);
  std::map<PartyRewardItemType, int> unpaid;
  for (const LevelConfig& level : config.levels)
    for (const LevelReward& reward : level.rewards) unpaid[reward.Type] += reward.Amount;
  for (const LevelReward& most : config.conversionRewards) unpaid[most.Type] -= most.Amount;
  for (const auto& [type, amount] : unpaid) EXPECT_LE(amount, 0) << int(type);
}

TEST_F(ProgressionTest, StarsAreConvertedOnceWhetherTheServerRefusesOrTheGameEnds) {
  _game.Do("tap \"Shop\"\nwin 5 Stars\nexpect balance 5 Stars\nwait 1");  // the home page converts them by itself
  // The client now claims 8 stars where the server has 5, so the conversion is refused: no stars
  // are gained and the 5 stay in the balance.
  CurrencyMethods::Instance().GetWallet(CurrencyId::Star)->SetAmount(8);
  Levels().ConvertStarCurrency();
  _game.Do("wait 1\nexpect stars 0\nexpect balance 5 Stars");

  // The restart follows at once, so the game ends with the conversion under way. Converting twice
  // more must still give 5 stars in total, not 10.
  Levels().ConvertStarCurrency();
  Restart();
  for (int visit = 0; visit < 2; ++visit) {
    Levels().ConvertStarCurrency();
    _game.Do("wait 1\nexpect stars 5\nexpect balance 0 Stars");
  }
}

TEST_F(ProgressionTest, WithTheScreenReaderNothingIsLocked) {
  EXPECT_FALSE(UnlockManager::IsFeatureUnlocked("chat"));
  platform::ScreenReader::Get().SetEnabled(true);
  EXPECT_TRUE(UnlockManager::IsFeatureUnlocked("chat"));
}

TEST_F(ProgressionTest, ALockTellsItsLevelAndAnUnlockIsForGood) {
  auto& lock = *Instantiate(Templates::Named("FeatureLock"), &ui::UISystem::Instance()->RewardCanvas()->Object())
                    .GetComponent<UnlockableFeatureLock>();
  // For a rect stretched over its canvas, taking off the canvas size leaves it 120 by 120.
  lock.Transform().SizeDelta = Vector2{120, 120} - CanvasSize();
  lock.Init("chat");
  _game.Do("tap Lock\nwait for \"Unlocks at level 2\"\ntap Lock\nexpect no Bubble");

  // A player whose record has no list of unlocked features counts as having them, while one with
  // an empty list does not. The emplace call makes that difference.
  account::VexmoPublicUserState other;
  EXPECT_TRUE(UnlockManager::IsFeatureUnlocked("chat", other));
  other.Progress->unlockedFeatures.emplace();
  EXPECT_FALSE(UnlockManager::IsFeatureUnlocked("chat", other));

  // Three stars are just the price of level 2, where chat unlocks. The lock is set up again to
  // take notice.
  Levels().GrantStars(3);
  Levels().RedeemLevel();
  lock.Init("chat");
  _game.Do("expect no Lock");
  Configure(ProgressionConfig::key, "{}");
  Restart();
  EXPECT_TRUE(UnlockManager::IsFeatureUnlocked("chat"));
}

TEST_F(ProgressionTest, AnUnlockThatWaitsBehindAnotherPopupIsAnnouncedAndPutOn) {
  for (const UnlockableFeature& feature : {UnlockableFeature{"films", "quiz"}, {"Hat_Party", "product"}}) {
    ui::UISystem::Instance()->ShowPopup(std::make_shared<ui::GenericPopupData>()->SetInformation("First", "in line"));
    // Passing false makes this popup wait behind the first one, and pressing back then brings it
    // up.
    ui::UISystem::Instance()->ShowPopup<UnlockFeaturePopup>(std::make_shared<UnlockFeaturePopupData>(feature), false);
    _game.Do("wait 1\npress back\nwait 2");
    EXPECT_TRUE(
        _game.Shows(feature.type == "quiz" ? Terms::progression_unlocked_quiz_text() : "You've unlocked a new look!"));
    if (feature.type == "quiz") _game.Do("tap \"OK\"\nwait 1");
  }
  // The popup for the hat is left open, unlike the quiz's, so that the face it shows can be
  // compared with the avatar that was saved.
  const auto* face = ui::UISystem::Instance()->GetCurrentView()->Object().GetComponentInChildren<social::UserAvatar>();
  EXPECT_EQ(face->GetCurrentItemsByTypes({"Hat"}).Components.at(0).iID, "Hat_Party");
  const auto& worn = Assets::Named<account::VexmoPersistedPublicUserState>("PublicState").CosmeticsPublicData();
  EXPECT_EQ(social::FindWithType(worn.AvatarData.value(), "Hat")->iID, "Hat_Party");
}

}  // namespace
}  // namespace vexmo::economy
