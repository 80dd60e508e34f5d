#include "duel/categories/ClassicCategoriesViewController.h"

#include <fmt/ranges.h>

#include "ads/PlacementName.h"
#include "backend/HubModules.h"
#include "duel/config/ClassicGameConfig.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "duel/session/MultiplayerFrameworkProvider.h"
#include "duel/view/ClassicGameViewController.h"
#include "economy/currency/ChangeCurrencyBalanceData.h"
#include "economy/store/ShopHelper.h"
#include "multiplayer/game/Messages.h"
#include "platform/ScreenReader.h"
#include "questions/models/QuestionsDataModel.h"
#include "services/audio/GameSounds.h"
#include "services/bus/Broadcaster.h"
#include "services/texts/Localisation.h"
#include "solo/widgets/RerollButtons.h"
#include "tracking/events/AssertedTrackingVariables.h"
#include "tracking/events/TrackingMethods.h"

namespace vexmo::duel {

using services::CurrencyType;
using services::GameSounds;
using services::Localisation;

namespace {

const RegisterComponent<ClassicCategoriesViewController> registered("ClassicCategoriesViewController");

ClassicGameConfig Config() { return backend::ClientProperty<ClassicGameConfig>(ClassicGameConfig::key); }

void OpenShop(CurrencyType type) { economy::ShopHelper::OpenShopPopup(type, true); }

}  // namespace

void ClassicCategoriesViewController::Awake() {
  using V = ClassicCategoriesViewController;
  OnWillShow.Add({this, &V::SpinIn});
  OnWillHide.Add({this, &V::SpinOut});
  _rerolls->Init({.prices = Config().RerollCategoryCost,
                  .reason = economy::ChangeCoinBalanceData::ReasonClassicReroll,
                  .placement = ads::PlacementName::RewardedVideoClassicRerollCategory,
                  .onReroll = {this, [this](int) { RequestReroll(); }},
                  .canBuy = {this, [this] { return TakesChoice(); }}});
  services::Broadcaster::Subscribe<multiplayer::RefreshRoomsCompleted>().Do(
      {this, [this](const multiplayer::RefreshRoomsCompleted&) { DealAgain(); }});
}

void ClassicCategoriesViewController::SetModel(const ui::ViewModelRef&) {
  GameSounds::PlayChooseCategoryIn(0);
  const bool offersReroll = !platform::ScreenReader::Get().IsEnabled() && Config().IsRerollCategoriesEnabled() &&
                            _rerolls->GetIncreasingRerollPrice() > 0;
  _rerolls->Object().SetActive(offersReroll);
  _coinCounter->Object().SetActive(offersReroll);
  if (offersReroll) _coinCounter->Init(CurrencyType::Coins, this, economy::ShopHelper::IsCoinsAvailable(), OpenShop);

  BuildCategories();
  const bool opensDuel = RoundManager() && RoundManager()->RoundIndex() == 0;
  _headerText->Content = opensDuel ? Localisation::Text("game_you_go_first") : Localisation::Text("GAME_YOUR_MOVE");
}

std::string ClassicCategoriesViewController::GetTrackingValue() const {
  return fmt::format("{}", fmt::join(_categoryIds, ", "));
}

void ClassicCategoriesViewController::BuildCategories() {
  const auto room = Game().TryGetCurrentRoom();
  if (!room || !RoundManager()) return;
  const auto categories =
      ClassicRoomExtensions::GetQuestionsData(*room).rounds.at(RoundManager()->RoundIndex()).categories;
  _categoryIds.clear();
  for (const auto& category : categories) _categoryIds.push_back(category.id);
  _categoryChoices->BuildUI(categories, {this, &ClassicCategoriesViewController::OnCategoryTapped});
}

void ClassicCategoriesViewController::SpinIn() {
  if (IsRerollUnderWay()) {
    _categoryChoices->SpinOutCarousels();
    return AwaitReroll();
  }
  _interactionBlocker->SetActive(true);
  // Only the first to stop: a later one would lift the block that a reroll has set.
  const auto release = [this, isFirst = std::make_shared<bool>(true)] {
    if (std::exchange(*isFirst, false)) _interactionBlocker->SetActive(false);
  };
  _categoryChoices->SpinCarousels({this, release});
}

void ClassicCategoriesViewController::SpinOut() {
  _rerollWait.reset();
  _categoryChoices->SpinOutCarousels();
  _coinCounter->Object().SetActive(false);
}

void ClassicCategoriesViewController::OnCategoryTapped(int option) {
  if (!TakesChoice()) return;
  _interactionBlocker->SetActive(true);
  using Variables = tracking::AssertedTrackingVariables;
  tracking::TrackingMethods::EvaluateEvent(
      "CategorySelected",
      {Variables::GetGenericString("Version", "New Category Selector"), Variables::GetGenericInt("Option", option, 0)});
  GameSounds::PlayChooseCategoryOut(0);
  GameSounds::PlayQuestionCategoryCardDrop(0.2f);
  Game().SelectCategoryById(_categoryIds.at(option));
}

// ---- three others

void ClassicCategoriesViewController::RequestReroll() {
  if (!IsOnStage()) return;
  AwaitReroll();
  MultiplayerFrameworkProvider::Instance().GetService()->GameSessionModule.Reroll(
      Game().DuelModel()->RoomId, {this, &ClassicCategoriesViewController::DealAgain});
}

// Also one from an earlier visit: the server would refuse a turn in a category that it replaces.
bool ClassicCategoriesViewController::IsRerollUnderWay() const {
  const auto room = Game().TryGetCurrentRoom();
  const auto* last = room ? ClassicRoomExtensions::GetLastCommandInvocation(
                                *room, {ReRollQuestionsCommand::Name, RerollOutcomeCommand::Name})
                          : nullptr;
  return last && last->Command == ReRollQuestionsCommand::Name;
}

void ClassicCategoriesViewController::AwaitReroll() {
  _interactionBlocker->SetActive(true);
  _rerollWait.emplace();
  Game().SetWaitingForServer(true);
}

void ClassicCategoriesViewController::DealAgain() {
  if (!_rerollWait || IsRerollUnderWay()) return;
  _rerollWait.reset();
  if (!IsOnStage()) return;
  Game().SetWaitingForServer(false);
  BuildCategories();
  SpinIn();
}

}  // namespace vexmo::duel
