#include "duel/view/GameViewModel.h"

#include "engine/core/Log.h"
#include "services/extensions/StringExtensions.h"

namespace vexmo::duel {

ClassicDefaultGameViewModel::ClassicDefaultGameViewModel(std::string startSource, std::string roomId,
                                                         bool isMatchmaking)
    : StartSource(std::move(startSource)), RoomId(std::move(roomId)), IsMatchmaking(isMatchmaking) {
  if (StartSource.empty()) Log::Error("[GameViewModel] Type:ClassicDefault Start reason is missing");
}

std::string ClassicDefaultGameViewModel::ToString() const {
  return fmt::format("[GameViewModel] Type:ClassicDefault RoomId:{} IsMatchmaking:{}", RoomId,
                     services::TrueOrFalse(IsMatchmaking));
}

}  // namespace vexmo::duel
