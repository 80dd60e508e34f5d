#pragma once

#include <string>
#include <vector>

#include "engine/core/Promise.h"
#include "engine/data/Fields.h"
#include "engine/objects/GameObject.h"
#include "platform/Replaceable.h"

namespace vexmo::platform {

// Whether the player lets a service work with personal data.
struct ServiceConsent {
  std::string templateId;
  bool status = false;
  std::string dataProcessor;
  std::string version;
  bool isEssential = false;

  static constexpr auto Fields() {
    using S = ServiceConsent;
    return FieldTable(Field("templateId", &S::templateId), Field("status", &S::status),
                      Field("dataProcessor", &S::dataProcessor), Field("version", &S::version),
                      Field("isEssential", &S::isEssential));
  }
  friend bool operator==(const ServiceConsent&, const ServiceConsent&) = default;
};

// Asks for the player's consent and keeps it. On a desktop a dialog of our own asks, and a file keeps the answers.
class ConsentManagement : public Replaceable<ConsentManagement> {
 public:
  struct Status {
    bool shouldCollectConsent = false;
    std::vector<ServiceConsent> consents;  // as answered last
  };
  enum class Interaction { AcceptAll, DenyAll, Granular };
  struct Answer {
    Interaction interaction;
    std::vector<ServiceConsent> consents;
  };

  virtual Promise<Status> Start() = 0;
  virtual std::string Variant() = 0;  // of a test that this device takes part in; empty for none
  virtual Promise<Answer> ShowFirstLayer() = 0;
  virtual bool IsShowing() = 0;
  virtual GameObject* Page() { return nullptr; }                    // while it is showing, if it is one of ours
  virtual std::vector<ServiceConsent> LastAnswers() { return {}; }  // none before the first

  static std::unique_ptr<ConsentManagement> Make();
};
constexpr auto Enumerators(ConsentManagement::Interaction) {
  using I = ConsentManagement::Interaction;
  return std::to_array<std::pair<std::string_view, I>>(
      {{"ACCEPT_ALL", I::AcceptAll}, {"DENY_ALL", I::DenyAll}, {"GRANULAR", I::Granular}});
}

}  // namespace vexmo::platform
