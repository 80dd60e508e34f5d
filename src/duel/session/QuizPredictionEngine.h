#pragma once

#include "multiplayer/engine/PredictionMultiplayerEngine.h"

namespace vexmo::duel {

// Every command just enters the history, from which all else about a duel follows.
class QuizPredictionEngine : public multiplayer::PredictionMultiplayerEngine {};

}  // namespace vexmo::duel
