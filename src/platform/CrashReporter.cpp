#include "platform/CrashReporter.h"

#include "engine/core/Guarded.h"
#include "platform/DeviceFiles.h"

namespace vexmo::platform {

namespace {
class CrashDiary : public CrashReporter {
 public:
  void Log(const std::string& line) override { Write(line); }
  void Report(const std::exception_ptr& error) override { Write("non-fatal: " + MessageOf(error)); }
  // With the colon behind the name, so that a secret is seen to be one.
  void SetKey(const std::string& key, const std::string& value) override { Write(key + ": " + value); }
  void SetUserId(const std::string& userId) override { Write("user: " + userId); }
  void SetCollection(bool isOn) override { _isOn = isOn; }

 private:
  void Write(const std::string& line) const {
    if (_isOn) WriteDiary("crashes.log", line);
  }

  bool _isOn = true;
};
}  // namespace

std::unique_ptr<CrashReporter> CrashReporter::Make() { return std::make_unique<CrashDiary>(); }

}  // namespace vexmo::platform
