/*
 * Offers the categories for a level and passes the chosen ones to the game data. Show fills in the
 * level's texts and BuildOffer picks one of four layouts by level type, keeping what is on display
 * in _offer. Drawn categories are stored in the saved progress, so coming back shows the same ones
 * until a reroll or a kept entry fee forgets them. A choice ends in Choose, which calls
 * _onComplete once.
 */
#include "solo/single/categories/SingleModeCategoriesComponent.h"

#include "ads/PlacementName.h"
#include "economy/currency/ChangeCurrencyBalanceData.h"
#include "economy/rewards/EntryFee.h"
#include "questions/categories/CategoriesHelper.h"
#include "questions/categories/CategorySpriteMapper.h"
#include "questions/fetching/GetQuestionsHelper.h"
#include "services/audio/GameSounds.h"
#include "services/texts/Localisation.h"
#include "solo/single/SingleModeService.h"
#include "tracking/Tracking.h"

namespace vexmo::solo {

using questions::CategorySpriteMapper;
using questions::GetQuestionsHelper;
using services::GameSounds;
using services::Localisation;

namespace {

constexpr int AnyCategory = 0;  // no single one has enough pictures for a level

void Remember(std::optional<std::vector<int>> ids) {
  SingleModeService::Instance().Progress().currentCategories = std::move(ids);
  SingleModeService::Instance().Save(false);
}

// The size has to match, so two categories left from a double level aren't offered where three are
// needed.
bool Remembers(size_t count) {
  const auto& remembered = SingleModeService::Instance().Progress().currentCategories;
  return remembered && remembered->size() == count;
}

std::vector<std::string> AsTexts(const std::vector<int>& ids) {
  std::vector<std::string> texts;
  for (const int id : ids) texts.push_back(std::to_string(id));
  return texts;
}

}  // namespace

// Wires only the buttons whose action stays the same. The fixed card and the picker get theirs in
// BuildOffer, together with their offer.
void SingleModeCategoriesComponent::Awake() {
  using Self = SingleModeCategoriesComponent;
  _rainbowButton->OnClick.Add({this, &Self::ChooseAll});
  _rainbowPlayButton->OnClick.Add({this, &Self::ChooseAll});
  _doubleTrouble->SetButtonCallback({this, &Self::ChooseAll});
}

void SingleModeCategoriesComponent::Show(SingleModeGameData& gameData, Action<> onComplete) {
  _gameData = gameData;
  _onComplete = std::move(onComplete);
  if (_offer.empty())  // shown again, it keeps its risen price
    _rerolls->Init({.prices = SingleModeService::Instance().Config()->rerollCategoryCost,
                    .reason = economy::ChangeCoinBalanceData::ReasonSoloModeReroll,
                    .placement = ads::PlacementName::RewardedVideoSoloRerollCategory,
                    .onReroll = {this, &SingleModeCategoriesComponent::OnReroll},
                    .canBuy = {&gameData, [&gameData] { return !gameData.IsOver(); }},
                    .priceLeaves = 0.3f});
  Activate();

  const SingleModeLevelConfig& level = gameData.LevelConfig;
  ShowTitle(level.levelType);
  _levelText->Content = fmt::format("{} {}", Localisation::Text("GAME_LEVEL"), gameData.DisplayedLevelNumber);
  _goalText->Content = std::to_string(level.questionCount);
  _continuesText->Content = std::to_string(level.freeContinues);
  _swapsText->Content = std::to_string(level.freeSkips);
  BuildOffer();
}

void SingleModeCategoriesComponent::ShowTitle(SingleModeLevelType type) {
  const auto show = [this](const std::string& stem) {
    _title->Content = Localisation::Text(stem + "_name");
    _description->Content = Localisation::Text(stem + "_description");
  };
  switch (type) {
    case SingleModeLevelType::Rainbow:
      return show("solo_mode_rainbow_level");
    case SingleModeLevelType::BlitzMode:
      return show("solo_mode_blitz_level");
    case SingleModeLevelType::PreDeterminedCategory:
      return show("solo_mode_predetermined_category");
    case SingleModeLevelType::DoubleTrouble:
      return show("solo_mode_double_trouble");
    case SingleModeLevelType::ImageQuestionsOnly:
      return show("solo_mode_pictures");
    // Also serves SingleCategory, which BuildOffer passes in when a prescribed category has been
    // replaced.
    default:
      _title->Content = Localisation::Text("game_pick_a_category");
      _description->Content.clear();
  }
}

void SingleModeCategoriesComponent::BuildOffer() {
  const SingleModeLevelConfig& level = _gameData->LevelConfig;
  const bool isRainbow = level.levelType == SingleModeLevelType::Rainbow;
  const bool isDouble = level.levelType == SingleModeLevelType::DoubleTrouble;
  const bool hasOwnCategory = level.levelType == SingleModeLevelType::PreDeterminedCategory;
  const bool isPictures = level.levelType == SingleModeLevelType::ImageQuestionsOnly;
  // A prescribed category stays fixed until the player replaces it. After that, the level offers
  // three to pick from, and the remembered three keep it that way on a later visit.
  const bool isFixed = isPictures || (hasOwnCategory && !HasReplaced(3));
  _rainbowButton->Object().SetActive(isRainbow);
  _rainbowPlayButton->Object().SetActive(isRainbow);
  // There is nothing to reroll when all categories are offered or the level is about pictures.
  _rerolls->Object().SetActive(!isRainbow && !isPictures);
  _doubleTrouble->Object().SetActive(isDouble);
  _preDeterminedCategory->Object().SetActive(isFixed);
  // The four layouts exclude one another, so the picker takes whatever level types the others
  // leave, such as BlitzMode.
  _picker->Object().SetActive(!isRainbow && !isDouble && !isFixed);

  if (isRainbow) {
    SetOffer(GetQuestionsHelper::GetShuffledCategories());
  } else if (isDouble) {
    // Uses the level's own pair unless it has none or the player has replaced it.
    SetOffer(level.doubleTroubleCategories.empty() || HasReplaced(2) ? RememberedOrDrawn(2)
                                                                     : AsTexts(level.doubleTroubleCategories));
    _doubleTrouble->SetFirstCategory(_offer.front().name, _offer.front().GetColor());
    _doubleTrouble->SetSecondCategory(_offer.back().name, _offer.back().GetColor());
  } else if (isFixed) {
    // The config counts one lower than the category ids: 4 there means id 5.
    const int id = isPictures ? AnyCategory : level.preDeterminedCategory + 1;
    SetOffer(AsTexts({id}));
    // Has to come before the card is filled, which reads the name from the offer.
    if (isPictures) _offer.front().name = Localisation::Text("solo_mode_pictures_name");
    _preDeterminedCategory->SetCategory(_offer.front().name, _offer.front().GetColor(), id,
                                        {this, [this](int) { ChooseOption(0); }});
  } else {
    SetOffer(RememberedOrDrawn(3));
    GameSounds::PlayChooseCategorySingleModeIn(0);
    _picker->BuildUI(_offer, {this, &SingleModeCategoriesComponent::ChooseOption});
    // The title set by Show spoke of a prescribed category, which no longer applies.
    if (hasOwnCategory) ShowTitle(SingleModeLevelType::SingleCategory);
  }
}

void SingleModeCategoriesComponent::SetOffer(const Ids& ids) {
  _offer.clear();
  for (const std::string& id : ids)
    _offer.push_back(questions::CategoriesHelper::CreateCategoryDataModel(
        id, CategorySpriteMapper::Instance().GetMap(id)->GetLeftColor()));
}

// Counts as replaced after a reroll by either means in this view, or when a list of this size is
// remembered from an earlier one.
bool SingleModeCategoriesComponent::HasReplaced(size_t count) const {
  return _rerolls->RerollCount() > 0 || _rerolls->HasUsedVideoReroll() || Remembers(count);
}

auto SingleModeCategoriesComponent::RememberedOrDrawn(size_t count) const -> Ids {
  // After a video reroll the remembered ones are passed over and new ones are drawn.
  if (Remembers(count) && !_rerolls->HasUsedVideoReroll())
    return AsTexts(*SingleModeService::Instance().Progress().currentCategories);

  Ids shown;
  // _offer still holds the previous offer here, because SetOffer clears it only after this result
  // is ready. On the first build it is empty.
  for (const auto& category : _offer) shown.push_back(category.id);
  const Ids drawn = GetQuestionsHelper::GetRandomCategoryIds(int(count), shown);
  std::vector<int> numbers;
  for (const std::string& id : drawn) numbers.push_back(std::stoi(id));
  // Stored at once, so that leaving the screen and returning doesn't give a free new draw.
  Remember(numbers);
  return drawn;
}

void SingleModeCategoriesComponent::ChooseOption(int index) {
  // Stays silent once a choice has been made, in step with Choose, which then does nothing.
  if (_onComplete) GameSounds::PlayChooseCategorySingleModeOut(0);
  Choose({_offer.at(index)});
}

void SingleModeCategoriesComponent::Choose(std::vector<questions::CategoryDataModel> categories) {
  // Ignores further presses after the first choice.
  if (!_onComplete) return;
  GameSounds::PlayQuestionCategoryCardDrop(0.2f);
  economy::EntryFee::WhenKept([] { Remember(std::nullopt); });  // whoever goes back finds the same ones
  _gameData->SetCategories(std::move(categories));
  _gameData->SetCategorySpriteMapper(CategorySpriteMapper::Instance());
  // Empties the member before the call, so a press during the callback is ignored and a new Show
  // from within it keeps its own callback.
  std::exchange(_onComplete, {})();
}

void SingleModeCategoriesComponent::OnReroll(int price) {
  const auto& service = SingleModeService::Instance();
  // Only paid rerolls are tracked, with the count less one: a count of 3 is sent as 2.
  if (price > 0)
    tracking::Tracking::TrackCategoryReroll(service.GetCurrentLevelNumber(), price, _rerolls->RerollCount() - 1,
                                            service.GetCurrentChapterNumber());
  // Must come before BuildOffer, which would otherwise find the old categories remembered and show
  // them again.
  Remember(std::nullopt);
  BuildOffer();
}

const Register<SingleModeCategoriesComponent> registered;

}  // namespace vexmo::solo
