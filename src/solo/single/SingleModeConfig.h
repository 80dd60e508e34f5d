/*
 * Holds the configuration of the single mode as plain data, from the whole mode down to one level.
 * A SingleModeConfig builds on events, an event holds chapters, and a chapter is made of levels,
 * which extend a run of questions with their type, rewards and opponent. The Fields tables name
 * the members for reading, and the derived ones extend the table of their base.
 * SingleModeConfigHelper gives access to the current config and event.
 */
#pragma once

#include "engine/core/Enumeration.h"
#include "questions/fetching/IQuestionGroup.h"
#include "solo/chapters/ChapterModeConfig.h"

namespace vexmo::solo {

// Counting starts at 1, so a value-initialised type is 0 and equals none of these.
enum class SingleModeLevelType {
  SingleCategory = 1,
  Rainbow,
  ImageQuestionsOnly,
  Boss,
  Reward,
  BlitzMode,
  PreDeterminedCategory,
  DoubleTrouble
};

// Pairs each type with its name. A new type needs a row here as well, or it has no name in this
// table.
constexpr auto Enumerators(SingleModeLevelType) {
  using enum SingleModeLevelType;
  return std::to_array<std::pair<std::string_view, SingleModeLevelType>>(
      {{"SingleCategory", SingleCategory},
       {"Rainbow", Rainbow},
       {"ImageQuestionsOnly", ImageQuestionsOnly},
       {"Boss", Boss},
       {"Reward", Reward},
       {"BlitzMode", BlitzMode},
       {"PreDeterminedCategory", PreDeterminedCategory},
       {"DoubleTrouble", DoubleTrouble}});
}

// Questions to be answered in a row: a level, or a tier of the daily quiz.
struct QuestionRunConfig : questions::IQuestionGroup {
  int questionCount = 0;
  int difficultyMin = 0, difficultyMax = 0;
  // One entry for each question, by index; questions past its end hide none.
  std::vector<int> hideAnswers;
  int freeContinues = 0;
  int preDeterminedCategory = 0;  // its id less one

  int GetAmountOfAnswersToHide(int questionIndex) const;  // 0 to 2

  int GetQuestionCount() const override { return questionCount; }
  int GetDifficultyMin() const override { return difficultyMin; }
  int GetDifficultyMax() const override { return difficultyMax; }
  // The default for a run; SingleModeLevelConfig overrides it for levels with pictures.
  std::string GetQuestionType() const override { return "mixed"; }

  static constexpr auto Fields() {
    using R = QuestionRunConfig;
    // A member that is left out here is missing from the table, also from the tables that extend
    // it.
    return FieldTable(Field("questionCount", &R::questionCount), Field("difficultyMin", &R::difficultyMin),
                      Field("difficultyMax", &R::difficultyMax), Field("hideAnswers", &R::hideAnswers),
                      Field("freeContinues", &R::freeContinues),
                      Field("preDeterminedCategory", &R::preDeterminedCategory));
  }
};

struct SingleModeLevelConfig : QuestionRunConfig {
  // Zero, which is no listed type, until a value is set.
  SingleModeLevelType levelType{};
  std::vector<SingleModeLevelRewardConfig> Rewards;  // paid when the avatar arrives
  // Handed to SingleModeScoreHelper to make up the opponent's answers, whatever the type of the
  // level.
  float bossCorrectRatio = 0, bossTimeRatio = 0;
  int bossId = 0;
  std::string bossName, bossMessageKey;  // terms
  std::vector<int> doubleTroubleCategories;
  int freeSkips = 0;
  std::vector<int> answerTimes;  // seconds, by question

  bool IsReward() const { return levelType == SingleModeLevelType::Reward; }
  std::string GetQuestionType() const override {
    // Just this type asks for pictures; a boss or blitz level gets mixed questions like the rest.
    return levelType == SingleModeLevelType::ImageQuestionsOnly ? "image" : "mixed";
  }

  static constexpr auto Fields() {
    using L = SingleModeLevelConfig;
    // Extends the table of the base, so that the question count, the difficulty and the other
    // inherited members stay in it.
    return ExtendFields<QuestionRunConfig>(Field("levelType", &L::levelType), Field("Rewards", &L::Rewards),
                                           Field("bossCorrectRatio", &L::bossCorrectRatio),
                                           Field("bossTimeRatio", &L::bossTimeRatio), Field("bossId", &L::bossId),
                                           Field("bossName", &L::bossName), Field("bossMessageKey", &L::bossMessageKey),
                                           Field("doubleTroubleCategories", &L::doubleTroubleCategories),
                                           Field("freeSkips", &L::freeSkips), Field("answerTimes", &L::answerTimes));
  }
};

using SingleModeChapterConfig = ChapterConfig<SingleModeLevelConfig>;

// The event's name in one locale; an event holds a list of these.
struct SingleModeEventLocalizedName {
  std::string Locale, Name;

  static constexpr auto Fields() {
    using N = SingleModeEventLocalizedName;
    return FieldTable(Field("Locale", &N::Locale), Field("Name", &N::Name));
  }
};

struct SingleModeEventConfig : ChapterEventConfig {
  // The member belongs to the base, so this event's default for it has to be set in the
  // constructor.
  SingleModeEventConfig() { minVersion = "1.19.0"; }

  std::vector<SingleModeChapterConfig> chapters;
  std::vector<SingleModeEventLocalizedName> LocalizedNames;
  bool ShowEffect = false;

  // An event without chapters of its own must get them from elsewhere before it can be played.
  bool NeedsExternalChapters() const { return chapters.empty(); }

  static constexpr auto Fields() {
    using E = SingleModeEventConfig;
    return ExtendFields<ChapterEventConfig>(Field("chapters", &E::chapters),
                                            Field("LocalizedNames", &E::LocalizedNames),
                                            Field("ShowEffect", &E::ShowEffect));
  }
};

struct SingleModeConfig : ChapterModeConfig<SingleModeEventConfig> {
  // SingleModeGameData asks for the client property by this key.
  static constexpr const char* key = "SingleModeConfig";
  static constexpr const char* modeName = "SingleMode";

  std::vector<int> rerollCategoryCost, swapCost;
  // So many losses in a row leave the handicap at 1 until the count is reached; from then on
  // percentHandicap applies, one entry further with each loss.
  int triesBeforeHandicap = 2;
  // Factors, not percent: 0.75 is three quarters. If the list is empty there is no handicap.
  std::vector<float> percentHandicap = {0.75f, 0.5f};
  // Goes to the question fetch together with the handicap.
  int minDifficultySpan = 20;
  int ContinuePopupViewCap = 1;
  int ChanceToGetContinuePopup = 50;  // all three in percent
  int ChanceToGetInterstitial = 100;
  int ChanceToGetInterstitialAfterWin = 100;

  static constexpr auto Fields() {
    using C = SingleModeConfig;
    // Inside the class the bare ChapterModeConfig names the very base it derives from, so it needs
    // no template argument.
    return ExtendFields<ChapterModeConfig>(
        Field("rerollCategoryCost", &C::rerollCategoryCost), Field("swapCost", &C::swapCost),
        Field("triesBeforeHandicap", &C::triesBeforeHandicap), Field("percentHandicap", &C::percentHandicap),
        Field("minDifficultySpan", &C::minDifficultySpan), Field("ContinuePopupViewCap", &C::ContinuePopupViewCap),
        Field("ChanceToGetContinuePopup", &C::ChanceToGetContinuePopup),
        Field("ChanceToGetInterstitial", &C::ChanceToGetInterstitial),
        Field("ChanceToGetInterstitialAfterWin", &C::ChanceToGetInterstitialAfterWin));
  }
};

// What the server says runs now, whichever event the player has open.
class SingleModeConfigHelper {
 public:
  static std::shared_ptr<const SingleModeConfig> Config();
  // Can be null, which callers have to check as GetCurrentEventTimeLeft does.
  static std::shared_ptr<const SingleModeEventConfig> GetCurrentEventConfig();
  // Zero when there is no event.
  static TimeSpan GetCurrentEventTimeLeft();
};

}  // namespace vexmo::solo
