#pragma once

namespace vexmo::duel {

// What the duel's screens are playing: a duel or a special quiz.
enum class GameBehaviourType { Invalid, ClassicDefault, ClassicSpecial };

}  // namespace vexmo::duel
