#pragma once

#include "ui/pages/UIPageDisplayer.h"

namespace vexmo::social {

// A row of pages that are made from the catalogue.
class AvatarEditorPager : public ui::UIPageDisplayer {
 public:
  // `fill` gets the new page before it is put away.
  template <class Page, class Fill>
  void Add(const Page& pageTemplate, const std::string& name, const SpriteRef& icon, Fill fill) {
    ui::UIViewController& page = Make(pageTemplate, name, icon);
    fill(static_cast<Page&>(page));
    page.Object().SetActive(false);
    AddPage(page);
  }

 private:
  ui::UIViewController& Make(const ui::UIViewController& pageTemplate, const std::string& name, const SpriteRef& icon);
};

}  // namespace vexmo::social
