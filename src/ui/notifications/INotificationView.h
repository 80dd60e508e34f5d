#pragma once

#include "engine/core/Function.h"
#include "ui/views/IViewModel.h"

namespace vexmo::ui {

class NotificationView;

struct NotificationViewModel : IViewModel {
  std::string text;
  bool permanent = false;                  // until it is removed
  bool oneliner = false;                   // goes sooner, and hangs closer to the edge
  const NotificationView* view = nullptr;  // the template, in place of the usual one
  Action<> onTap;                          // beside that it leaves

  bool IsValid() const { return true; }
};

class INotificationView {
 public:
  virtual ~INotificationView() = default;
  virtual void Show(const ViewModelRef& viewModel, Action<> hidden) = 0;
};

}  // namespace vexmo::ui
