#pragma once

#include "privacy/helpcentre/ArticleListViewController.h"

namespace vexmo::privacy {

// The articles of a section. A single one is unfolded at once.
class HelpCenterArticlesViewController : public ArticleListViewController<GetArticlesResponse> {
 protected:
  Future<GetArticlesResponse> PerformRequest() override;
  void ReceivedContent(const GetArticlesResponse& response) override;
};

}  // namespace vexmo::privacy
