/*
 * Carries what a navigation button needs from its page, so that the button doesn't have to know
 * the page itself. The values are taken once, in the constructor; a new name or colour reaches the
 * button only through new data.
 */
#pragma once

#include "ui/views/UIViewController.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::ui {

// What the button of a page shows.
struct NavBarButtonData {
  std::string text;
  SpriteRef iconDefault;
  SpriteRef iconActive;
  Colour textColor;
  Colour gradientColor1;
  Colour gradientColor2;
  int index = 0;
  ButtonClick onClick;
  // Shared, so the handle lives at least as long as any copy of this data.
  std::shared_ptr<IUnreadDataHandle> unreadDataHandle;

  NavBarButtonData() = default;
  NavBarButtonData(UIViewController& page, int index, ButtonClick onClick)
      : text(page.ViewName()),
        iconDefault(page.ViewIcon()),
        iconActive(page.ViewIconActive()),
        textColor(page.ViewTextColor()),
        gradientColor1(page.ViewColor1()),
        gradientColor2(page.ViewColor2()),
        index(index),
        onClick(std::move(onClick)),
        unreadDataHandle(page.GetUnreadHandle()) {}
};

}  // namespace vexmo::ui
