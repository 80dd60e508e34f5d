/*
 * Checks the rules that question, quiz and category data keep without a server or a view. Models
 * are read from JSON text or taken from the shared examples, then asked for the one value that
 * matters. Some answers also depend on state outside the model: the screen reader, the clock, the
 * language and the single category catalogue. Tests set what they need of it before they ask.
 */
#include <gmock/gmock.h>

#include "engine/core/Clock.h"
#include "platform/ScreenReader.h"
#include "questions/categories/CategoriesHelper.h"
#include "questions/categories/CategorySpriteMapper.h"
#include "questions/models/AnswerDataModel.h"
#include "questions/models/QuestionsDataModel.h"
#include "questions/models/QuizPublicationRange.h"
#include "services/language/VXLanguageHelper.h"
#include "tests/questions/Examples.h"

namespace vexmo::questions {

namespace {

using enum ImageQuality;

// HDPI has an entry with an empty address, so the search passes the null of MDPI and ends at LDPI.
// The name "xdpi" in small letters doesn't count as XDPI, and a resolution without an entry gives
// an empty address instead of falling back.
TEST(QuestionModels, APictureFallsBackOnlyFromAnEmptyAddress) {
  const auto image = FromText<ImageDataModel>(R"({"uri": [{"resolution": "xdpi", "url": "x"},
      {"resolution": "HDPI", "url": ""}, {"resolution": "MDPI", "url": null}, {"resolution": "LDPI", "url": "l"}]})");
  EXPECT_EQ(image.GetUriForResolution(HDPI), "l");
  EXPECT_EQ(image.GetUriForResolution(XDPI), "");
  EXPECT_EQ(FromText<ImageDataModel>(ToText(*PictureQuestion("here").image)).GetUriForResolution(MDPI), "here");
}

TEST(QuestionModels, AQuestionNeedsFourDifferentAnswersAndAWholePicture) {
  // Each change is made to a fresh valid question, so a failure belongs to that one change. The
  // lambdas passed in must not capture anything, because they are turned into plain function
  // pointers.
  const auto isValidWith = [](void (*change)(QuestionDataModel&)) {
    QuestionDataModel question = PictureQuestion("here");
    change(question);
    return question.IsValid();
  };
  // Answers are compared with regard to case, so "RIGHT" still differs from the other three.
  EXPECT_TRUE(isValidWith([](auto& question) { question.wrong1 = "RIGHT"; }));
  EXPECT_FALSE(isValidWith([](auto& question) { question.wrong1 = question.wrong3; }));
  EXPECT_FALSE(isValidWith([](auto& question) { question.wrong3 = ""; }));
  EXPECT_FALSE(isValidWith([](auto& question) { question.question = ""; }));
  // One resolution fewer is enough to make the picture incomplete.
  EXPECT_FALSE(isValidWith([](auto& question) { question.image->uri.pop_back(); }));
  EXPECT_FALSE(isValidWith([](auto& question) { question.image.reset(); }));
}

TEST(QuestionModels, ThePictureVariantGivesWayToTheScreenReader) {
  const QuestionTypeContainerDataModel both{{TextQuestion(), PictureQuestion("here")}};
  EXPECT_TRUE(both.GetQuestion()->IsImageQuestion());
  EXPECT_TRUE(both.GetQuestion(true)->IsTextQuestion());
  platform::ScreenReader::Get().SetEnabled(true);
  EXPECT_TRUE(both.GetQuestion()->IsTextQuestion());
  // With the screen reader on, a question that has only a picture variant gives nothing at all, so
  // callers must expect null.
  EXPECT_EQ(QuestionTypeContainerDataModel{{PictureQuestion("here")}}.GetQuestion(), nullptr);
}

TEST(QuestionModels, EveryVariantCountsForAQuestionsPlaceInTheGame) {
  const auto game = FromText<QuestionsDataModel>(R"({"rounds": [
      {"categories": [{"questions": [{"questions": [{"id": 5}, {"id": 6}]}]}]},
      {"categories": [{"questions": [{"questions": [{"id": 7}]}]}]}]})");
  // The two variants with ids 5 and 6 take places 0 and 1 although they belong to one question,
  // which leaves place 2 for id 7. An unknown id gives -1.
  EXPECT_EQ(AnswerDataModel::GetQuestionGlobalIndex(game, 7), 2);
  EXPECT_EQ(AnswerDataModel::GetQuestionGlobalIndex(game, 8), -1);
}

TEST(QuestionModels, OfEquallyChosenAnswersTheFirstIsTheMostChosen) {
  EXPECT_EQ((QuestionStatisticsDataModel{30, 30, 10, 30}.GetChosenOptionIndex()), 0);
  EXPECT_EQ((QuestionStatisticsDataModel{10, 40, 40, 5}.GetChosenOptionIndex()), 1);
}

TEST(QuestionModels, AQuizAtItsVeryEndIsNeitherAvailableNorExpired) {
  ManualClock clock(DateTime(2024, 3, 9, 23, 59, 59));
  Clock::Use(&clock);
  // The upper end is written with an offset of two hours and means midnight UTC, one second after
  // the clock's start. The three passes thus look one second before the end, at it and one second
  // after it.
  const auto range =
      FromText<QuizPublicationRange>(R"({"lower": "2024-03-01T00:00:00Z", "upper": "2024-03-10T02:00:00+02:00"})");
  for (const auto& expected : {std::pair(true, false), {false, false}, {false, true}}) {
    EXPECT_EQ(std::pair(range.IsAvailable(), range.IsExpired()), expected);
    clock.Advance(1);
  }
}

TEST(Categories, EachHasItsNameAndArt) {
  // Names depend on the language, so it is set before the catalogue is asked.
  services::VXLanguageHelper::SetLocale("en_GB");
  auto& catalogue = CategorySpriteMapper::Instance();
  ASSERT_EQ(catalogue.GetAllCategoryMapsForLanguage().size(), CategoriesHelper::RegularCategories);
  for (const CategorySpriteMap* map : catalogue.GetAllCategoryMaps())
    EXPECT_TRUE(map->GetSprite() && map->GetBadge()) << map->ID;
  EXPECT_EQ(catalogue.GetMap("2")->GetName(), "Art & Design");
  const CategoryDataModel art = CategoriesHelper::CreateCategoryDataModel("2", {1, 0, 0, 0.5f});
  // The data model's name has a line break before the ampersand where the catalogue has a space,
  // and the colour text leaves out the alpha of 0.5.
  EXPECT_EQ(art.name, "Art\n& Design");
  EXPECT_EQ(art.color, "#FF0000");
  EXPECT_EQ(CategoriesHelper::GetCategoryName("22"), "");
}

TEST(Categories, ATagIsMadeOnceAndNeverHidesARegularOne) {
  auto& catalogue = CategorySpriteMapper::Instance();
  EXPECT_EQ(catalogue.GetMap("winter", false), nullptr);
  const CategorySpriteMap& winter = catalogue.GetOrCreateTaggedMap("winter", "", "");
  // The first call decides: its empty name made the id serve as name, and the "Winter" of this
  // later call is ignored.
  EXPECT_EQ(catalogue.GetOrCreateTaggedMap("winter", "Winter", "").GetName(), "winter");
  // A tag may share its id with a regular category. It gets a map of its own, while a lookup by
  // that id goes on finding the regular one.
  EXPECT_NE(&catalogue.GetOrCreateTaggedMap("7", "", ""), catalogue.GetMap("7"));
  // The reference from the first call still names the same map after another tag was added.
  EXPECT_EQ(catalogue.GetMap("winter"), &winter);
  EXPECT_TRUE(catalogue.IsSpecialCategory("winter"));
}

}  // namespace

}  // namespace vexmo::questions
