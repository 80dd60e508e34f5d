/*
 * Stores a view's typed parameters and runs its set-up in a fixed order: fill the parameters,
 * check them, build, then mark the view as initialized. The typed Setup wraps its argument in an
 * initializer and hands it to the untyped one, so both take the same path. A derived view supplies
 * Build, which reads the stored parameters.
 */
#pragma once

#include "ui/spare/jsonview/View.h"
#include "ui/spare/jsonview/ViewParameters.h"

namespace vexmo::ui {

// Parameters that check themselves before a view takes them.
struct IValidatedParameters {
  virtual ~IValidatedParameters() = default;
  virtual bool IsValid() const = 0;
  virtual std::string InvalidReason() const = 0;
};

class InvalidParametersException : public std::runtime_error {
 public:
  InvalidParametersException(const std::string& message, const IValidatedParameters& parameters)
      : runtime_error(message + "\n ----> Parameters.InvalidReason: '" + parameters.InvalidReason() + "' <----") {}
};

template <class T>
class ParameterView : public View {
 public:
  const std::type_info* ParameterType() const override { return &typeid(T); }

  void Setup(const Initializer& initializer) override {
    ViewParameters parameters(Object(), _parameters);
    if (initializer) initializer(parameters);
    // This check exists only for a T that derives from IValidatedParameters. On failure the new
    // values stay stored, but neither Build nor OnSetup follows.
    if constexpr (std::is_base_of_v<IValidatedParameters, T>)
      if (!_parameters.IsValid())
        throw InvalidParametersException(
            fmt::format("The parameters of type {} passed to view {} are NOT valid.", TypeName<T>(), Class().name),
            _parameters);
    Build();
    SetInitialized(true);
  }
  void Setup(const T& parameters) {
    Setup([&parameters](ViewParameters& own) { own.Replace(parameters); });
  }

  static constexpr auto Fields() { return FieldTable(Field("parameters", &ParameterView::_parameters)); }

 protected:
  virtual void Build() = 0;  // from the parameters

  T _parameters;
};

}  // namespace vexmo::ui
