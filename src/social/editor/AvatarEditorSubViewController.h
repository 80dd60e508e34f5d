#pragma once

#include "social/editor/AvatarEditorPageViewController.h"
#include "social/editor/AvatarEditorPager.h"

namespace vexmo::social {

class AvatarComponentTypeGroup;

// A tab of the avatar editor: one page for each type of item in its group.
class AvatarEditorSubViewController : public ui::UIViewController {
 public:
  // Adds its own types to those that the previews wear.
  void AddPages(UserAvatar& avatar, AvatarComponentTypeGroup& group, std::vector<std::string>& previewTypes);
  void SetModel(const ui::ViewModelRef&) override {}
  std::unique_ptr<ui::IUnreadDataHandle> GetUnreadHandle() override;  // counts the items that were just won

  static constexpr auto Fields() {
    using S = AvatarEditorSubViewController;
    return ExtendFields<UIViewController>(Field("pages", &S::_pager), Field("page", &S::_pageTemplate),
                                          Field("navBar", &S::_navBar));
  }

 private:
  Ref<AvatarEditorPager> _pager;
  Ref<AvatarEditorPageViewController> _pageTemplate;
  Ref<GameObject> _navBar;
  const AvatarComponentTypeGroup* _group = nullptr;
};

}  // namespace vexmo::social
