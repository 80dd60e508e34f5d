#pragma once

#include "questions/answers/QuestionAnswerPercentageComponent.h"

namespace vexmo::questions {

// A bar for the share of players who chose an answer, with a label that rides on its end.
class QuestionAnswerStats : public Component {
 public:
  void Show(int percentage, SpriteRef picture, bool animate);
  void Hide() { Object().SetActive(false); }
  void SetAsCorrect() { _bar->SetColour(_correctColorTop); }
  void SetAsWrong() { _bar->SetColour(_wrongColorTop); }
  void SetAsDefault() { _bar->SetColour(_defaultColorTop); }
  float GetPercentComponentPosX(float fraction) const;  // from the bar's middle

  static constexpr auto Fields() {
    using S = QuestionAnswerStats;
    return FieldTable(Field("barMask", &S::_barMask), Field("bar", &S::_bar), Field("label", &S::_percentageComponent),
                      Field("correctColour", &S::_correctColorTop), Field("wrongColour", &S::_wrongColorTop),
                      Field("defaultColour", &S::_defaultColorTop));
  }

 private:
  void ShowShare(int percentage, float fill);

  Ref<GameObject> _barMask;
  Ref<Image> _bar;
  Ref<QuestionAnswerPercentageComponent> _percentageComponent;
  Colour _correctColorTop;
  Colour _wrongColorTop;
  Colour _defaultColorTop;
};

}  // namespace vexmo::questions
