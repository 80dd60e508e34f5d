/*
 * Turns every report into a line of text and writes it to a diary once sending is allowed. All
 * lines pass through Send into one waiting list, which Flush empties in order when the session
 * runs and the device isn't offline. Start only schedules Begin, so whatever is recorded before or
 * during the delay is held and written then.
 */
#include "platform/Attribution.h"

#include "engine/core/DelayedCall.h"
#include "engine/core/Strings.h"
#include "platform/Device.h"
#include "platform/DeviceFiles.h"

namespace vexmo::platform {

namespace {
class AttributionDiary : public Attribution {
 public:
  void RecordPartnerSharing(const PartnerSharing& sharing) override {
    Send(fmt::format("partner sharing {}", sharing.isEnabled));
    for (const auto& [partner, key, value] : sharing.options)
      Send(fmt::format("partner {} {}={}", partner, key, value));
  }
  void RecordMeasurementConsent(bool isGiven) override { Send(fmt::format("measurement consent {}", isGiven)); }
  void Start(const AttributionConfig& config) override {
    Send("session in " + config.environment);
    // The configuration is copied into the call, since the caller's may be gone when the delay is
    // over.
    DelayedCall::After(config.startDelaySeconds, {this, [this, config] { Begin(config); }}, TimeKind::Unscaled);
  }
  void SetOffline(bool isOffline) override {
    _isOffline = isOffline;
    Flush();
  }
  void AddSessionParameter(const std::string& key, const std::string& value) override {
    Send(fmt::format("session parameter {}={}", key, value));
  }
  void TrackEvent(const std::string& eventToken) override { Send("event " + eventToken); }
  std::string DeviceId() override { return Device::Get().Id(); }
  void TrackAdRevenue(const AdRevenue& paid) override {
    Send(fmt::format("ad revenue {} {} from {} by {} for {} at {}", paid.revenue, paid.currency, paid.network,
                     paid.source, paid.adUnit, paid.placement));
  }

 private:
  static constexpr std::string_view DeferredLinkFile = "deferred-link";

  void Begin(const AttributionConfig& config) {
    _isRunning = true;
    Flush();
    const std::string link(Trim(ReadDeviceFile(DeferredLinkFile)));
    // Without a handler the file stays as it is, so the link isn't lost.
    if (link.empty() || !config.onDeferredLink) return;
    // Emptied before the handler runs, so a later start doesn't report the link again.
    WriteDeviceFile(DeferredLinkFile, "");
    config.onDeferredLink(link);
  }
  void Send(std::string line) {
    _waiting.push_back(std::move(line));
    Flush();
  }
  void Flush() {
    if (!_isRunning || _isOffline) return;
    // The list is swapped for an empty one first, so no line is written twice.
    for (const std::string& line : std::exchange(_waiting, {})) WriteDiary("attribution.log", line);
  }

  std::vector<std::string> _waiting;
  bool _isRunning = false, _isOffline = false;
};
}  // namespace

std::unique_ptr<Attribution> Attribution::Make() { return std::make_unique<AttributionDiary>(); }

}  // namespace vexmo::platform
