#pragma once

#include "engine/canvas/Image.h"

namespace vexmo::ui {

// Lets clips move the shine over the image beside it: "ExposeShineParam.value".
class ExposeShineParam : public Component {
 public:
  float Value = 0;

  void Start() override;
  void Update() override;

  static constexpr auto Fields() { return FieldTable(Field("value", &ExposeShineParam::Value)); }

 private:
  Ref<Image> _image;
  float _lastValue = 0;
};

}  // namespace vexmo::ui
