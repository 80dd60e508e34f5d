#pragma once

#include <string_view>
#include <vector>

#include "ui/views/UIViewController.h"

namespace vexmo::ui {

// The views that a displayer has shown, the one to be seen on top. Views are told apart by their tags; those whose
// objects have ended are no longer there. It tells the views that they open and close.
class UIViewStack {
 public:
  int Count() const { return int(Views().size()); }
  bool IsEmpty() const { return Views().empty(); }
  void Push(UIViewController& view);  // moves it up when it is there already
  void Pop();
  void RemoveView(UIViewController* view);

  UIViewController* GetCurrent() const { return FromTop(0); }
  UIViewController* GetPrevious() const { return FromTop(1); }  // below the current one
  bool IsCurrentView(const UIViewController& view) const { return IsCurrentView(view.GetTag()); }
  bool IsCurrentView(std::string_view name) const;
  bool ContainsView(const UIViewController& view) const { return GetPersistedView(view); }
  bool Holds(const UIViewController& view) const;                          // this very copy
  UIViewController* GetPersistedView(const UIViewController& view) const;  // the lowest of its tag
  void ClearAllAbove(const UIViewController& view);

  void LogStack() const;

 private:
  std::vector<Ref<UIViewController>>& Views() const;
  UIViewController* FromTop(size_t depth) const;

  mutable std::vector<Ref<UIViewController>> _stack;
};

}  // namespace vexmo::ui
