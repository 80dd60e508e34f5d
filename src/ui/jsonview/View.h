#pragma once

#include <queue>

#include "engine/objects/ComponentClass.h"

namespace vexmo::ui {

template <class T>
struct ITreeElement {
  virtual ~ITreeElement() = default;
  virtual T* Parent() const = 0;
  virtual std::vector<T*> Children() const = 0;
};

// A tree from its root downwards, level by level.
template <class T>
std::vector<T*> ElementsByLevel(T* root) {
  std::vector<T*> elements;
  std::queue<T*> waiting({root});
  for (; !waiting.empty(); waiting.pop())
    if (T* element = waiting.front()) {
      elements.push_back(element);
      for (T* child : element->Children()) waiting.push(child);
    }
  return elements;
}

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

// The parameters of some view, for whoever doesn't know their type.
class ViewParameters {
 public:
  template <HasFields T>
  ViewParameters(GameObject& view, T& value)
      : _view(view), _type(typeid(T)), _value(&value), _read([](GameObject& view, void* value, const Json& json) {
          ForEachField<T>([&](const auto& field) {
            if (const Json* found = FindMember(json, field.name))
              wiring::Wire(&view, *found, static_cast<T*>(value)->*field.member);
          });
        }) {}

  // Members that the JSON doesn't name keep their values.
  void Populate(const Json& json) { _read(_view, _value, json); }
  // Throws when the view takes parameters of another type.
  template <class T>
  void Replace(T value) {
    if (_type != typeid(T)) throw std::bad_cast();
    *static_cast<T*>(_value) = std::move(value);
  }

 private:
  GameObject& _view;
  const std::type_info& _type;
  void* _value;
  void (*_read)(GameObject& view, void* value, const Json& json);
};

// A view that is set up from parameters and may hold others: the component on the root of its template.
class View : public Component, public ITreeElement<View> {
 public:
  // Changes the parameters that a view is about to be set up with. None leaves them as they are.
  using Initializer = std::function<void(ViewParameters& parameters)>;

  Event<View&> OnSetup;  // whenever Initialized is set

  bool Initialized() const { return _initialized; }
  void SetInitialized(bool initialized);

  View* Parent() const override;
  std::vector<View*> Children() const override;
  virtual GameObject* ChildContainer() const { return nullptr; }
  bool SupportsChildren() const { return ChildContainer(); }
  virtual const std::type_info* ParameterType() const { return nullptr; }
  bool TakesParameters() const { return ParameterType(); }

  virtual void Setup(const Initializer& initializer) = 0;

  static void DestroyChildren(GameObject& parent);

 private:
  bool _initialized = false;
};

template <class T>
class ParameterView : public View {
 public:
  const std::type_info* ParameterType() const override { return &typeid(T); }

  void Setup(const Initializer& initializer) override {
    ViewParameters parameters(Object(), _parameters);
    if (initializer) initializer(parameters);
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
