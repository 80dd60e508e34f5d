#pragma once

#include <memory>
#include <string>
#include <vector>

#include "connector/IPersistence.h"
#include "connector/RawRequest.h"

namespace vexmo::connector {

// The requests of a user that wait on the device for their answer, in the order in which they came.
class PersistedRequests {
 public:
  explicit PersistedRequests(std::shared_ptr<IPersistence> store) : _store(std::move(store)) {}

  std::vector<RawRequest> Read(int64_t userId);
  void Put(int64_t userId, const RawRequest& request);  // in place of the one with its id
  void Remove(int64_t userId, const std::string& id);
  // Others may change the store from here on.
  void Forget() { _userId = 0; }

 private:
  struct Entry {
    std::string id;
    std::string text;
  };

  void Save();

  std::shared_ptr<IPersistence> _store;
  int64_t _userId = 0;
  std::vector<Entry> _entries;
  std::string _text;  // of the whole list, which every change writes: its memory is used again
};

}  // namespace vexmo::connector
