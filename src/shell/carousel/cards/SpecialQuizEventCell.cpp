/*
 * Draws the carousel cell of a special quiz on top of the shared quiz cell, adding its colours,
 * its subtitle and either an ended label or the time left.
 */
#include "shell/carousel/cards/QuizEventCell.h"

namespace vexmo::shell {

namespace {

class SpecialQuizEventCell : public QuizEventCell {
 public:
  static constexpr auto Fields() {
    using C = SpecialQuizEventCell;
    return ExtendFields<QuizEventCell>(Field("ended", &C::_eventEndedLabel), Field("specialColours", &C::_colorSQ),
                                       Field("monthlyColours", &C::_colorMQ));
  }

 private:
  void Init() override {
    QuizEventCell::Init();
    const auto& colours = IsMonthly() ? _colorMQ : _colorSQ;
    // at() throws std::out_of_range when a list has fewer than two colours, so both lists must be
    // filled in.
    _backgroundGradient->SetGradientColors(colours.at(0), colours.at(1));
    _description->Content = EscapeMarkup(Quiz().subName.value_or(""));
    _eventEndedLabel->SetActive(Is(EventViewEventState::Finished));
    if (Is(EventViewEventState::Finished))
      HideTimeLeft();
    else
      ShowTimeLeft(Quiz().GetExpireTime());
  }

  Ref<GameObject> _eventEndedLabel;
  std::vector<Colour> _colorSQ, _colorMQ;  // top and bottom
};

}  // namespace

const Register<SpecialQuizEventCell> registered;

}  // namespace vexmo::shell
