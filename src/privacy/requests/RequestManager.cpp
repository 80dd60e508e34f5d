#include "privacy/requests/RequestManager.h"

#include "engine/core/ProcessWide.h"
#include "engine/core/Strings.h"
#include "engine/net/HttpRequest.h"
#include "privacy/hub/ZephCenterSettings.h"
#include "privacy/texts/Localisation.h"
#include "privacy/texts/StringExtension.h"
#include "privacy/texts/ZephLogger.h"

namespace vexmo::privacy {

namespace {

void Note(const std::string& line) { ZephLogger::Log(line, "RequestManager"); }
std::string BaseUrl() { return ZephCenterSettings::Instance().GetHelpCenterApiUrl(); }

void ConvertBodies(std::vector<ArticleModel>& articles) {
  for (ArticleModel& article : articles) article.body = StringExtension::ConvertHtmlTags(article.body);
}

// One bad article shouldn't cost the player the others.
void DropMalformedArticles(Json& answer) {
  for (const char* key : {"articles", "results"}) {
    if (!answer.contains(key) || !answer[key].is_array()) continue;
    Json sound = Json::array();
    for (const Json& each : answer[key]) try {
        ArticleModel article;
        FromJson(each, article);
        if (article.title.empty()) throw JsonError("it has no title");
        sound.push_back(each);
      } catch (const JsonError& error) {
        ZephLogger::LogError(fmt::format("An article is left out: {}", error.what()), "RequestManager");
      }
    answer[key] = std::move(sound);
  }
}

template <class Response>
Response Read(const HttpRequest& request) {
  if (request.Error() || request.Status() >= 400)
    throw std::runtime_error("Error requesting data - " + (request.Error()
                                                               ? request.ErrorMessage()
                                                               : fmt::format("HTTP status {}", request.Status())));
  Json answer = ParseJson(request.Body(), "the help centre's answer");
  DropMalformedArticles(answer);
  Response response;
  FromJson(answer, response);
  if constexpr (requires { response.articles; }) ConvertBodies(response.articles);
  if constexpr (requires { response.results; }) ConvertBodies(response.results);
  return response;
}

template <class Response>
Routine ProcessRequest(std::string url, Future<Response> future) {
  Note(fmt::format("Requesting <color='#ff9900'>{}</color>", url));
  HttpRequest request = HttpRequest::Get(url);
  Until isDone([&request] { return request.Done(); });
  co_await NextFrame();
  co_await isDone;
  try {
    future.Assign(Read<Response>(request));
  } catch (const std::exception& error) {
    future.Fail(error);
  }
}

}  // namespace

RequestManager& RequestManager::Instance() { return ProcessWide<RequestManager>(); }

template <class Response>
Future<Response> RequestManager::Fetch(std::string_view content, std::string key, std::string url) {
  key += NameOf(Localisation::GetCurrentLanguage());
  const Future<Response> future;
  if (_memoryPersistence.Contains(key)) {
    Note(fmt::format("Using <color='#55FF00'>cached</color> {} content from key: <color='#ff9900'>{}</color>", content,
                     key));
    future.Assign(_memoryPersistence.Get<Response>(key));
    return future;
  }
  Note(fmt::format("Requesting {} content, will store on key: <color='#ff9900'>{}</color>", content, key));
  future.OnSuccess({this, [this, key](const Future<Response>& done) { _memoryPersistence.Put(key, done.Value()); }});
  Dispatcher::Run(ProcessRequest(std::move(url), future));
  return future;
}

Future<GetCategoriesResponse> RequestManager::GetCategories() {
  return Fetch<GetCategoriesResponse>("categories", "Categories", BaseUrl() + "categories.json");
}

Future<GetSectionsResponse> RequestManager::GetSections(int64_t categoryId) {
  return Fetch<GetSectionsResponse>("sections", fmt::format("Sections{}", categoryId),
                                    fmt::format("{}categories/{}/sections.json", BaseUrl(), categoryId));
}

Future<GetArticlesResponse> RequestManager::GetArticles(int64_t sectionId) {
  return Fetch<GetArticlesResponse>("articles", fmt::format("Articles{}", sectionId),
                                    fmt::format("{}sections/{}/articles.json", BaseUrl(), sectionId));
}

Future<SearchArticlesResponse> RequestManager::SearchArticles(const std::string& query) {
  const std::string_view culture = Localisation::GetCurrentCultureName();
  const std::string base = Replace(BaseUrl(), fmt::format("/{}/", culture), "/");
  return Fetch<SearchArticlesResponse>(
      "articles", "SearchArticles" + query,
      fmt::format("{}articles/search.json?query={}&locale={}", base, StringExtension::Escape(query), culture));
}

}  // namespace vexmo::privacy
