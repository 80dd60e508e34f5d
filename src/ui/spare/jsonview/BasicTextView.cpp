/*
 * Passes the text of a TextView on to a Text component, which CompleteTemplate takes from the same
 * object when none is set.
 */
#include "engine/canvas/Text.h"
#include "ui/spare/jsonview/TextView.h"

namespace vexmo::ui {

class BasicTextView : public TextView {
 public:
  void SetText(const std::string& text) override { _text->Content = text; }

  void CompleteTemplate() override {
    if (!_text) _text = GetComponent<Text>();
  }

  static constexpr auto Fields() { return FieldTable(Field("text", &BasicTextView::_text)); }

 private:
  Ref<Text> _text;
};

const Register<BasicTextView> registered;

}  // namespace vexmo::ui
