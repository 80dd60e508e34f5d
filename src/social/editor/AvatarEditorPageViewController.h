#pragma once

#include "social/avatar/UserAvatar.h"
#include "social/avatar/catalogue/AvatarComponentType.h"
#include "ui/lists/BaseScrollerViewController.h"

namespace vexmo::social {

enum class AvatarType { NotSet, Face, Eyes, Mouth, Hair, Hat };  // the last stands for everything that is worn

struct AvatarEditorPageViewModel : ui::IViewModel {
  AvatarEditorPageViewModel() = default;
  AvatarEditorPageViewModel(UserAvatar& avatar, AvatarComponentType& type, std::vector<std::string> previewTypes)
      : Avatar(avatar), Type(type), PreviewComponentTypes(std::move(previewTypes)) {}

  Ref<UserAvatar> Avatar;  // the edited one
  Ref<AvatarComponentType> Type;
  std::vector<std::string> PreviewComponentTypes;  // what the cells wear of it, beside the base types
};

// The colours and the items of one type.
class AvatarEditorScrollView : public ui::BaseScroller<AvatarEditorPageViewModel> {
 public:
  void GoToSelected();

 protected:
  void AddCells() override;

 private:
  CosmeticsAvatarPublicData PreviewAvatar() const;
  void CellViewSelected(const CosmeticComponentPublicData& entry);
};

// Its list is built when the page is first shown.
class AvatarEditorPageViewController
    : public ui::BaseScrollerViewController<AvatarEditorPageViewModel, AvatarEditorScrollView> {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;
  void RefreshScroller(bool gotoSelected);
  int GetAvatarTypeIndex() const;
  void Awake() override;

 private:
  std::shared_ptr<AvatarEditorPageViewModel> _viewModel;
};

}  // namespace vexmo::social
