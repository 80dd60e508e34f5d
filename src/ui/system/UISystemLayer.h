#pragma once

#include "ui/displayers/UIViewDisplayer.h"
#include "ui/fitting/AbstractSafeArea.h"

namespace vexmo::ui {

// One of the planes that views lie on: pages, full-screen views, popups, notifications. While it covers the screen the
// one below is switched off. The view that a full-screen one has covered is told that it shows again, like any other;
// what lay below popups hears of that by OnFront alone.
class UISystemLayer : public Component {
 public:
  int Index = 0;  // among the layers, from the lowest

  UIViewDisplayer* GetDisplayer() const { return _displayer; }
  template <class T>
  T* GetDisplayer() const {
    return dynamic_cast<T*>(_displayer.Get());
  }
  UIViewController* View() const { return _view; }
  bool IsActive() const { return _displayer->HasActiveViews(); }
  bool IsVisible() const;
  void EnableLayer(bool enable);
  void RefreshSafeAreaComponents(bool hasBannerAd, bool animate);

  void Start() override;
  void CompleteTemplate() override;

  static constexpr auto Fields() {
    using L = UISystemLayer;
    return FieldTable(Optional("displayer", &L::_displayer), Optional("view", &L::_view),
                      Field("automaticLowerLayerHandling", &L::_automaticLowerLayerHandling),
                      Field("safeAreas", &L::_safeAreaComponents));
  }

 private:
  void SwitchOwnView(bool enable);
  void SwitchLayerBelow(bool enable);
  void OnUncovered();

  Ref<UIViewDisplayer> _displayer;
  Ref<UIViewController> _view;
  bool _automaticLowerLayerHandling = true;
  std::vector<Ref<AbstractSafeArea>> _safeAreaComponents;
};

}  // namespace vexmo::ui
