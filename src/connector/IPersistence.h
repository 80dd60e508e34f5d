#pragma once

#include <any>
#include <optional>
#include <string>
#include <vector>

#include "engine/data/Fields.h"

namespace vexmo::connector {

// Values by name, kept on the device as enciphered JSON. Keep a record as a std::shared_ptr where the game shares the
// one object: a store with a memory hands out the very pointer that it was given.
class IPersistence {
 public:
  virtual ~IPersistence() = default;

  // The fallback when there is none, or none that can be read. A value in memory is read as the type it was put with,
  // any other throws std::bad_any_cast.
  template <class T>
  T Get(const std::string& name, T fallback = {}) {
    if (const std::any* known = Recall(name)) return std::any_cast<T>(*known);
    const auto text = GetRaw(name);
    if (!text) return fallback;
    try {
      T value = FromText<T>(*text, name);
      Remember(name, value);
      return value;
    } catch (const std::exception& error) {
      ReportUnreadable(error);
      return fallback;
    }
  }

  // False when it couldn't be kept.
  template <class T>
  bool Put(const std::string& name, const T& value, bool memoryOnly = false) {
    const bool isKept = (memoryOnly && HasMemory()) || PutRaw(name, std::string(ByteOrderMark) += ToText(value));
    if (isKept) Remember(name, value);
    return isKept;
  }

  // The same as JSON text with the byte-order mark that all stored texts begin with, past the memory.
  static constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";
  virtual std::optional<std::string> GetRaw(const std::string& name) = 0;
  virtual bool PutRaw(const std::string& name, std::string_view text) = 0;

  virtual bool Remove(const std::string& name) = 0;  // true when there was one
  virtual bool Contains(const std::string& name) = 0;
  virtual std::vector<std::string> Keys() = 0;
  virtual void Clear();  // but for what is kept for a player

  // The name of what outlasts a logout, for this player's next login.
  static std::string OfPlayer(int64_t userId, std::string_view name);
  static bool IsOfPlayer(std::string_view name);

 protected:
  virtual bool HasMemory() const { return false; }
  virtual const std::any* Recall(const std::string&) const { return nullptr; }
  virtual void Remember(const std::string&, std::any) {}
  static void ReportUnreadable(const std::exception& error);
};

}  // namespace vexmo::connector
