#pragma once

#include <any>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <typeindex>

#include "connector/Cacheable.h"
#include "connector/Persistence.h"
#include "engine/core/TypeName.h"

namespace vexmo::connector {

template <class T>
concept IsCachedResponse = std::is_base_of_v<CachedResponse, T> && requires(const T& response) {
  { response.CacheIdentifier() } -> std::convertible_to<std::string>;
};

// The last good answers of the server, which spares itself sending them again. A request takes the keys of the stored
// entry along (CopyCacheKeys), and its answer goes through DoCache.
class CorvelCache {
 public:
  explicit CorvelCache(std::shared_ptr<IPersistence> persistence) : _persistence(std::move(persistence)) {}

  // The answer itself, or the stored one where the server says that it still holds; none when there is no such entry.
  template <IsCachedResponse T>
  std::shared_ptr<T> DoCache(std::shared_ptr<T> response) {
    if (response->IsCacheOk()) return GetCacheEntry<T>(response->CacheIdentifier());
    if (response->status != "OK" && !response->status.empty()) return response;
    if constexpr (requires { response->ExtraCache(*this); }) response->ExtraCache(*this);
    PutCacheEntry(response);
    return response;
  }

  template <IsCachedResponse T>
  void PutCacheEntry(const std::shared_ptr<T>& response) {
    const std::string key = GenerateCacheKey<T>(response->CacheIdentifier());
    if (const auto* form = FormOf<T>())
      form->put(key, *response);
    else
      _persistence->Put(key, response);
  }

  template <IsCachedResponse T>
  std::shared_ptr<T> GetCacheEntry(const std::string& id) {
    const std::string key = GenerateCacheKey<T>(id);
    const auto* form = FormOf<T>();
    return form ? form->get(key) : _persistence->Get<std::shared_ptr<T>>(key);
  }

  template <IsCachedResponse T>
  void ClearCacheEntry(const std::string& id) {
    _persistence->Remove(GenerateCacheKey<T>(id));
  }

  // Keeps a class in another form. `restore` is called without one too, when nothing is stored.
  template <IsCachedResponse T, class Stored>
  void RegisterCacheSerializerV2(std::function<std::shared_ptr<Stored>(const T&)> store,
                                 std::function<std::shared_ptr<T>(const std::shared_ptr<Stored>&)> restore) {
    _forms[typeid(T)] = Form<T>{
        [files = _persistence, store](const std::string& key, const T& response) { files->Put(key, store(response)); },
        [files = _persistence, restore](const std::string& key) {
          return restore(files->Get<std::shared_ptr<Stored>>(key));
        }};
  }

  template <class T>
  static std::string GenerateCacheKey(const std::string& id) {
    return "cache_" + TypeName<T>() + "_" + id;
  }
  void Clear() { _persistence->Clear(); }

 private:
  template <class T>
  struct Form {
    std::function<void(const std::string& key, const T& response)> put;
    std::function<std::shared_ptr<T>(const std::string& key)> get;
  };
  template <class T>
  const Form<T>* FormOf() const {
    const auto found = _forms.find(typeid(T));
    return found == _forms.end() ? nullptr : std::any_cast<Form<T>>(&found->second);
  }

  std::shared_ptr<IPersistence> _persistence;
  std::map<std::type_index, std::any> _forms;
};

}  // namespace vexmo::connector
