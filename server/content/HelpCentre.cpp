/*
 * Serves the help pages as JSON: categories, the sections of a category, the articles of a
 * section, and a search through the articles of one language. The files are read once into a
 * Library, which the handlers share and don't change. Each answer goes through Page, which
 * filters, counts and wraps the records.
 */
#include <unicode/uchar.h>
#include <unicode/unistr.h>

#include <cmath>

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
  // The count has to be taken before kept is moved into the response.
  const int count = static_cast<int>(kept.size());
  return {200, "application/json", ToText(Response{std::move(kept), count})};
}

// In small letters, with one blank around each word.
icu::UnicodeString Words(const std::string& text) {
  const icu::UnicodeString small = icu::UnicodeString::fromUTF8(text).foldCase();
  // "Wi-Fi, help!" becomes " wi fi help ". The blanks at both ends let Search tell the start or
  // end of a word from its middle. Text without letters and digits becomes a single blank.
  icu::UnicodeString words(u' ');
  for (int32_t i = 0; i < small.length(); ++i)
    if (u_isalnum(small[i]))
      words += small[i];
    else if (!words.endsWith(u' '))
      words += u' ';
  return words.endsWith(u' ') ? words : words + u' ';
}

// The best first. What counts is every three letters in a row, the more the fewer articles have them: so a typing slip,
// another ending or the words of any question do little harm.
std::vector<ArticleModel> Search(const std::vector<ArticleModel>& articles, const std::string& query) {
  struct Candidate {
    const ArticleModel* article;
    icu::UnicodeString text;
    double score = 0;
  };
  std::vector<Candidate> candidates;
  for (const ArticleModel& each : articles) candidates.push_back({&each, Words(each.title + " " + each.body)});
  const icu::UnicodeString wanted = Words(query);
  double full = 0;
  // "it" becomes " it " and so has two parts, " it" and "it ". An empty query has none, so every
  // score stays 0 and nothing is found.
  for (int32_t start = 0; start + 3 <= wanted.length(); ++start) {
    const icu::UnicodeString part = wanted.tempSubString(start, 3);
    const auto has = [&](const Candidate& each) { return each.text.indexOf(part) >= 0; };
    // Of 9 articles, a part that one has weighs log(10 / 1.5), about 1.9, and a part that all have
    // log(10 / 9.5), about 0.05. A part that no article has still adds to full, and so raises the
    // bar for all.
    const double weight =
        std::log(double(candidates.size() + 1) / (double(std::ranges::count_if(candidates, has)) + 0.5));
    full += weight;
    for (Candidate& each : candidates)
      if (has(each)) each.score += weight;
  }
  // Articles with equal scores stay in the order of the file.
  std::ranges::stable_sort(candidates, std::greater(), &Candidate::score);
  std::vector<ArticleModel> found;
  // With full at 10 and the best score at 6, an article must exceed the higher of 4 and 4.8. With
  // the best at 3 none exceeds 4, and the answer is empty. Without articles the loop doesn't run,
  // so front() isn't called on an empty list.
  for (const Candidate& each : candidates)
    if (each.score > std::max(full * 0.4, candidates.front().score * 0.8)) found.push_back(*each.article);
  return found;
}

const Area helpCentre([](Handlers& handlers) {
  const auto library = std::make_shared<const Library>(handlers);
  const std::string root = "api/v2/help_center/", culture = root + "([a-z-]+)/";

  handlers.Get(culture + R"(categories\.json)", [library](const WebRequest& request, Call&) {
    return Page<GetCategoriesResponse>(library->In(request.groups[0]).categories, [](const auto&) { return true; });
  });
  // The ids are compared as text, so digits of any length in the path need no conversion, and
  // "041" doesn't match 41.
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
  // This path names no culture, so the language comes from the parameter "locale". Page keeps
  // everything here, in the order of the search.
  handlers.Get(root + R"(articles/search\.json)", [library](const WebRequest& request, Call&) {
    return Page<SearchArticlesResponse>(Search(library->In(request.Value("locale")).articles, request.Value("query")),
                                        [](const auto&) { return true; });
  });
});

}  // namespace
}  // namespace vexmo::server
