#pragma once

#include "party/round/PartyAvatarAnswerController.h"
#include "solo/single/SingleModeGameData.h"

namespace vexmo::solo {

// Keeps an answer marker for each opponent. A boss's answer is told by its ring, so its marker stays hidden.
class SingleModeAnswerController : public Component {
 public:
  void InitAvatars(const SingleModeGameData& gameData);
  void HideAllMarkers();

  static constexpr auto Fields() { return FieldTable(Field("marker", &SingleModeAnswerController::_markerTemplate)); }

 private:
  Ref<party::PartyAvatarMarker> _markerTemplate;
  std::vector<Ref<party::PartyAvatarMarker>> _instantiatedMarkers;
};

}  // namespace vexmo::solo
