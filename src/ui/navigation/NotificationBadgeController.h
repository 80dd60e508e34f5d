#pragma once

#include "engine/canvas/Text.h"
#include "ui/views/IUnreadDataHandle.h"

namespace vexmo::ui {

// A badge with the number, or whatever else, that is new.
class NotificationBadgeController : public Component {
 public:
  void Init(IUnreadDataHandle* handle);
  void UpdateBadge();
  void SetEnabled(bool enabled);

  void OnDestroy() override { Init(nullptr); }

  static constexpr auto Fields() { return FieldTable(Optional("text", &NotificationBadgeController::_text)); }

 private:
  Ref<Text> _text;
  Ref<IUnreadDataHandle> _dataHandle;
  bool _enabled = false;
};

}  // namespace vexmo::ui
