#pragma once

#include <any>
#include <map>
#include <memory>
#include <typeindex>

#include "multiplayer/engine/NameFormatting.h"

namespace vexmo::multiplayer {

// A JSON object whose meaning the game type defines, read and written as records. No object at all differs from {}.
// Copies share the content until one is set.
class DictionaryGenericPayload {
 public:
  DictionaryGenericPayload() = default;
  explicit DictionaryGenericPayload(Json object);  // throws at anything but an object

  bool Empty() const { return !_content; }
  const Json& GetPayloadDictionary() const;  // throws when it is empty

  // Converted once for each content, and good for as long as a payload has that content. Throws when it is empty.
  template <class T>
  const T& GetPayload() const {
    const Json& object = GetPayloadDictionary();
    std::any& converted = _content->records[typeid(T)];
    if (!converted.has_value()) {
      T record{};
      constexpr NameFormatting formatting = NameFormattingOf<T>();
      if constexpr (formatting == NameFormatting::None || formatting == NameFormatting::CamelCase)
        FromJson(object, record);  // which finds a key in any case
      else
        FromJson(ReformatKeys<T>(object, formatting, NameFormatting::None), record);
      converted = std::move(record);
    }
    return *std::any_cast<T>(&converted);
  }
  template <class T>
  const T* GetPayloadOrNull() const {
    return Empty() ? nullptr : &GetPayload<T>();
  }

  template <class T>
  void SetPayload(const T& record) {
    *this = DictionaryGenericPayload(ReformatKeys<T>(ToJson(record), NameFormatting::None, NameFormattingOf<T>()));
  }

 private:
  struct Content {
    Json object;
    std::map<std::type_index, std::any> records;
  };
  std::shared_ptr<Content> _content;
};

// The object, or null.
void ReadJson(const Json& json, DictionaryGenericPayload& payload);
void WriteJson(Json& json, const DictionaryGenericPayload& payload);

}  // namespace vexmo::multiplayer
