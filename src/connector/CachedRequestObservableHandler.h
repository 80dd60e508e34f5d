#pragma once

#include "connector/CorvelCache.h"
#include "connector/RequestObservableHandler.h"

namespace vexmo::connector {

// Lets the server say that the stored copy still holds. Then nobody is told.
template <IsRequest R>
class CachedRequestObservableHandler : public RequestObservableHandler<R> {
 public:
  using Base = RequestObservableHandler<R>;
  using typename Base::Answer;
  using CacheReceiver = Function<std::shared_ptr<Answer>(const ObservablePath&)>;  // the stored copy, if any

  CachedRequestObservableHandler(QueueExecutor& queueExecutor, CorvelCache& corvelCache, ClientPushHandler& pushHandler,
                                 ObservablePath prefix, typename Base::RequestGenerator requestGenerator,
                                 typename Base::ResponseReceiver responseReceiver, CacheReceiver cacheReceiver,
                                 std::optional<float> minimumNotifyInSec = {})
      : Base(queueExecutor, pushHandler, std::move(prefix), std::move(requestGenerator), std::move(responseReceiver),
             minimumNotifyInSec),
        _corvelCache(corvelCache),
        _cacheReceiver(std::move(cacheReceiver)) {}

  CachedRequestObservableHandler& SetCacheRecivier(CacheReceiver cacheReceiver) {
    _cacheReceiver = std::move(cacheReceiver);
    return *this;
  }
  std::shared_ptr<Answer> GetCachedEntry(const ObservablePath& path) const { return _cacheReceiver(path); }

 protected:
  std::optional<R> GenerateRequest(const ObservablePath& path) override {
    std::optional<R> request = Base::GenerateRequest(path);
    if (request) request->CopyCacheKeys(GetCachedEntry(path).get());
    return request;
  }
  void ReceiveResponse(const ObservablePath& path, const std::shared_ptr<Answer>& response) override {
    if (response && !response->IsCacheOk()) Base::ReceiveResponse(path, _corvelCache.DoCache(response));
  }

 private:
  CorvelCache& _corvelCache;
  CacheReceiver _cacheReceiver;
};

}  // namespace vexmo::connector
