#pragma once

#include "engine/objects/ComponentClass.h"
#include "multiplayer/rooms/IRoom.h"

namespace vexmo::shell {

enum class RateusGameMode { Debug, Classic, Party };
constexpr auto Enumerators(RateusGameMode) {
  using enum RateusGameMode;
  return std::to_array<std::pair<std::string_view, RateusGameMode>>(
      {{"Debug", Debug}, {"Classic", Classic}, {"Party", Party}});
}

enum class RateUsDialogClicked { Dismissed, LaterClicked, AppStoreRating, DidSendFeedback };
constexpr auto Enumerators(RateUsDialogClicked) {
  using enum RateUsDialogClicked;
  return std::to_array<std::pair<std::string_view, RateUsDialogClicked>>({{"Dismissed", Dismissed},
                                                                          {"LaterClicked", LaterClicked},
                                                                          {"AppStoreRating", AppStoreRating},
                                                                          {"DidSendFeedback", DidSendFeedback}});
}

// Asks for a rating after a good game, and seldom. The dates stand in the preferences; the component in the game scene
// sets the first of them.
class RateusPopupHelper : public Component {
 public:
  // Classic goes by the rooms of the last refresh.
  static bool TryShowRateUsPopup(RateusGameMode mode, const std::vector<multiplayer::RoomPtr>& rooms = {});
  static void TriggerPopup(RateusGameMode mode);       // whatever the rules say
  static void RegisterPartyRoundCompleted(int place);  // the winner's is 1
  static void SetPopupClosed(RateUsDialogClicked reason, int stars, const std::string& feedback, RateusGameMode mode);

  void Start() override;
};

}  // namespace vexmo::shell
