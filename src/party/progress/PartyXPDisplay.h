#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "party/model/PartyProgressionManager.h"

namespace vexmo::party {

class LevelUpRewardController;

// A level and the way to the next, as a bar ("PartyXPBar") or a ring ("PartyXPRing"). Levels count from 0.
class PartyXPDisplay : public Component {
 public:
  void SetProgress(int level, float progress);
  void SetBarProgress(float progress, bool isEmptying = false);
  void SetLevelText(int level);
  void SetXPText(int xp);
  // Through every level in between; the box hears of each.
  void AnimateProgress(const PartyXPChangeData& change, float delay, Action<> finished = {}, bool fadeIn = false);
  GameObject& ReceiveRewardPosition() const { return *_receiveRewardPosition; }

  void Start() override;

  static constexpr auto Fields() {
    using D = PartyXPDisplay;
    return FieldTable(Field("group", &D::_canvasGroup), Field("level", &D::_level), Optional("xp", &D::_xp),
                      Optional("levelUpReward", &D::_levelUpReward), Field("isProfile", &D::_isProfile),
                      Field("fill", &D::_fill), Optional("circleDot", &D::_circleDot),
                      Field("levelMarker", &D::_levelMarker), Field("receivePosition", &D::_receiveRewardPosition),
                      Field("emptyDuration", &D::_emptyDuration));
  }

 private:
  Routine Animate(PartyXPChangeData change, float delay, Action<> finished, bool fadeIn);
  Routine EmptyDisplay();
  void SetFillReversed(bool isReversed);
  void NewLevelReached(int level);

  Ref<CanvasGroup> _canvasGroup;
  Ref<Text> _level, _xp;
  Ref<LevelUpRewardController> _levelUpReward;
  bool _isProfile = false;
  Ref<Image> _fill;
  Ref<GameObject> _circleDot;  // only a ring has one
  Ref<GameObject> _levelMarker, _receiveRewardPosition;
  float _emptyDuration = 0.01f;
};

}  // namespace vexmo::party
