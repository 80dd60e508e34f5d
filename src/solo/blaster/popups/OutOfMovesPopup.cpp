/*
 * Offers to go on with a level for coins or a video. Awake takes the targets and the number of
 * failed attempts from LevelManager and builds the offer from them. Both ways of paying lead to
 * Continue, while closing leads to SetGameover. Either one is handed to Hide, so LevelManager acts
 * only after the popup has faded out.
 */
#include "economy/currency/ChangeCurrencyBalanceData.h"
#include "solo/blaster/BlockPuzzleBridge.h"
#include "solo/blaster/popups/PuzzlePopup.h"
#include "solo/blaster/scene/LevelManager.h"
#include "solo/blaster/scene/PuzzleSettings.h"
#include "solo/blaster/scene/TargetRow.h"
#include "tracking/typed/TrackingApi.h"

namespace vexmo::solo {

// Offers more moves, for coins or a video. Closing it loses the level.
class OutOfMovesPopup : public PuzzlePopup {
 public:
  static constexpr const char* VideoPlacement = "RVBlasterOutOfMoves";

  void Awake() override {
    // The base wires the close button and starts the opening fade, so its Awake has to be called
    // from here.
    PuzzlePopup::Awake();
    const LevelManager& manager = *LevelManager::Instance();
    // The price depends on the attempts, counted from 0: one failed attempt asks for
    // ContinueCost(0), three ask for ContinueCost(2).
    const int price = PuzzleSettings::Instance().ContinueCost(manager.FailAttempts() - 1);
    // Read from the puzzle in play, not from the level's own list as in the start popup.
    _targets->Show(manager.Table().Puzzle().Targets());
    _amount->Content = fmt::format("+{}", PuzzleSettings::Instance().ExtraMoves);
    _price->Content = std::to_string(price);
    const economy::Offer moves{.Reason = "BlasterOutOfMoves",
                               .Price = price,
                               .Deliver = {this, &OutOfMovesPopup::Continue},
                               .RefundReason = "BlasterOutOfMoves"};
    _buyButton->OnClick.Add({this, [moves] { BlockPuzzleBridge::PurchaseByGlints(moves); }});
    _videoButton->OnClick.Add(
        {this, [this] {
           BlockPuzzleBridge::ShowRewardedVideo(VideoPlacement, {this, &OutOfMovesPopup::Continue});
         }});
    // Tracked as the popup appears, whether or not anything is bought afterwards.
    tracking::TrackingApi::Trackeconomy_precursor(economy::ChangeCoinBalanceData::ReasonBlasterExtraMoves, "popup");
  }

  // A video can become ready, or stop being so, while the popup is open.
  void Update() override { _videoButton->Object().SetActive(BlockPuzzleBridge::IsRewardedVideoReady(VideoPlacement)); }

  static constexpr auto Fields() {
    using O = OutOfMovesPopup;
    return ExtendFields<PuzzlePopup>(Field("targets", &O::_targets), Field("amount", &O::_amount),
                                     Field("price", &O::_price), Field("buyButton", &O::_buyButton),
                                     Field("videoButton", &O::_videoButton));
  }

 protected:
  // The base wired its close button to this virtual method, so a tap on it ends the level instead
  // of merely hiding the popup.
  void OnClose() override { Hide({LevelManager::Instance(), &LevelManager::SetGameover}); }

 private:
  void Continue() { Hide({LevelManager::Instance(), &LevelManager::ContinueWithExtraMoves}); }

  Ref<TargetRow> _targets;
  Ref<Text> _amount, _price;
  Ref<ui::VXButton> _buyButton, _videoButton;
};

const Register<OutOfMovesPopup> registered;

}  // namespace vexmo::solo
