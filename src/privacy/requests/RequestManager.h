#pragma once

#include "privacy/requests/Future.h"
#include "privacy/requests/HelpCenterRecords.h"
#include "privacy/requests/MemoryPersistence.h"

namespace vexmo::privacy {

// Fetches the help centre's content in the centre's language. What has come once is never asked for again.
class RequestManager : public Owner {
 public:
  static RequestManager& Instance();

  Future<GetCategoriesResponse> GetCategories();
  Future<GetSectionsResponse> GetSections(int64_t categoryId);
  Future<GetArticlesResponse> GetArticles(int64_t sectionId);
  Future<SearchArticlesResponse> SearchArticles(const std::string& query);

 private:
  template <class Response>
  Future<Response> Fetch(std::string_view content, std::string key, std::string url);

  MemoryPersistence _memoryPersistence;
};

}  // namespace vexmo::privacy
