#pragma once

#include "engine/core/Function.h"
#include "ui/views/IViewModel.h"

namespace vexmo::ui {

struct NotificationViewModel : IViewModel {
  std::string text;
  bool permanent = false;  // until it is removed
  bool oneliner = false;   // goes sooner, and hangs closer to the edge

  bool IsValid() const { return true; }
};

class INotificationView {
 public:
  virtual ~INotificationView() = default;
  virtual void Show(const ViewModelRef& viewModel, Action<> hidden) = 0;
};

}  // namespace vexmo::ui
