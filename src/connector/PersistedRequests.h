#pragma once

#include <memory>
#include <string>
#include <vector>

#include "connector/IPersistence.h"
#include "connector/RawRequest.h"

namespace vexmo::connector {

// The requests that wait on the device for their answer, each in a file of its player's. They outlast a logout.
class PersistedRequests {
 public:
  struct Entry {
    std::string name;
    RawRequest request;
  };

  explicit PersistedRequests(std::shared_ptr<IPersistence> store);

  std::vector<Entry> Read(int64_t userId);                     // in the order in which they came
  std::string Add(int64_t userId, const RawRequest& request);  // its name; empty without a store
  void Replace(const std::string& name, const RawRequest& request);
  void Remove(const std::string& name);

 private:
  void AdoptFormerList(int64_t userId);

  std::shared_ptr<IPersistence> _store;
  int64_t _count = 0;  // the number of the last one
};

}  // namespace vexmo::connector
