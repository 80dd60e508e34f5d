/*
 * Offers three categories and passes the chosen one on to the quiz data. The offer lives in the
 * stored progress as bare numbers; Show draws one only if no complete offer is there, and
 * ShowCategories builds the visible models from it. A reroll overwrites the stored offer, and a
 * choice clears it once the entry fee is kept.
 */
#include "quizzes/daily_quiz/panels/DailyQuizCategoriesComponent.h"

#include "ads/PlacementName.h"
#include "economy/currency/ChangeCurrencyBalanceData.h"
#include "economy/rewards/EntryFee.h"
#include "questions/categories/CategoriesHelper.h"
#include "questions/categories/CategorySpriteMapper.h"
#include "questions/fetching/GetQuestionsHelper.h"
#include "quizzes/daily_quiz/DailyQuizService.h"
#include "services/audio/GameSounds.h"

namespace vexmo::quizzes {

using questions::CategoriesHelper;
using questions::CategorySpriteMapper;
using services::GameSounds;

namespace {

constexpr int OfferedCount = 3;

// A reference into the progress itself, so assigning to it changes what the next Save writes.
std::optional<std::vector<int>>& StoredOffer() { return DailyQuizService::Instance().Progress().currentCategories; }

void StoreOffer(std::optional<std::vector<int>> ids) {
  StoredOffer() = std::move(ids);
  DailyQuizService::Instance().Save(false);
}

}  // namespace

void DailyQuizCategoriesComponent::Show(std::shared_ptr<DailyQuizGameData> data, Action<> onComplete) {
  Activate();
  _data = std::move(data);
  _onComplete = std::move(onComplete);
  const auto config = DailyQuizService::Instance().Config();
  // Without a config the list of prices is empty.
  _rerollButtons->Init({.prices = config ? config->rerollCategoryCost : std::vector<int>(),
                        .reason = economy::ChangeCoinBalanceData::ReasonDailyQuizReroll,
                        .placement = ads::PlacementName::RewardedVideoDailyQuizRerollCategory,
                        .onReroll = {this, &DailyQuizCategoriesComponent::OnReroll},
                        .canBuy = [id = _data->InstanceId] { return !DailyQuizService::Instance().HasEnded(id); }});
  // A stored offer of any other size is drawn anew. The tier's own category is left out, and its
  // number is one below the id: 4 excludes "5".
  if (!StoredOffer() || StoredOffer()->size() != OfferedCount)
    Draw({std::to_string(_data->TierConfig.preDeterminedCategory + 1)});
  ShowCategories();
}

void DailyQuizCategoriesComponent::Draw(const std::vector<std::string>& excluded) {
  std::vector<int> ids;
  for (const std::string& id : questions::GetQuestionsHelper::GetRandomCategoryIds(OfferedCount, excluded))
    ids.push_back(std::stoi(id));
  StoreOffer(ids);
}

// The categories on show are excluded from the draw, so that a reroll doesn't bring one of them
// back.
void DailyQuizCategoriesComponent::OnReroll(int) {
  std::vector<std::string> shown;
  for (const auto& category : _offered) shown.push_back(category.id);
  Draw(shown);
  ShowCategories();
}

void DailyQuizCategoriesComponent::ShowCategories() {
  _offered.clear();
  // Needs a stored offer; both callers reach this with one in place.
  for (const int number : *StoredOffer()) {
    const std::string id = std::to_string(number);
    _offered.push_back(
        CategoriesHelper::CreateCategoryDataModel(id, CategorySpriteMapper::Instance().GetMap(id)->GetLeftColor()));
  }
  GameSounds::PlayChooseCategorySingleModeIn(0);
  _categoryChoices->BuildUI(_offered, {this, &DailyQuizCategoriesComponent::OnCategoryButtonClick});
  _categoryChoices->SpinCarousels();
}

void DailyQuizCategoriesComponent::OnCategoryButtonClick(int optionIndex) {
  GameSounds::PlayChooseCategorySingleModeOut(0);
  GameSounds::PlayQuestionCategoryCardDrop(0.2f);
  economy::EntryFee::WhenKept([] { StoreOffer(std::nullopt); });  // whoever goes back finds the same ones
  // The choice must be in the data before _onComplete runs, since that starts loading and tracking
  // with it.
  _data->SetCategories({_offered.at(optionIndex)});
  _data->SetCategorySpriteMapper(CategorySpriteMapper::Instance());
  _categoryChoices->SpinOutCarousels();
  // Taken out before the call, so a second click can't start the loading twice.
  std::exchange(_onComplete, {})();
}

const Register<DailyQuizCategoriesComponent> registered;

}  // namespace vexmo::quizzes
