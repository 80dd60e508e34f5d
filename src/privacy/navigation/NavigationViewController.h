/*
 * Gives access to the bars and the logo and passes preloader calls on to one shared element.
 * NavigationController derives from it, so screens reach all this through Navigation().
 */
#pragma once

#include "privacy/elements/PreloaderElement.h"
#include "privacy/navigation/ViewController.h"

namespace vexmo::privacy {

// What stays round the screens of the help centre.
class NavigationViewController : public ViewController {
 public:
  NavBarElement& NavBar() const { return *_navBar; }
  FooterBarElement& FooterBar() const { return *_footerBar; }
  // The type is qualified because the method of the same name hides it within the class.
  privacy::LogoElement& LogoElement() const { return *_logoElement; }
  // NavigationController::MakeColumn inserts new screens at this index.
  size_t GetTopSiblingIndex() const { return _logoElement->Object().SiblingIndex(); }

  void ShowPreloader(PreloaderState state = PreloaderState::Loading) { _preloaderElement->Show(state); }
  void ShowPreloader(const std::string& loadingText) { _preloaderElement->Show(loadingText); }
  void HidePreloader() { _preloaderElement->Hide(); }

  // NavigationController extends this table with its own fields, so a key added here is in both.
  static constexpr auto Fields() {
    using N = NavigationViewController;
    return FieldTable(Field("navBar", &N::_navBar), Field("logo", &N::_logoElement), Field("footer", &N::_footerBar),
                      Field("preloader", &N::_preloaderElement));
  }

 protected:
  void OnAwake() override;

 private:
  Ref<NavBarElement> _navBar;
  Ref<privacy::LogoElement> _logoElement;
  Ref<FooterBarElement> _footerBar;
  Ref<PreloaderElement> _preloaderElement;
};

}  // namespace vexmo::privacy
