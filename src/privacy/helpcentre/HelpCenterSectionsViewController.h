/*
 * Asks for a category's sections by the model's id and offers each as a button that leads through
 * ShowArticles to its articles.
 */
#pragma once

#include "privacy/navigation/ApiViewController.h"
#include "privacy/requests/HelpCenterRecords.h"

namespace vexmo::privacy {

// The sections of a category.
class HelpCenterSectionsViewController : public ApiViewController<GetSectionsResponse> {
 public:
  void ShowArticles(ViewModelRef model);

 protected:
  Future<GetSectionsResponse> PerformRequest() override;
  void ReceivedContent(const GetSectionsResponse& response) override;
};

}  // namespace vexmo::privacy
