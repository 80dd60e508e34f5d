#pragma once

#include "engine/objects/DataAsset.h"
#include "ui/popups/UIPopupDisplayer.h"

namespace vexmo::ui {

// Shows popups where there is no view system, or where nothing leads to it.
class PopupDisplayerHelper : public DataAsset {
 public:
  // The popup, or none without a popup layer.
  UIViewController* Show(const std::shared_ptr<GenericPopupData>& genericPopupData, bool forced = false);
  UIViewController* Show(const UIViewController* popupTemplate, const ViewModelRef& popupModel, bool forced = false);
  void PopAll();
  UIPopupDisplayer* GetPopupDisplayer();

  static constexpr auto Fields() {
    return FieldTable(Field("genericPopup", &PopupDisplayerHelper::_genericPopupViewTemplate));
  }

 private:
  Ref<UIViewController> _genericPopupViewTemplate;
  Ref<UIPopupDisplayer> _popupDisplayer;
};

}  // namespace vexmo::ui
