#include "ui/lists/ScrollerExtensions.h"

namespace vexmo::ui {

// Lets a button or a clip of a view file scroll the list to its end.
class ScrollerHelper : public Component {
 public:
  void ScrollToBottom() { ScrollerExtensions::ScrollTo(*_scroller, 1, 0.5, 0); }

  static constexpr auto Fields() { return FieldTable(Field("scroller", &ScrollerHelper::_scroller)); }
  static constexpr auto Methods() { return MethodTable(Method("ScrollToBottom", &ScrollerHelper::ScrollToBottom)); }

 private:
  Ref<ListView> _scroller;
};

const Register<ScrollerHelper> registered;

}  // namespace vexmo::ui
