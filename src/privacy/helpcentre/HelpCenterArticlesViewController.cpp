#include "privacy/helpcentre/HelpCenterArticlesViewController.h"

#include "privacy/requests/RequestManager.h"

namespace vexmo::privacy {

Future<GetArticlesResponse> HelpCenterArticlesViewController::PerformRequest() {
  return RequestManager::Instance().GetArticles(Model->Id);
}

void HelpCenterArticlesViewController::ReceivedContent(const GetArticlesResponse& response) {
  Add<TitleElement>(Model->Name);
  for (const ArticleModel& article : response.articles) {
    ArticleToggleElement& toggle = AddArticle(article);
    if (response.articles.size() == 1) toggle.ToggleBody(true);
  }
  CacheId = Model->Id;
}

const Register<HelpCenterArticlesViewController> registered;

}  // namespace vexmo::privacy
