/*
 * Keeps the open views in one vector whose back is the top. Views() drops entries whose objects
 * have ended before the lookups that go through it read the list. Views hear of opening in Push
 * and of closing in RemoveView, where Pop and ClearAllAbove end too.
 */
#include "ui/displayers/UIViewStack.h"

#include <algorithm>

#include "engine/core/Log.h"

namespace vexmo::ui {

std::vector<Ref<UIViewController>>& UIViewStack::Views() const {
  std::erase_if(_stack, [](const auto& view) { return !view; });
  return _stack;
}

UIViewController* UIViewStack::FromTop(size_t depth) const {
  const auto& views = Views();
  // With A, B and C pushed in that order, depth 0 gives C, 2 gives A and 3 gives null.
  return depth < views.size() ? views.rbegin()[std::ptrdiff_t(depth)].Get() : nullptr;
}

void UIViewStack::Push(UIViewController& view) {
  // Taken out without SetOpen(false), so a view that only moves up isn't told that it closed.
  std::erase(_stack, &view);
  _stack.push_back(view);
  view.SetOpen(true);
}

void UIViewStack::Pop() { RemoveView(GetCurrent()); }

void UIViewStack::RemoveView(UIViewController* view) {
  if (std::erase(_stack, view) > 0 && view) view->SetOpen(false);
}

bool UIViewStack::IsCurrentView(std::string_view name) const { return !IsEmpty() && GetCurrent()->IsView(name); }

bool UIViewStack::Holds(const UIViewController& view) const {
  return std::find(_stack.begin(), _stack.end(), &view) != _stack.end();
}

UIViewController* UIViewStack::GetPersistedView(const UIViewController& view) const {
  for (const auto& each : Views())
    if (each->IsView(view)) return each;
  return nullptr;
}

void UIViewStack::ClearAllAbove(const UIViewController& view) {
  // A view whose tag isn't there gives null, and then nothing is popped. With several of one tag
  // the lowest stays and the copies above it close.
  const UIViewController* const kept = GetPersistedView(view);
  while (kept && !IsEmpty() && GetCurrent() != kept) Pop();
}

void UIViewStack::LogStack() const {
  Log::Information("Stack Count: {0}", Count());
  int index = 0;
  for (const auto& view : Views()) Log::Information("Stack {0} : {1}", index++, view->Name());
}

}  // namespace vexmo::ui
