#pragma once

#include "engine/core/Promise.h"

namespace vexmo::services {

// Either of the two.
template <class T>
struct PromiseResult {
  T Value{};
  std::exception_ptr Exception;
};

// For a routine that would rather look at a failure than catch it:
//   const auto answer = co_await ToTask(request);
template <class T>
Promise<PromiseResult<T>> ToTask(const Promise<T>& promise) {
  Promise<PromiseResult<T>> task(promise.Name());
  promise.Then([task](const T& value) {
           task.Resolve({value, {}});
         })
      .OnSettled([task](const std::exception_ptr& error) {
        if (error) task.Resolve({{}, error});
      });
  return task;
}

}  // namespace vexmo::services
