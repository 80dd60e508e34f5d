/*
 * Fits one row to the kind of value its option holds and keeps the two in step. Init picks the
 * visible controls and adds the handlers; taps and typed text then go to the option's setter, and
 * ShowValue reads the getter back to the screen.
 */
#include "shell/debug/DebugRow.h"

#include "shell/debug/DebugOptions.h"

namespace vexmo::shell {

namespace {

using Switch = DebugOption::Value<bool>;
using Number = DebugOption::Value<int>;
using Words = DebugOption::Value<std::string>;
}  // namespace

void DebugRow::Init(DebugOption option) {
  _option = std::move(option);
  const auto* words = std::get_if<Words>(&_option.kind);
  Object().Name = _option.name;
  _label->Content = _option.label.empty() ? _option.name : _option.label;
  _arrow->SetActive(std::holds_alternative<DebugOption::Command>(_option.kind));
  _switch->Object().SetActive(std::holds_alternative<Switch>(_option.kind));
  // A text with a setter gets the input box; one without can only be read and appears as plain
  // text.
  _fieldBox->SetActive(std::holds_alternative<Number>(_option.kind) || (words && words->set));
  _value->Object().SetActive(words && !words->set);
  _button->OnClick.Add({this, &DebugRow::OnTapped});
  _field->OnEndEdit.Add({this, &DebugRow::OnTyped});
  // Commands and other rows can change this value too, so the row listens for its own name.
  DebugOptions::Current().PropertyChanged.Add({this, [this](const std::string& name) {
                                                 if (name == _option.name) ShowValue();
                                               }});
  ShowValue();
}

void DebugRow::ShowValue() {
  if (const auto* value = std::get_if<Switch>(&_option.kind)) _switch->Toggle(value->get(), true);
  if (const auto* value = std::get_if<Number>(&_option.kind)) _field->SetValueSilently(std::to_string(value->get()));
  if (const auto* value = std::get_if<Words>(&_option.kind)) _field->SetValueSilently(_value->Content = value->get());
}

void DebugRow::OnTapped() {
  // A command has no value to show, so it returns before the refresh.
  if (const auto* command = std::get_if<DebugOption::Command>(&_option.kind)) return (*command)();
  if (const auto* value = std::get_if<Switch>(&_option.kind)) value->set(!value->get());
  ShowValue();
}

void DebugRow::OnTyped(std::string text) {
  if (const auto* value = std::get_if<Words>(&_option.kind)) return value->set(std::move(text));
  // Text that is no integer changes nothing, and ShowValue puts the old number back. It also shows
  // what the setter made of the input: -5 typed for a chapter comes back as 0.
  if (const auto number = ParseInteger<int>(text)) std::get<Number>(_option.kind).set(*number);
  ShowValue();
}

const Register<DebugRow> registered;

}  // namespace vexmo::shell
