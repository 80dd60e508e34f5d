/*
 * Builds one tab of the editor with a page for each type in a group, and supplies the count for
 * its badge. AddPages has to run before GetUnreadHandle, which reads the group stored there. The
 * caller passes the same list of preview types to one tab after another, so it grows across them.
 */
#include "social/editor/AvatarEditorSubViewController.h"

#include "social/avatar/catalogue/AvatarComponentType.h"
#include "social/avatar/catalogue/AvatarComponentTypeGroup.h"

namespace vexmo::social {

namespace {

class AvatarEditorSubViewUnreadDataHandle : public ui::IUnreadDataHandle {
 public:
  explicit AvatarEditorSubViewUnreadDataHandle(const AvatarComponentTypeGroup& group) : _group(group) {}

  std::string GetUnread() const override {
    int count = 0;
    // Each new item adds 1, so three of them give "3". With none the text is empty.
    for (const auto& type : _group.AvatarComponentTypes())
      for (const auto& item : type->Components()) count += item->IsNewProduct();
    return count > 0 ? std::to_string(count) : "";
  }

 private:
  // Only a reference, so the group has to outlive the handle.
  const AvatarComponentTypeGroup& _group;
};

}  // namespace

void AvatarEditorSubViewController::AddPages(UserAvatar& avatar, AvatarComponentTypeGroup& group,
                                             std::vector<std::string>& previewTypes) {
  _group = &group;
  const bool hasSeveral = group.AvatarComponentTypes().size() > 1;
  _navBar->SetActive(hasSeveral);
  // A single page needs no bar and gets the whole height. With several, the upper edge moves down
  // by the height of the bar, so a bar of 120 gives an offset of -120.
  _pager->Transform().SetOffsets({}, {0, hasSeveral ? -_navBar->Transform.Size().y : 0});

  for (const auto& type : group.AvatarComponentTypes()) {
    // Added before the model copies the list, so a page's previews include its own type and the
    // earlier ones but none that follow. For types A, B and C, the page of B gets A and B.
    previewTypes.push_back(type->Name());
    _pager->Add(*_pageTemplate, type->Name(), type->TabIcon(), [&](AvatarEditorPageViewController& page) {
      page.SetModel(std::make_shared<AvatarEditorPageViewModel>(avatar, *type, previewTypes));
    });
  }
}

std::unique_ptr<ui::IUnreadDataHandle> AvatarEditorSubViewController::GetUnreadHandle() {
  return std::make_unique<AvatarEditorSubViewUnreadDataHandle>(*_group);
}

const Register<AvatarEditorSubViewController> registered;

}  // namespace vexmo::social
