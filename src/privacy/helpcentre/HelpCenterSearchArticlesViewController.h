#pragma once

#include "privacy/helpcentre/ArticleListViewController.h"

namespace vexmo::privacy {

// What a search has found. Whoever finds little, or has searched often enough, is shown the way to the support.
class HelpCenterSearchArticlesViewController : public ArticleListViewController<SearchArticlesResponse> {
 public:
  void Hide() override;

 protected:
  Future<SearchArticlesResponse> PerformRequest() override;
  void ReceivedContent(const SearchArticlesResponse& response) override;
  void ReceivedError(const std::exception& error) override;
};

}  // namespace vexmo::privacy
