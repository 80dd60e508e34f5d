#pragma once

#include <filesystem>
#include <memory>
#include <optional>
#include <string>

#include "connector/IPersistence.h"
#include "engine/core/Event.h"
#include "engine/objects/DataAsset.h"
#include "services/caching/StateVersion.h"

namespace vexmo::backend {

// A data asset whose value lies in an enciphered file. Its kind is the same for every value.
class PersistedDataAsset : public DataAsset {
 public:
  virtual void ClearMemory() = 0;
  void ClearFile() { Store().Remove(_fileName); }
  void ClearMemoryAndFile() {
    ClearMemory();
    ClearFile();
  }
  std::optional<std::string> GetRaw() { return Store().GetRaw(_fileName); }

  static constexpr auto Fields() { return FieldTable(Field("fileName", &PersistedDataAsset::_fileName)); }

 protected:
  // Below the folder of the game's data.
  virtual std::filesystem::path GetDirectoryName() const;
  connector::IPersistence& Store();

  std::string _fileName;

 private:
  std::unique_ptr<connector::IPersistence> _store;
};

// Read from the file when it is first asked for, written with every change. Everybody gets the same object; it is
// changed through Set and UpdateData alone, so that the file and the listeners follow.
template <class T>
class PersistedData : public PersistedDataAsset {
 public:
  Event<const T&> OnBeforeUpdate, OnUpdated;

  // None when nothing is stored.
  std::shared_ptr<const T> Get() { return Data(); }
  std::shared_ptr<const T> GetOrCreateNew() { return Data() ? Data() : std::make_shared<T>(); }
  bool IsSet() { return Data() != nullptr; }

  void Set(T value) { Set(std::make_shared<T>(std::move(value))); }
  void Set(std::shared_ptr<T> value);  // a pointer of its own: a listener may replace the stored one
  template <class Change>
  void UpdateData(const Change& change) {
    const auto data = Data() ? Data() : std::make_shared<T>();
    change(*data);
    Set(data);
  }

  void ClearMemory() override { _data = nullptr; }

 protected:
  const std::shared_ptr<T>& Data();

 private:
  std::shared_ptr<T> _data;
  bool _isRead = false;
};

// Not inline, so that a large record's reader and writer are compiled once where its header says `extern template`.
template <class T>
void PersistedData<T>::Set(std::shared_ptr<T> value) {
  OnBeforeUpdate(*value);
  _data = value;
  _isRead = true;
  Store().Put(_fileName, value);
  services::StateVersion::Raise();
  OnUpdated(*value);
}

template <class T>
const std::shared_ptr<T>& PersistedData<T>::Data() {
  if (!std::exchange(_isRead, true)) _data = Store().template Get<std::shared_ptr<T>>(_fileName);
  return _data;
}

// Beside the hub's own files, so that a logout removes it with them.
template <class T>
class VantorPersistedData : public PersistedData<T> {
 protected:
  std::filesystem::path GetDirectoryName() const override { return PersistedDataAsset::GetDirectoryName() / "vantor"; }
};

}  // namespace vexmo::backend
