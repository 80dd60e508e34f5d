#pragma once

#include <any>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <typeindex>

#include "connector/Cacheable.h"
#include "connector/IPersistence.h"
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

  // Keeps a class as a JSON object of loose members. Goes before the other form, whichever is registered first.
  template <IsCachedResponse T>
  void RegisterCacheSerializer(std::function<Json(const T&)> store,
                               std::function<std::shared_ptr<T>(const Json&)> restore) {
    _looseForms[typeid(T)] = MakeForm<T, Json>(
        [store](const T& response) { return std::make_shared<Json>(store(response)); },
        [restore](const std::shared_ptr<Json>& stored) { return stored ? restore(*stored) : nullptr; });
  }

  // Keeps a class in another form. `restore` is called without one too, when nothing is stored.
  template <IsCachedResponse T, class Stored>
  void RegisterCacheSerializerV2(std::function<std::shared_ptr<Stored>(const T&)> store,
                                 std::function<std::shared_ptr<T>(const std::shared_ptr<Stored>&)> restore) {
    _forms[typeid(T)] = MakeForm<T, Stored>(std::move(store), std::move(restore));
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
  template <class T, class Stored>
  Form<T> MakeForm(auto store, auto restore) const {
    return {
        [files = _persistence, store](const std::string& key, const T& response) { files->Put(key, store(response)); },
        [files = _persistence, restore](const std::string& key) {
          return restore(files->Get<std::shared_ptr<Stored>>(key));
        }};
  }
  template <class T>
  const Form<T>* FormOf() const {
    for (const auto* forms : {&_looseForms, &_forms})
      if (const auto found = forms->find(typeid(T)); found != forms->end())
        return std::any_cast<Form<T>>(&found->second);
    return nullptr;
  }

  std::shared_ptr<IPersistence> _persistence;
  std::map<std::type_index, std::any> _looseForms, _forms;
};

}  // namespace vexmo::connector
