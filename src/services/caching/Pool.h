#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <stdexcept>
#include <vector>

#include "engine/core/ProcessWide.h"

namespace vexmo::services {

// What a pool lends out.
class IPoolable {
 public:
  virtual ~IPoolable() = default;

  virtual void OnInstantiated() = 0;  // just made by the pool
  virtual void OnFetched() = 0;       // handed out
  virtual void OnReturned() = 0;      // back in the pool
  virtual void Dispose() = 0;         // given up for good
};

// Keeps idle items for reuse, the last returned on top. It makes a new one when none is idle and keeps all it gets
// back. `Item` points at an IPoolable and may be empty: Ref, a shared or a plain pointer.
template <class Item>
class Pool {
 public:
  Pool(int size, std::function<Item()> factory, std::function<void(const Item&)> onReturn = {}, bool preload = false)
      : _factory(std::move(factory)), _onReturn(std::move(onReturn)) {
    if (!_factory || size < 1)
      throw std::invalid_argument(
          fmt::format("Pool parameters are invalid. size: {} factory: {}", size, _factory ? "given" : ""));
    _idle.reserve(size_t(size));
    for (int i = 0; preload && i < size; ++i) _idle.push_back(Make());
  }

  Item Fetch() {
    Item item = _idle.empty() ? Make() : Take();
    if (item) item->OnFetched();
    return item;
  }

  void Return(const Item& item) {
    if (!item) return;
    _idle.push_back(item);
    item->OnReturned();
    if (_onReturn) _onReturn(item);
  }
  void Return(const std::vector<Item>& items) {
    for (const Item& item : items) Return(item);
  }

  // Of the idle items only; the pool itself goes on working.
  void Dispose() {
    if (std::exchange(_isDisposed, true)) return;
    while (!_idle.empty())
      if (const Item item = Take()) item->Dispose();
  }

  bool IsDisposed() const { return _isDisposed; }
  int Count() const { return int(_idle.size()); }

 private:
  Item Make() {
    Item item = _factory();
    if (item) item->OnInstantiated();
    return item;
  }
  Item Take() {
    Item item = std::move(_idle.back());
    _idle.pop_back();
    return item;
  }

  std::function<Item()> _factory;
  std::function<void(const Item&)> _onReturn;
  std::vector<Item> _idle;
  bool _isDisposed = false;
};

// One pool for each kind of item, made by the first Fetch with its arguments.
template <class Item>
class PoolFactory {
 public:
  static Item Fetch(std::function<Item()> factory, std::function<void(const Item&)> onReturn, int size, bool preload) {
    if (!Shared()) Shared().emplace(size, std::move(factory), std::move(onReturn), preload);
    return Shared()->Fetch();
  }
  static void Return(const Item& item) {
    if (Shared()) Shared()->Return(item);
  }
  static void Return(const std::vector<Item>& items) {
    if (Shared()) Shared()->Return(items);
  }
  static int Count() { return Shared() ? Shared()->Count() : 0; }
  static void Dispose() {
    if (Shared()) Shared()->Dispose();
    Shared().reset();
  }

 private:
  struct Slot {
    std::optional<Pool<Item>> pool;
  };
  static auto& Shared() { return ProcessWide<Slot>().pool; }
};

}  // namespace vexmo::services
