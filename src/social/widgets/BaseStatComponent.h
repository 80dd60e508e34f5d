#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Tween.h"

namespace vexmo::social {

// A labelled number that counts up from the one it showed last.
class BaseStatComponent : public Component {
 public:
  // An empty label leaves the one that is there.
  virtual void Show(const std::string& label, double value, const std::string& suffix, bool animate, double delay = 0);
  virtual void Show(int position, const std::string& label, int value, const std::string& suffix, bool animate,
                    double delay = 0);

  float GetHeight() const { return Transform().Size().y; }

  static constexpr auto Fields() {
    using S = BaseStatComponent;
    return FieldTable(Field("value", &S::_statText), Field("label", &S::_labelText),
                      Optional("number", &S::_numberText));
  }

 private:
  void CountTo(double value, bool animate, double delay, std::function<std::string(double)> write);

  Ref<Text> _statText, _labelText, _numberText;
  double _value = 0;
  Tween _counting;
};

class LabelStatComponent : public BaseStatComponent {};

}  // namespace vexmo::social
