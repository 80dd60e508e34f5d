#pragma once

#include <memory>
#include <stdexcept>
#include <string>

namespace vexmo::ui {

// What a view shows. Each view has a record of its own that derives from this.
struct IViewModel {
  virtual ~IViewModel() = default;

  // False once its reason is gone, like an invitation that has been answered: a popup closes then, or never opens.
  virtual bool IsStillTrue() const { return true; }
};
using ViewModelRef = std::shared_ptr<IViewModel>;

// None for no model, or one of another view.
template <class T>
std::shared_ptr<T> ModelAs(const ViewModelRef& model) {
  return std::dynamic_pointer_cast<T>(model);
}

struct SimpleViewModel : IViewModel {
  int IntValue = 0;
  int FloatValue = 0;
  bool BoolValue = false;
  std::string StringValue;

  bool IsValid() const { throw std::logic_error("SimpleViewModel.IsValid is not implemented"); }
};

}  // namespace vexmo::ui
