#pragma once

#include "duel/room/PlayerTurnModel.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"

namespace vexmo::duel {

// One player's half of a row of the overview: a mark for each question, or a word in their place.
class RoundStatsPlayerRoundComponent : public Component {
 public:
  // The first `limit` answers of the turn, if there is one. A tap on a mark tells its place. With a name of the round
  // the screen reader stops at each.
  void ShowQuestionResults(const std::optional<PlayerTurnModel>& turn, int limit, const Action<int>& onTap,
                           const std::string& spokenRound = "");
  void ShowStatusTag(bool isShown) { _statusTag->SetActive(isShown); }

  static constexpr auto Fields() {
    using P = RoundStatsPlayerRoundComponent;
    return FieldTable(Field("results", &P::_questionResults), Field("statusTag", &P::_statusTag),
                      Field("correct", &P::_correctSprite), Field("wrong", &P::_wrongSprite));
  }

 private:
  std::vector<Ref<Button>> _questionResults;  // each with an image in it
  Ref<GameObject> _statusTag;
  SpriteRef _correctSprite, _wrongSprite;
  bool _hasShown = false;
};

}  // namespace vexmo::duel
