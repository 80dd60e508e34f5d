#include "privacy/data/AbstractDataManagementView.h"

#include "privacy/hub/ZephCenter.h"

namespace vexmo::privacy {

void AbstractDataManagementView::Awake() { _closeButton->OnClick().Add({this, &AbstractDataManagementView::Dismiss}); }

void AbstractDataManagementView::Open() {
  Object().SetActive(true);
  Object().MoveToFront();
}

PrivacyManager& AbstractDataManagementView::Privacy() { return ZephCenter::Instance()->Privacy(); }

void AbstractDataManagementView::Report(std::string_view interaction) {
  ZephCenter::TriggerEvent({interaction, ZephCenterEventType::Interaction});
}

}  // namespace vexmo::privacy
