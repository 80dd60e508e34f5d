/*
 * Runs the choice of a category from the deal to the tap. SetModel fills the cards, and showing
 * the view spins them in. A tap hands the category's id to the game, while a reroll blocks input,
 * asks the server and waits until DealAgain finds new categories in the room. The blocker and
 * _rerollWait are the shared state: the first decides whether input counts, the second whether
 * this view is waiting for a reroll. The room itself tells whether a reroll is still open, so the
 * wait can be taken up again on a later visit.
 */
#include <fmt/ranges.h>

#include <optional>

#include "ads/PlacementName.h"
#include "backend/HubModules.h"
#include "duel/categories/CategoryChoices.h"
#include "duel/config/ClassicGameConfig.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "duel/session/MultiplayerFrameworkProvider.h"
#include "duel/view/ClassicGameViewController.h"
#include "duel/view/GameSubView.h"
#include "economy/counters/CurrencyCounter.h"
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
#include "ui/overlays/LoadingOverlay.h"

namespace vexmo::duel {

using services::CurrencyType;
using services::GameSounds;
using services::Localisation;

namespace {

ClassicGameConfig Config() { return backend::ClientProperty<ClassicGameConfig>(ClassicGameConfig::key); }

void OpenShop(CurrencyType type) { economy::ShopHelper::OpenShopPopup(type, true); }

}  // namespace

// The stage on which the player opens a round with one of three categories, or has three others dealt for coins or a
// video.
class ClassicCategoriesViewController : public GameSubView {
 public:
  void SetModel(const ui::ViewModelRef&) override {
    GameSounds::PlayChooseCategoryIn(0);
    // A price of 0 or less also hides the buttons, and the coin counter goes with them.
    const bool offersReroll = !platform::ScreenReader::Get().IsEnabled() && Config().IsRerollCategoriesEnabled() &&
                              _rerolls->GetIncreasingRerollPrice() > 0;
    _rerolls->Object().SetActive(offersReroll);
    _coinCounter->Object().SetActive(offersReroll);
    if (offersReroll) _coinCounter->Init(CurrencyType::Coins, this, economy::ShopHelper::IsCoinsAvailable(), OpenShop);

    BuildCategories();
    // Without a round manager the title falls back to the one for later rounds.
    const bool opensDuel = RoundManager() && RoundManager()->RoundIndex() == 0;
    _headerText->Content = opensDuel ? Localisation::Text("game_you_go_first") : Localisation::Text("GAME_YOUR_MOVE");
  }

  std::string GetTrackingValue() const override { return fmt::format("{}", fmt::join(_categoryIds, ", ")); }

  void Awake() override {
    using V = ClassicCategoriesViewController;
    OnWillShow.Add({this, &V::SpinIn});
    OnWillHide.Add({this, &V::SpinOut});
    // Buying follows the same rule as tapping a card, so no reroll can be paid for while the
    // blocker is up.
    _rerolls->Init({.prices = Config().RerollCategoryCost,
                    .reason = economy::ChangeCoinBalanceData::ReasonClassicReroll,
                    .placement = ads::PlacementName::RewardedVideoClassicRerollCategory,
                    .onReroll = {this, [this](int) { RequestReroll(); }},
                    .canBuy = {this, [this] { return TakesChoice(); }}});
    // A refresh of the rooms can bring in a reroll made elsewhere, so it leads to the same check
    // as the answer to our own request.
    services::Broadcaster::Subscribe<multiplayer::RefreshRoomsCompleted>().Do(
        {this, [this](const multiplayer::RefreshRoomsCompleted&) { DealAgain(); }});
  }

  static constexpr auto Fields() {
    using V = ClassicCategoriesViewController;
    return ExtendFields<UIViewController>(Field("choices", &V::_categoryChoices), Field("title", &V::_headerText),
                                          Field("rerolls", &V::_rerolls), Field("coins", &V::_coinCounter),
                                          Field("blocker", &V::_interactionBlocker));
  }

 private:
  std::vector<questions::CategoryDataModel> Offered() const {
    const auto room = Game().TryGetCurrentRoom();
    // An empty list stands for "nothing to deal", and BuildCategories then leaves the cards as
    // they are.
    if (!room || !RoundManager()) return {};
    return Duel::GetQuestionsData(*room).rounds.at(RoundManager()->RoundIndex()).categories;
  }

  void BuildCategories() {
    const auto categories = Offered();
    if (categories.empty()) return;
    // Offered gave categories, so the room and the round manager exist and need no check here. As
    // this runs on each deal, the buttons go as soon as the 20th reroll of the round has been
    // dealt.
    if (DuelHistory::CountRerolls(*Game().TryGetCurrentRoom(), RoundManager()->RoundIndex()) >= DuelRules::MostRerolls)
      _rerolls->Object().SetActive(false);  // the server deals no more
    _categoryIds.clear();
    // In the same order as the cards, because OnCategoryTapped looks up the id by the card's
    // place.
    for (const auto& category : categories) _categoryIds.push_back(category.id);
    _categoryChoices->BuildUI(categories, {this, &ClassicCategoriesViewController::OnCategoryTapped});
  }

  void SpinIn() {
    // The cards on show are about to be replaced, so they leave and input stays blocked until
    // DealAgain.
    if (IsRerollUnderWay()) {
      _categoryChoices->SpinOutCarousels();
      return AwaitReroll();
    }
    _interactionBlocker->SetActive(true);
    // Only the first to stop: a later one would lift the block that a reroll has set.
    const auto release = [this, isFirst = std::make_shared<bool>(true)] {
      // The flag is shared by all copies of the action: the first call finds true and leaves
      // false, so the calls of the other carousels do nothing.
      if (std::exchange(*isFirst, false)) _interactionBlocker->SetActive(false);
    };
    _categoryChoices->SpinCarousels({this, release});
  }

  void SpinOut() {
    // Only this view's wait ends. A reroll that is still open is found again by SpinIn at the next
    // visit.
    _rerollWait.reset();
    _categoryChoices->SpinOutCarousels();
    _coinCounter->Object().SetActive(false);
  }

  void OnCategoryTapped(int option) {
    if (!TakesChoice()) return;
    // Set before the choice is passed on, so that a second tap fails in TakesChoice.
    _interactionBlocker->SetActive(true);
    using Variables = tracking::AssertedTrackingVariables;
    tracking::TrackingMethods::EvaluateEvent("CategorySelected",
                                             {Variables::GetGenericString("Version", "New Category Selector"),
                                              Variables::GetGenericInt("Option", option, 0)});
    GameSounds::PlayChooseCategoryOut(0);
    GameSounds::PlayQuestionCategoryCardDrop(0.2f);
    Game().SelectCategoryById(_categoryIds.at(option));
  }

  bool TakesChoice() const { return IsOnStage() && !_interactionBlocker->IsActive(); }

  void RequestReroll() {
    if (!IsOnStage()) return;
    // The wait has to stand before the request goes out: DealAgain ignores an answer that finds
    // neither a wait nor changed categories.
    AwaitReroll();
    MultiplayerFrameworkProvider::Instance().GetService()->GameSessionModule.Reroll(
        Game().DuelModel()->RoomId, {this, &ClassicCategoriesViewController::DealAgain});
  }

  // Also one from an earlier visit: the server would refuse a turn in a category that it replaces.
  bool IsRerollUnderWay() const {
    const auto room = Game().TryGetCurrentRoom();
    const auto* last =
        room ? Duel::GetLastCommandInvocation(*room, {ReRollQuestionsCommand::Name, RerollOutcomeCommand::Name})
             : nullptr;
    // A request that is the latest of the two commands has no outcome yet. Request then outcome
    // means finished, and a further request means under way again.
    return last && last->Command == ReRollQuestionsCommand::Name;
  }

  void AwaitReroll() {
    _interactionBlocker->SetActive(true);
    _rerollWait.emplace();
    Game().SetWaitingForServer(true);
  }

  // After a reroll here or on another device.
  void DealAgain() {
    // Compares ids in order: if a, b, c are on show and the room now holds d, e, f, the cards are
    // out of date even though nobody waited here.
    const bool isOfferOld =
        IsOnStage() && !std::ranges::equal(Offered(), _categoryIds, {}, &questions::CategoryDataModel::id);
    // Most refreshes end here, as they change nothing for this view. With a wait set, the cards
    // come back even if the categories are the same, or the view would stay blocked.
    if (IsRerollUnderWay() || (!_rerollWait && !isOfferOld)) return;
    _rerollWait.reset();
    // Off the stage there is nothing to spin, and the next SetModel builds from the room anyway.
    if (!IsOnStage()) return;
    Game().SetWaitingForServer(false);
    BuildCategories();
    // Also lifts the blocker once the first carousel stops.
    SpinIn();
  }

  Ref<CategoryChoices> _categoryChoices;
  Ref<Text> _headerText;
  Ref<solo::RerollButtons> _rerolls;
  Ref<GameObject> _interactionBlocker;
  Ref<economy::CurrencyCounter> _coinCounter;

  // What is on show now, which may be older than what the room holds.
  std::vector<std::string> _categoryIds;
  // Doubles as the flag for a reroll in progress: holding an overlay means waiting, and reset ends
  // both.
  std::optional<ui::LoadingOverlay> _rerollWait;
};

const Register<ClassicCategoriesViewController> registered;

}  // namespace vexmo::duel
