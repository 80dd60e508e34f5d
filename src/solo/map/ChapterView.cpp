/*
 * Sets a chapter's nodes on the places of its land and redraws them as the avatar arrives. Init
 * has to run first, because positions and updates both read the nodes that it makes.
 */
#include "solo/map/ChapterView.h"

#include "engine/objects/ComponentClass.h"
#include "engine/objects/Template.h"
#include "solo/Lists.h"
#include "solo/map/MapMode.h"

namespace vexmo::solo {

void ChapterView::Init(MapMode& mode, const MapLevelView& nodeTemplate) {
  _levelCount = mode.NodeCount();
  for (int index = 0; index < _levelCount; ++index) {
    // A level without a place gets no node but still counts: with 8 places for 10 levels, no node
    // is marked as the end.
    if (index >= int(_places.size())) {
      Log::Warning("Prefab does not have enough levels compared to level config");
      continue;
    }
    MapLevelView& level = Instantiate(nodeTemplate, _land);
    level.Object().Name = fmt::format("Node{}", index + 1);
    level.Object().MoveToBack();  // what is further up the path lies behind
    level.Transform().AnchoredPosition = _places[index];
    level.Init(index, index < mode.Progress().seenCompletedLevels, index + 1 == _levelCount);
    _levels.push_back(level);
  }
  if (_backgroundThemeLoader) _backgroundThemeLoader->Init(mode.Look());
  services::Broadcaster::Subscribe<AvatarPositionReachedMessage>().Do({this, &ChapterView::UpdateLevels});
}

Vector3 ChapterView::GetLevelPosition(int levelIndex) const {
  return AtOrLast(_levels, levelIndex)->Transform().ToWorld({0, _standHeight});
}

void ChapterView::UpdateLevels(const AvatarPositionReachedMessage& message) {
  // The node where the avatar stays is the next to be played, so it is drawn as open: a last
  // arrival at 5 completes nodes 0 to 4.
  const bool stays = message.PositionState == AvatarPositionReachedMessage::State::Last;
  for (int index = 0; index <= message.Index && index < int(_levels.size()); ++index)
    _levels[index]->Init(index, !stays || index < message.Index, index + 1 == _levelCount);
}

const Register<ChapterView> registered;

}  // namespace vexmo::solo
