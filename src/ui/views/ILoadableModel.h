#pragma once

#include "ui/views/IViewModel.h"

namespace vexmo::ui {

// The model of a screen that may show before all of its content has come.
struct ILoadableModel : IViewModel {
  virtual bool IsFullyLoaded() const = 0;
};

}  // namespace vexmo::ui
