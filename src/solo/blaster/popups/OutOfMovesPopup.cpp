#include "solo/blaster/popups/OutOfMovesPopup.h"

#include "economy/currency/ChangeCurrencyBalanceData.h"
#include "solo/blaster/BlockPuzzleBridge.h"
#include "solo/blaster/scene/LevelManager.h"
#include "solo/blaster/scene/PuzzleSettings.h"
#include "tracking/typed/TrackingApi.h"

namespace vexmo::solo {

const RegisterComponent<OutOfMovesPopup> outOfMovesPopup("OutOfMovesPopup");

void OutOfMovesPopup::Awake() {
  PuzzlePopup::Awake();
  const LevelManager& manager = *LevelManager::Instance();
  const int price = PuzzleSettings::Instance().ContinueCost(manager.FailAttempts() - 1);
  _targets->Show(manager.Table().Puzzle().Targets());
  _amount->Content = fmt::format("+{}", PuzzleSettings::Instance().ExtraMoves);
  _price->Content = std::to_string(price);
  _buyButton->OnClick.Add(
      {this, [this, price] {
         BlockPuzzleBridge::PurchaseByGlints(price, "BlasterOutOfMoves", {this, &OutOfMovesPopup::Continue});
       }});
  _videoButton->OnClick.Add({this, [this] {
                               BlockPuzzleBridge::ShowRewardedVideo(VideoPlacement, {this, &OutOfMovesPopup::Continue});
                             }});
  tracking::TrackingApi::Trackeconomy_precursor(economy::ChangeCoinBalanceData::ReasonBlasterExtraMoves, "popup");
}

void OutOfMovesPopup::Update() {
  _videoButton->Object().SetActive(BlockPuzzleBridge::IsRewardedVideoReady(VideoPlacement));
}

void OutOfMovesPopup::Continue() { Hide({LevelManager::Instance(), &LevelManager::ContinueWithExtraMoves}); }

void OutOfMovesPopup::OnClose() { Hide({LevelManager::Instance(), &LevelManager::SetGameover}); }

}  // namespace vexmo::solo
