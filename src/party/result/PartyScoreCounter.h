#pragma once

#include "engine/canvas/Image.h"
#include "party/result/PartyScoreCounterItem.h"

namespace vexmo::party {

class PartyEventData;

// Adds a round's score up line by line: the answers, the bonus for the place, the boost.
class PartyScoreCounter : public Component {
 public:
  void Init(const PartyEventData& event);
  Routine AnimateScore();
  void Reset();

  static constexpr auto Fields() {
    using C = PartyScoreCounter;
    return FieldTable(Field("total", &C::_totalScore), Field("lines", &C::_scoreItemArea),
                      Field("outline", &C::_ticketScoreBonusOutline), Field("line", &C::_standardLine),
                      Field("ticketLine", &C::_ticketLine));
  }

 private:
  Routine DoTicketBoostCelebration(float duration, int count, float delay);

  Ref<PartyScoreCounterDisplay> _totalScore;
  Ref<GameObject> _scoreItemArea;
  float _scoreAreaOriginY = 0;
  Ref<Image> _ticketScoreBonusOutline;
  Ref<PartyScoreCounterItem> _standardLine, _ticketLine;
  std::vector<PartyScoreCounterData> _scoreDataList;
};

}  // namespace vexmo::party
