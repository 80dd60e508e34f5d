#pragma once

#include "engine/canvas/Layout.h"
#include "engine/canvas/Text.h"

namespace vexmo::ui {

// Makes a label as large as its text.
class ResizeWithText : public Component {
 public:
  // Views call it right after they have changed the text.
  void Refresh();

  void OnEnable() override { Refresh(); }
  void Update() override {
    if (_refreshEveryFrame) Refresh();
  }
  void CompleteTemplate() override;

  static constexpr auto Fields() {
    using R = ResizeWithText;
    return FieldTable(Field("everyFrame", &R::_refreshEveryFrame), Optional("layoutElement", &R::_layoutElement),
                      Optional("rect", &R::_rectTransform), Field("text", &R::_text));
  }

 private:
  bool _refreshEveryFrame = false;
  Ref<LayoutElement> _layoutElement;  // the least that it may become
  Ref<GameObject> _rectTransform;
  Ref<Text> _text;
  std::optional<std::string> _currentText;
};

}  // namespace vexmo::ui
