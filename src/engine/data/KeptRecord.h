#pragma once

#include <filesystem>

#include "engine/core/DelayedCall.h"
#include "engine/data/Fields.h"

namespace vexmo {

// The file of a KeptRecord.
class KeptFile : public Owner {
 protected:
  explicit KeptFile(std::filesystem::path file) : _file(std::move(file)) {}

  void Read(const std::function<void(const Json&)>& take) const;  // unless there is none that can be read
  void WriteSoon();
  void WriteIfDue();
  virtual Json Record() const = 0;

 private:
  std::filesystem::path _file;
  DelayedCall _writing;
  bool _isDue = false;
};

// A small record that the device keeps. What changes in one frame is written once, in the next one, without waiting for
// the disk: a power cut may cost the last seconds. What has to last goes through Files::Write or a store.
template <class T>
class KeptRecord : public KeptFile {
 public:
  explicit KeptRecord(std::filesystem::path file) : KeptFile(std::move(file)) {
    Read([this](const Json& stored) {
      T value{};
      FromJson(stored, value);
      _value = std::move(value);
    });
  }
  ~KeptRecord() override { WriteIfDue(); }

  const T& operator*() const { return _value; }
  const T* operator->() const { return &_value; }
  template <class Call>
  void Change(const Call& change) {
    change(_value);
    WriteSoon();
  }

 protected:
  Json Record() const override { return ToJson(_value); }

 private:
  T _value{};
};

}  // namespace vexmo
