#pragma once

#include <string>

#include "connector/Request.h"

namespace vexmo::connector {

// An answer that the client keeps. The server may say "CACHE_OK" in place of sending it again. The class names its copy
// with `std::string CacheIdentifier() const`; one that holds further such answers passes each through the cache in
// `void ExtraCache(CorvelCache& cache)`.
struct CachedResponse : Response {
  OptionalText cacheKey;
  OptionalText cacheTimestamp;

  bool IsCacheOk() const { return status == "CACHE_OK"; }

  static constexpr auto Fields() {
    return ExtendFields<Response>(Field("cacheKey", &CachedResponse::cacheKey),
                                  Field("cacheTimestamp", &CachedResponse::cacheTimestamp));
  }
};

// A request that tells the server which copy the client has.
template <class AnswerRecord>
struct CacheableRequest : Request<AnswerRecord> {
  OptionalText status;  // never set, but the server expects it
  OptionalText cacheKey;
  OptionalText cacheTimestamp;

  void CopyCacheKeys(const CachedResponse* stored) {
    if (!stored) return;
    cacheKey = stored->cacheKey;
    cacheTimestamp = stored->cacheTimestamp;
  }

  static constexpr auto Fields() {
    return ExtendFields<Request<AnswerRecord>>(Field("status", &CacheableRequest::status),
                                               Field("cacheKey", &CacheableRequest::cacheKey),
                                               Field("cacheTimestamp", &CacheableRequest::cacheTimestamp));
  }
};

}  // namespace vexmo::connector
