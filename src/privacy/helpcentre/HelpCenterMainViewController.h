#pragma once

#include "privacy/navigation/ApiViewController.h"
#include "privacy/requests/HelpCenterRecords.h"

namespace vexmo::privacy {

// The categories. Where there is only one, its sections take this screen's place.
class HelpCenterMainViewController : public ApiViewController<GetCategoriesResponse> {
 public:
  void ShowSections(ViewModelRef model, bool setAsRootView = false);

 protected:
  Future<GetCategoriesResponse> PerformRequest() override;
  void ReceivedContent(const GetCategoriesResponse& response) override;
  void ReceivedError(const std::exception& error) override;
};

}  // namespace vexmo::privacy
