#pragma once

#include "engine/objects/Component.h"

namespace vexmo::social {

// Lets a button of a view file open the local player's card:
//   "onClick": [{"target": ".", "call": "OnProfileTapped"}]
class LocalPlayerProfileCardButton : public Component {
 public:
  void OnProfileTapped();

  static constexpr auto Methods() {
    return MethodTable(Method("OnProfileTapped", &LocalPlayerProfileCardButton::OnProfileTapped));
  }
};

}  // namespace vexmo::social
