#include <sstream>

#include "engine/core/Culture.h"
#include "privacy/requests/HelpCenterRecords.h"
#include "server/core/Handlers.h"

namespace vexmo::server {
namespace {

using namespace privacy;

// Of one language: a file of data/help, named after its culture.
struct Help {
  std::vector<CategoryModel> categories;
  std::vector<SectionModel> sections;
  std::vector<ArticleModel> articles;

  static constexpr auto Fields() {
    return FieldTable(Field("categories", &Help::categories), Field("sections", &Help::sections),
                      Field("articles", &Help::articles));
  }
};

class Library {
 public:
  explicit Library(const Handlers& handlers) {
    for (const auto& [culture, text] : handlers.DataFiles("help"))
      _help[culture] = FromHand<Help>(text, culture + ".json");
  }
  // A language without articles has an empty one, and the game turns to English.
  const Help& In(const std::string& culture) const { return _help.contains(culture) ? _help.at(culture) : _none; }

 private:
  std::map<std::string, Help> _help;
  Help _none;
};

template <class Response, class Item, class Keep>
WebAnswer Page(const std::vector<Item>& items, const Keep& keep) {
  std::vector<Item> kept;
  std::copy_if(items.begin(), items.end(), std::back_inserter(kept), keep);
  const int count = static_cast<int>(kept.size());
  return {200, "application/json", ToText(Response{std::move(kept), count})};
}

// So many of the query's words stand in it.
int CountWords(const ArticleModel& article, const std::string& query) {
  const std::string text = Culture::LowerCase(article.title + " " + article.body);
  std::istringstream words(Culture::LowerCase(query));
  int count = 0;
  for (std::string word; words >> word;) count += text.find(word) != std::string::npos;
  return count;
}

const Area helpCentre([](Handlers& handlers) {
  const auto library = std::make_shared<const Library>(handlers);
  const std::string root = "api/v2/help_center/", culture = root + "([a-z-]+)/";

  handlers.Get(culture + R"(categories\.json)", [library](const WebRequest& request, Call&) {
    return Page<GetCategoriesResponse>(library->In(request.groups[0]).categories, [](const auto&) { return true; });
  });
  handlers.Get(culture + R"(categories/(\d+)/sections\.json)", [library](const WebRequest& request, Call&) {
    return Page<GetSectionsResponse>(library->In(request.groups[0]).sections, [&](const SectionModel& section) {
      return std::to_string(section.category_id) == request.groups[1];
    });
  });
  handlers.Get(culture + R"(sections/(\d+)/articles\.json)", [library](const WebRequest& request, Call&) {
    return Page<GetArticlesResponse>(library->In(request.groups[0]).articles, [&](const ArticleModel& article) {
      return std::to_string(article.section_id) == request.groups[1];
    });
  });
  handlers.Get(root + R"(articles/search\.json)", [library](const WebRequest& request, Call&) {
    const auto& articles = library->In(request.Value("locale")).articles;
    const auto count = [query = request.Value("query")](const auto& article) { return CountWords(article, query); };
    int most = 1;
    for (const auto& article : articles) most = std::max(most, count(article));
    return Page<SearchArticlesResponse>(articles, [&](const auto& article) { return count(article) == most; });
  });
});

}  // namespace
}  // namespace vexmo::server
