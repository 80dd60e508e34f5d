/*
 * Searches the help centre and lists what was found. PerformRequest sends the model's query; the
 * answer arrives in ReceivedContent, which adds a title and the articles, or a failure in
 * ReceivedError, which leaves the screen.
 */
#include "privacy/helpcentre/HelpCenterSearchArticlesViewController.h"

#include "privacy/hub/ZephCenterSettings.h"
#include "privacy/requests/RequestManager.h"

namespace vexmo::privacy {

Future<SearchArticlesResponse> HelpCenterSearchArticlesViewController::PerformRequest() {
  // The reference cast throws std::bad_cast for any other kind of model, so this screen must be
  // given a HelpCenterSearchResultViewModel.
  return RequestManager::Instance().SearchArticles(dynamic_cast<const HelpCenterSearchResultViewModel&>(*Model).Query);
}

void HelpCenterSearchArticlesViewController::ReceivedContent(const SearchArticlesResponse& response) {
  CacheId = Model->Id;
  Add<TitleElement>(response.results.empty() ? Localisation::GetString("search_no_results_title") : Model->Name);
  for (const ArticleModel& article : response.results) AddArticle(article);

  const bool hasSearchedEnough = SearchElement::HasEnoughSearchAttempts();
  // With the default limit of 2, two results bring up the footer at once, while three do so only
  // after enough attempts.
  if (hasSearchedEnough || std::ssize(response.results) <= ZephCenterSettings::Instance().MaxSearchResultsToShowFooter)
    Navigation().FooterBar().Show(hasSearchedEnough);
}

void HelpCenterSearchArticlesViewController::ReceivedError(const std::exception&) {
  Navigation().Pop();
  Navigation().FooterBar().Show(false);
}

void HelpCenterSearchArticlesViewController::Hide() {
  FooterBarElement& footer = Navigation().FooterBar();
  SearchElement::HasEnoughSearchAttempts() ? footer.Show(true) : footer.Hide();
  ArticleListViewController::Hide();
}

const Register<HelpCenterSearchArticlesViewController> registered;

}  // namespace vexmo::privacy
