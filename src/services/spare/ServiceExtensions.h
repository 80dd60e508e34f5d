#pragma once

#include "engine/core/Log.h"
#include "services/container/AbstractService.h"

namespace vexmo::services {

// The value as soon as the service is ready.
template <class T>
Promise<T> ReturnWhenReady(AbstractService& service, std::function<T()> value) {
  if (!value) return Promise<T>::Rejected(std::runtime_error("No return delegate was specified"));
  return service.Get()
      .Then([value = std::move(value)](AbstractService*) { return value(); })
      .Catch([](const std::exception& error) { Log::Error(error.what()); });
}

}  // namespace vexmo::services
