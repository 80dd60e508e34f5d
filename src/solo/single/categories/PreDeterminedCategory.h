/*
 * A card for a single fixed category, filled by one call that sets its look and its action
 * together, so that the two can't drift apart.
 */
#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

namespace vexmo::solo {

// The one category that a level prescribes.
class PreDeterminedCategory : public Component {
 public:
  // May be called again. The callback gets categoryId as its argument.
  void SetCategory(const std::string& name, Colour colour, int categoryId, Action<int> callback);

  static constexpr auto Fields() {
    using P = PreDeterminedCategory;
    return FieldTable(Field("button", &P::_button), Field("name", &P::_name), Field("background", &P::_background),
                      Field("badge", &P::_badge));
  }

 private:
  Ref<Button> _button;
  Ref<Text> _name;
  Ref<Image> _background, _badge;
};

}  // namespace vexmo::solo
