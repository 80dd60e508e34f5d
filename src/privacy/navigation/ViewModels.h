#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace vexmo::privacy {

// What a screen of the help centre is about.
struct IViewModel {
  int64_t Id = 0;
  std::string Name;
  std::string Description;
  std::shared_ptr<const IViewModel> ParentModel;

  virtual ~IViewModel() = default;
};
using ViewModelRef = std::shared_ptr<const IViewModel>;

// The whole centre, a category or a section.
struct HelpCenterViewModel : IViewModel {
  HelpCenterViewModel(int64_t id, std::string name, std::string description = {}, ViewModelRef parent = {}) {
    Id = id;
    Name = std::move(name);
    Description = std::move(description);
    ParentModel = std::move(parent);
  }
};

struct HelpCenterSearchResultViewModel : IViewModel {
  std::string Query;

  HelpCenterSearchResultViewModel(std::string query, int64_t id, std::string name) : Query(std::move(query)) {
    Id = id;
    Name = std::move(name);
  }
};

}  // namespace vexmo::privacy
