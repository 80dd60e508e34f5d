#pragma once

#include "engine/canvas/ScrollView.h"
#include "privacy/navigation/NavigationViewController.h"

namespace vexmo::privacy {

// The stack of the help centre's screens. There is one screen of each kind, kept for its next turn when it is left.
class NavigationController : public NavigationViewController {
 public:
  template <class T>
  T& Push(ViewModelRef model) {
    T* const existing = GetViewController<T>();
    T& view = existing ? *existing : CreateView<T>();
    BringUp(view, existing != nullptr, std::move(model));
    return view;
  }
  void Pop();  // from the root view it closes the help centre
  void SetRootView(ViewController& view);
  void ClearViewCache();
  void UpdateNavBar();

  ViewController* CurrentView() const { return _views.empty() ? nullptr : _views.back().Get(); }
  ViewController* PreviousView() const { return _views.size() < 2 ? CurrentView() : _views.end()[-2].Get(); }

  template <class T>
  int ViewIndex() const {
    for (size_t i = 0; i < _views.size(); ++i)
      if (dynamic_cast<T*>(_views[i].Get())) return static_cast<int>(i);
    return -1;
  }
  template <class T>
  T* GetViewController() const {
    const int index = ViewIndex<T>();
    return index < 0 ? nullptr : static_cast<T*>(_views[static_cast<size_t>(index)].Get());
  }
  template <class T>
  bool IsCurrentView() const {
    return dynamic_cast<T*>(CurrentView());
  }
  template <class T>
  T& CreateView() {
    return MakeColumn(TypeName<T>()).template AddComponent<T>();
  }

  // After the updates: the game below must still find the centre open when it hears of the same back key.
  void LateUpdate() override;

  static constexpr auto Fields() {
    return ExtendFields<NavigationViewController>(Field("column", &NavigationController::_column),
                                                  Field("scroll", &NavigationController::_scroll));
  }

 private:
  GameObject& MakeColumn(const std::string& name);
  void BringUp(ViewController& view, bool isKnown, ViewModelRef model);
  void ShowOnTop(ViewController& view);

  Ref<GameObject> _column;  // the template of a screen
  Ref<ScrollView> _scroll;
  std::vector<Ref<ViewController>> _views;  // those that were left, then the stack with the current one last
  Ref<ViewController> _rootView;
};

}  // namespace vexmo::privacy
