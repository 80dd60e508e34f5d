#pragma once

#include <any>
#include <map>
#include <string>

#include "connector/FileOnlyPersistence.h"

namespace vexmo::connector {

// Keeps what it read or wrote in memory too. There a value stands even when its file can't be written.
class FilePersistence : public FileOnlyPersistence {
 public:
  using FileOnlyPersistence::FileOnlyPersistence;

  bool PutRaw(const std::string& name, std::string_view text) override;
  bool Remove(const std::string& name) override;
  bool Contains(const std::string& name) override;
  void Clear() override {
    FileOnlyPersistence::Clear();
    ClearMemory();
  }
  void ClearMemory() { _memory.clear(); }

 protected:
  bool HasMemory() const override { return true; }
  const std::any* Recall(const std::string& name) const override;
  void Remember(const std::string& name, std::any value) override { _memory[name] = std::move(value); }

 private:
  std::map<std::string, std::any> _memory;
};

}  // namespace vexmo::connector
