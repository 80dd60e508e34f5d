#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "connector/Encryption.h"
#include "connector/IPersistence.h"

namespace vexmo::connector {

// A file for each name, read again every time.
class FileOnlyPersistence : public IPersistence {
 public:
  explicit FileOnlyPersistence(std::filesystem::path folder, std::string sharedKey = Encryption::SharedKey());

  std::optional<std::string> GetRaw(const std::string& name) override;
  bool PutRaw(const std::string& name, std::string_view text) override;
  bool Remove(const std::string& name) override;
  bool Contains(const std::string& name) override;
  std::vector<std::string> Keys() override;

 private:
  std::filesystem::path PathOf(const std::string& name) const;

  std::filesystem::path _folder;
  std::string _key, _vector;
};

}  // namespace vexmo::connector
