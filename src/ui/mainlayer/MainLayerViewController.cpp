/*
 * Gives the main layer a controller that offers its animator to other code and brings the currency
 * counter up to date when the layer is about to show. Both parts are optional.
 */
#include "ui/mainlayer/MainLayerAnimator.h"
#include "ui/seams/CurrencyCounter.h"
#include "ui/views/UIViewController.h"

namespace vexmo::ui {

// The layer of the pages, with the header above and the navigation bar below them.
class MainLayerViewController : public SimpleViewController {
 public:
  // Null when no animator was set, so callers have to check. The type is written with ui:: because
  // this method's name hides it inside the class.
  ui::MainLayerAnimator* MainLayerAnimator() const { return _mainLayerAnimator; }

  void Awake() override {
    SimpleViewController::Awake();
    OnWillShow.Add({this, &MainLayerViewController::WillShow});
  }

  static constexpr auto Fields() {
    using V = MainLayerViewController;
    return ExtendFields<SimpleViewController>(Optional("mainLayerAnimator", &V::_mainLayerAnimator),
                                              Optional("currencyCounter", &V::_currencyCounter));
  }

 private:
  void WillShow() {
    if (_currencyCounter) _currencyCounter->TryUpdateCounter(false, 0, false);
  }

  Ref<ui::MainLayerAnimator> _mainLayerAnimator;
  Ref<CurrencyCounter> _currencyCounter;
};

const Register<MainLayerViewController> registered;

}  // namespace vexmo::ui
