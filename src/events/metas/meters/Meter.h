#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "events/metas/meters/MetersConfig.h"
#include "social/avatar/UserAvatar.h"

namespace vexmo::events {

// One meter: a column that fills up to its target, with a gift on top. The template "Meter".
class Meter : public Component {
 public:
  struct Showing {
    int Score = 0;
    bool IsReached = true;  // else it is faint
    bool IsClaimed = false;
    bool IsCurrent = false;  // the player's face rides on it
    bool IsLast = false;     // it leads to the leaderboard
  };

  void SetMeterData(MeterData data) { _meterData = std::move(data); }
  void Show(const Showing& showing);
  // After Show: it grows anew, and fills from the earlier score to the one shown.
  void AnimateIn(int previousScore, float delay, Action<> onComplete);

  void Update() override;  // keeps its proportions while the window changes

  static constexpr auto Fields() {
    using M = Meter;
    return FieldTable(Field("frame", &M::_frame), Field("top", &M::_top), Field("fill", &M::_fill),
                      Field("gift", &M::_giftBox), Field("checkMark", &M::_checkMark),
                      Field("maxScore", &M::_maxScoreText), Field("score", &M::_scoreText),
                      Field("target", &M::_targetBackground), Field("leaderboardIcon", &M::_leaderboardIcon),
                      Field("group", &M::_group), Field("rider", &M::_rider), Field("avatar", &M::_avatar),
                      Field("emptyColour", &M::_emptyColour), Field("fullColour", &M::_fullColour),
                      Field("barAnimationTime", &M::_barAnimationTime), Field("designedRoom", &M::_designedRoom));
  }

 private:
  static constexpr float AVATAR_HALF_SIZE = 80;

  float ShareOf(int score) const;
  float FullHeight() const;  // grows with the page
  void SetScore(int score);
  void ShowTarget(bool isFull) { _targetBackground->SetColour(isFull ? _fullColour : _emptyColour); }
  void PopGift();
  Routine Animate(int previousScore, float delay, Action<> onComplete);
  Routine AnimateBarTo(float from, float to);

  Ref<GameObject> _frame, _top, _fill, _giftBox, _checkMark, _leaderboardIcon, _rider;
  Ref<Text> _maxScoreText, _scoreText;
  Ref<Image> _targetBackground;
  Ref<CanvasGroup> _group;
  Ref<social::UserAvatar> _avatar;
  Colour _emptyColour, _fullColour;
  float _barAnimationTime = 1.5f;
  float _designedRoom = 0;  // that the configured heights are meant for; 0: any
  MeterData _meterData;
  float _growth = 1, _share = 0;  // of the frame and of what fills it
  Showing _showing;
};

}  // namespace vexmo::events
