/*
 * Declares a single mark, which layers the result of an answer with optional goal and highscore
 * icons. Its owner calls Init first and then sets the icons and the result independently of each
 * other.
 */
#pragma once

#include "engine/canvas/Image.h"

namespace vexmo::events {

// One question's place in the streak bar.
class StreakMark : public Component {
 public:
  void Init(bool active, int questionCount);
  void SetAnswered(bool correct);
  void Unmark();
  void SetGoal(bool show, const SpriteRef& icon) { ShowIcon(*_goalIcon, show, icon); }
  void SetHighscore(bool show, const SpriteRef& icon) { ShowIcon(*_highscoreIcon, show, icon); }

  static constexpr auto Fields() {
    using M = StreakMark;
    return FieldTable(Field("mark", &M::_mark), Field("correct", &M::_correct), Field("wrong", &M::_wrong),
                      Field("goal", &M::_goalIcon), Field("highscore", &M::_highscoreIcon),
                      Field("sizeUnderSixteen", &M::_sizeUnderSixteen), Field("sizeOverFifteen", &M::_sizeOverFifteen));
  }

 private:
  // Shared by both icons. A null icon hides the image but leaves its last sprite in place.
  static void ShowIcon(Image& image, bool show, const SpriteRef& icon);

  Ref<Image> _mark, _goalIcon, _highscoreIcon;
  SpriteRef _correct, _wrong;
  // Width and height alike, chosen by the length of the run.
  float _sizeUnderSixteen = 0, _sizeOverFifteen = 0;
};

}  // namespace vexmo::events
