#include "solo/blaster/map/BlasterModeController.h"

#include "solo/blaster/BlasterModeService.h"
#include "solo/blaster/BlockPuzzleBridge.h"
#include "tracking/typed/TrackingParameters.h"
#include "ui/system/UISystem.h"

namespace vexmo::solo {

MapMode& BlasterModeController::Mode() const { return BlasterModeService::Instance(); }

void BlasterModeController::OnEnable() {
  if (_core != Core::Closing) return;
  _core = Core::Closed;
  CallAfter(0, [this] { Shown(); });  // by then the avatar and the bar are awake too
}

void BlasterModeController::Navigateback(bool triggeredByAndroidBack) {
  if (_core == Core::Closed) ChapterMapController::Navigateback(triggeredByAndroidBack);
}

void BlasterModeController::OpenLevel(bool isVideoEntry) {
  BlasterModeService::Instance().PlayedUsingEnergy = !isVideoEntry;
  _core = Core::Open;
  BlockPuzzleBridge::GameViewOpen().Remove({this, &BlasterModeController::CoreOpened});
  BlockPuzzleBridge::GameViewOpen().Add({this, &BlasterModeController::CoreOpened});
  BlockPuzzleBridge::OnClose().Remove({this, &BlasterModeController::CoreClosed});
  BlockPuzzleBridge::OnClose().Add({this, &BlasterModeController::CoreClosed});
  BlockPuzzleBridge::OpenCore();
}

void BlasterModeController::CoreOpened() {
  auto& service = BlasterModeService::Instance();
  if (service.IsOpenEventOver() || service.IsChapterCompleted())  // on another device
    return BlockPuzzleBridge::CloseCore();
  BlockPuzzleBridge::LoadLevel(service.GetCurrentAggregatedLevel());
}

void BlasterModeController::CoreClosed() {
  if (_core != Core::Open) return;
  _core = Core::Closing;
  tracking::TrackingParameters::EndGameRound();  // of a level that was left before its first move
  ui::UISystem::Instance()->UnloadSceneAndGoBackToMainScene(BlockPuzzleBridge::SceneName, true);
}

void BlasterModeController::Closed() {
  if (_core == Core::Open) BlockPuzzleBridge::CloseCore();  // a link took the map away, and with it the way back
  BlasterModeService::Instance().LeaveBlasterMode();
}

const Register<BlasterModeController> registered;

}  // namespace vexmo::solo
