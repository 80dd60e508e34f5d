#include "ui/displayers/UIViewStack.h"

#include <algorithm>

#include "engine/core/Log.h"

namespace vexmo::ui {

void UIViewStack::Push(UIViewController& view) {
  RemoveView(&view);
  _stack.push_back(view);
}

void UIViewStack::Pop() {
  if (!_stack.empty()) _stack.pop_back();
}

void UIViewStack::RemoveView(const UIViewController* view) {
  std::erase_if(_stack, [&](const auto& each) { return !each || each == view; });
}

UIViewController* UIViewStack::GetCurrent() const { return _stack.empty() ? nullptr : _stack.back().Get(); }

UIViewController* UIViewStack::GetPrevious() const { return _stack.size() < 2 ? nullptr : _stack.rbegin()[1].Get(); }

bool UIViewStack::IsCurrentView(std::string_view name) const {
  const UIViewController* current = GetCurrent();
  return current && current->IsView(name);
}

bool UIViewStack::Holds(const UIViewController& view) const {
  return std::any_of(_stack.begin(), _stack.end(), [&](const auto& each) { return each.Get() == &view; });
}

UIViewController* UIViewStack::GetPersistedView(const UIViewController& view) const {
  const auto found =
      std::find_if(_stack.begin(), _stack.end(), [&](const auto& each) { return each && each->IsView(view); });
  return found == _stack.end() ? nullptr : found->Get();
}

void UIViewStack::ClearAllAbove(const UIViewController& view) {
  const auto found =
      std::find_if(_stack.begin(), _stack.end(), [&](const auto& each) { return each && each->IsView(view); });
  if (found != _stack.end()) _stack.erase(found + 1, _stack.end());
}

void UIViewStack::LogStack() const {
  Log::Information("Stack Count: {0}", Count());
  for (int i = 0; i < Count(); ++i)
    Log::Information("Stack {0} : {1}", i, _stack[size_t(i)] ? _stack[size_t(i)]->Name() : "");
}

}  // namespace vexmo::ui
