#pragma once

#include "engine/canvas/Image.h"
#include "events/shell/EventMainViewComponents.h"
#include "events/shell/PurchaseEntryPopup.h"
#include "ui/displayers/UISequenceDisplayer.h"

namespace vexmo::events {

class EnergySystem;
class GameEventService;

struct EventMainViewModel : ui::IViewModel {
  GameEventService* Service = nullptr;
  std::shared_ptr<events::EnergySystem> EnergySystem;  // none for a claim
};

// The screen of an open event: a top bar, and below it the meta, the game or the leaderboard.
class EventMainView : public ui::UIViewController {
 public:
  Event<> OnLeaderboardButtonPressed;  // after the leaderboard was opened; listeners end with the event

  void SetModel(const ui::ViewModelRef& viewModel) override;
  void ShowComponent(const ui::UIViewController* viewTemplate, Action<ui::UIViewController*> onCreated,
                     const ui::ViewModelRef& model = {});
  void EnableTopBarComponents(const TopBarComponents& components);
  void ChangeLeaderBoardSortingOrder(std::optional<int> order) { _leaderBoardCanvas->SortingOrder = order; }
  // With energy, or else through a popup, which may answer no several times before it answers yes.
  void PurchaseEntry(Action<EventPurchaseData> onResult, PurchaseEntryBadgeModel badge);
  void OnLeaderboardButton();
  void OnBackButton();
  events::EnergySystem* EnergySystem() const { return _model ? _model->EnergySystem.get() : nullptr; }

  // Going back is up to the component that shows. Only the runner closes the shell.
  void Navigateback(bool = false) override { OnBackButton(); }
  void Close() { UIViewController::Navigateback(); }

  void Awake() override;

  static constexpr auto Fields() {
    using V = EventMainView;
    return ExtendFields<UIViewController>(
        Field("displayer", &V::_displayer), Field("currencyCounter", &V::_currencyCounter),
        Field("backButton", &V::_backButton), Field("leaderboardButton", &V::_leaderboardButton),
        Field("leaderboardButtonDisabled", &V::_leaderboardButtonDisabled),
        Field("leaderboardCanvas", &V::_leaderBoardCanvas), Field("leaderboardIcon", &V::_leaderboardIcon),
        Field("energyBar", &V::_energyBar), Field("spacing", &V::_spacing), Field("arrowUp", &V::_arrowUp),
        Field("arrowDown", &V::_arrowDown), Field("purchaseEntryPopup", &V::_purchaseEntryPopup));
  }

 private:
  void UpdateLeaderboard();

  Ref<ui::UISequenceDisplayer> _displayer;
  Ref<economy::CurrencyCounter> _currencyCounter;
  Ref<ui::VXButton> _backButton, _leaderboardButton;
  Ref<GameObject> _energyBar, _leaderboardButtonDisabled, _spacing;
  Ref<vexmo::Canvas> _leaderBoardCanvas;
  Ref<Image> _leaderboardIcon;
  SpriteRef _arrowUp, _arrowDown;
  Ref<PurchaseEntryPopup> _purchaseEntryPopup;
  std::shared_ptr<EventMainViewModel> _model;
  DelayedCall _energyCheck;
};

}  // namespace vexmo::events
