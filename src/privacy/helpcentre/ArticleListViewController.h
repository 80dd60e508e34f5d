#pragma once

#include "privacy/elements/ArticleToggleElement.h"
#include "privacy/navigation/ApiViewController.h"
#include "privacy/requests/HelpCenterRecords.h"

namespace vexmo::privacy {

// A screen of articles that unfold. They are folded again when it is left.
template <class Response>
class ArticleListViewController : public ApiViewController<Response> {
 public:
  void Hide() override {
    for (const auto& element : this->Collection().List())
      if (auto* article = dynamic_cast<ArticleToggleElement*>(element.Get())) article->HideBody();
    ApiViewController<Response>::Hide();
  }

 protected:
  ArticleToggleElement& AddArticle(const ArticleModel& article) {
    auto& toggle = this->template Add<ArticleToggleElement>(article.title);
    toggle.CategoryId = std::to_string(article.section_id);
    toggle.ArticleId = std::to_string(article.id);
    toggle.SetBodyText(article.body);
    if (auto* body = toggle.GetArticleBodyTextElement()) this->Collection().Add(*body);
    if (auto* rating = toggle.GetArticleBodyRatingElement()) this->Collection().Add(*rating);
    return toggle;
  }
};

}  // namespace vexmo::privacy
