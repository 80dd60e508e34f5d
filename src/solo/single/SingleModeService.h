#pragma once

#include "solo/chapters/ChapterModeService.h"
#include "solo/single/SingleModeConfig.h"
#include "solo/single/SingleModeLocalDataWrapper.h"

namespace vexmo::solo {

extern template class ChapterModeService<SingleModeConfig, account::SingleModeProgress>;

// The quiz levels and bosses. A level is paid for when it is entered, and the event is pinned while its map is open.
class SingleModeService : public ChapterModeService<SingleModeConfig, account::SingleModeProgress> {
 public:
  SingleModeService();
  static SingleModeService& Instance();

  bool StartSingleMode(const std::string& entryPoint);  // false when no event runs
  void LeaveSingleMode() { LeaveMap(); }
  bool SeenSingleMode() const { return Progress().startedSingleMode; }

  std::string GetEventName() override;
  std::string GetPrefabPath(const std::string& name) { return names.viewFolder + "/" + GetEventNameKey() + "/" + name; }
  const SingleModeLevelConfig& GetCurrentLevel();
  bool ChapterCompletedAndSeen() override;

  economy::Offer OfferEntry() override;
  void RegisterVictory();
  void RegisterLoss();

  solo::SingleModeLocalDataWrapper& SingleModeLocalDataWrapper() {
    return _localData ? *_localData : _localData.emplace();
  }

 protected:
  void Dispose() override;
  void ResetOwnProgress() override;

 private:
  std::optional<solo::SingleModeLocalDataWrapper> _localData;
};

}  // namespace vexmo::solo
