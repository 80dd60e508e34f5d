/*
 * Shows the time left as the fill amount of one image, handing the share on unchanged: 0.25 leaves
 * a quarter filled.
 */
#include "engine/canvas/Image.h"
#include "questions/timer/TimerUI.h"

namespace vexmo::questions {

// A ring that empties.
class TimerUICircle : public TimerUI {
 public:
  void UpdateTimer(float normalizedTime) override { _image->SetFillAmount(normalizedTime); }

  static constexpr auto Fields() { return FieldTable(Field("image", &TimerUICircle::_image)); }

 private:
  Ref<Image> _image;
};

const Register<TimerUICircle> registered;

}  // namespace vexmo::questions
