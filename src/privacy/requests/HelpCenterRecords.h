#pragma once

#include <string>
#include <vector>

#include "engine/data/Fields.h"

namespace vexmo::privacy {

// What the help centre's service answers: categories hold sections, and those hold articles.

struct CategoryModel {
  int64_t id = 0;
  std::string name;
  std::string description;

  static constexpr auto Fields() {
    using C = CategoryModel;
    return FieldTable(Field("id", &C::id), Field("name", &C::name), Field("description", &C::description));
  }
};

struct SectionModel : CategoryModel {
  int64_t category_id = 0;

  static constexpr auto Fields() {
    return ExtendFields<CategoryModel>(Field("category_id", &SectionModel::category_id));
  }
};

struct ArticleModel : CategoryModel {
  int64_t section_id = 0;
  std::string title;
  std::string body;  // HTML on the wire, our own markup once it is here

  static constexpr auto Fields() {
    using A = ArticleModel;
    return ExtendFields<CategoryModel>(Field("section_id", &A::section_id), Field("title", &A::title),
                                       Field("body", &A::body));
  }
};

struct GetCategoriesResponse {
  std::vector<CategoryModel> categories;
  int count = 0;

  static constexpr auto Fields() {
    using R = GetCategoriesResponse;
    return FieldTable(Field("categories", &R::categories), Field("count", &R::count));
  }
};

struct GetSectionsResponse {
  std::vector<SectionModel> sections;
  int count = 0;

  static constexpr auto Fields() {
    using R = GetSectionsResponse;
    return FieldTable(Field("sections", &R::sections), Field("count", &R::count));
  }
};

struct GetArticlesResponse {
  std::vector<ArticleModel> articles;
  int count = 0;

  static constexpr auto Fields() {
    using R = GetArticlesResponse;
    return FieldTable(Field("articles", &R::articles), Field("count", &R::count));
  }
};

struct SearchArticlesResponse {
  std::vector<ArticleModel> results;
  int count = 0;

  static constexpr auto Fields() {
    using R = SearchArticlesResponse;
    return FieldTable(Field("results", &R::results), Field("count", &R::count));
  }
};

}  // namespace vexmo::privacy
