/*
 * Makes a page from a template as a child of the pager and gives its object, tag and view the same
 * name, before Add fills, hides and registers it.
 */
#include "social/editor/AvatarEditorPager.h"

namespace vexmo::social {

ui::UIViewController& AvatarEditorPager::Make(const ui::UIViewController& pageTemplate, const std::string& name,
                                              const SpriteRef& icon) {
  ui::UIViewController& page = GetComponent<ui::UIViewInstantiator>()->InstantiateView(pageTemplate, Object());
  page.Object().Name = name;
  page.SetTag(name);
  page.SetViewNameOverride(name);
  page.SetIcon(icon);
  return page;
}

const Register<AvatarEditorPager> registered;

}  // namespace vexmo::social
