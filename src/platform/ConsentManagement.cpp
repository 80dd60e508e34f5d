/*
 * Asks for consent with a dialog and keeps the answers in a file. ShowFirstLayer makes the dialog,
 * fills in the earlier answers and returns a promise. A button of the dialog gathers one consent
 * per choice, destroys the dialog and resolves that promise. The answers are stored on the way,
 * before the caller hears of them.
 */
#include "platform/ConsentManagement.h"

#include "engine/canvas/Button.h"
#include "engine/objects/Template.h"
#include "platform/DeviceFiles.h"

namespace vexmo::platform {

namespace {

using Consents = std::vector<ServiceConsent>;

// Each choice is a toggle of its own; what is essential has none.
class ConsentDialog : public Component {
 public:
  struct Choice {
    ServiceConsent Service;
    Ref<Toggle> Answer;

    static constexpr auto Fields() {
      return FieldTable(Field("service", &Choice::Service), Optional("toggle", &Choice::Answer));
    }
  };
  Promise<ConsentManagement::Answer> Answered{"consent"};

  void Ask(const Consents& earlier) {
    // Earlier answers are matched by template ID, so services that are new since then keep the
    // state their toggle has. Choices without a toggle are passed over.
    for (Choice& choice : _choices)
      for (const ServiceConsent& each : earlier)
        if (choice.Answer && each.templateId == choice.Service.templateId) choice.Answer->SetOnSilently(each.status);
  }
  void AcceptAll() { Answer(ConsentManagement::Interaction::AcceptAll, true); }
  void DenyAll() { Answer(ConsentManagement::Interaction::DenyAll, false); }
  void Save() { Answer(ConsentManagement::Interaction::Granular, {}); }

  static constexpr auto Fields() { return FieldTable(Field("choices", &ConsentDialog::_choices)); }
  static constexpr auto Methods() {
    return MethodTable(Method("AcceptAll", &ConsentDialog::AcceptAll), Method("DenyAll", &ConsentDialog::DenyAll),
                       Method("Save", &ConsentDialog::Save));
  }

 private:
  // One value for all overrides the toggles; none means that each toggle decides.
  void Answer(ConsentManagement::Interaction interaction, std::optional<bool> forAll) {
    Consents consents;
    for (const Choice& choice : _choices) {
      ServiceConsent& consent = consents.emplace_back(choice.Service);
      // Essential services stay on even after DenyAll. With Save, a service that isn't essential
      // and has no toggle counts as denied.
      consent.status = consent.isEssential || forAll.value_or(choice.Answer && choice.Answer->IsOn());
    }
    Object().Destroy();
    Answered.Resolve({interaction, std::move(consents)});
  }

  std::vector<Choice> _choices;
};

struct Answers {
  std::optional<Consents> consents;  // none before the first answer
  std::string variant;

  static constexpr auto Fields() {
    return FieldTable(Field("consents", &Answers::consents), Field("variant", &Answers::variant));
  }
};

class AskingByDialog : public ConsentManagement {
 public:
  Promise<Status> Start() override {
    // Consent is to be collected only while no answer is kept; an earlier refusal is an answer
    // too.
    return Promise<Status>::Resolved({!_answers.consents, _answers.consents.value_or(Consents())});
  }
  std::string Variant() override { return _answers.variant; }

  Promise<Answer> ShowFirstLayer() override {
    // While a dialog is open, a second call gets the promise of the first instead of another
    // dialog.
    if (!_dialog) {
      _dialog = &Instantiate(*Templates::Named("ConsentDialog").GetComponent<ConsentDialog>());
      _dialog->Object().KeepAcrossScenes();
      _dialog->Ask(_answers.consents.value_or(Consents()));
      // This is the promise after the storing step, so LastAnswers is up to date when a caller's
      // own step runs. Only the consents are kept, not which button gave them.
      _answer = _dialog->Answered.Then(this, [this](const Answer& answer) {
        _answers.consents = answer.consents;
        Remember("consent.json", _answers);
      });
    }
    return _answer;
  }
  bool IsShowing() override { return static_cast<bool>(_dialog); }
  GameObject* Page() override { return _dialog ? &_dialog->Object() : nullptr; }
  Consents LastAnswers() override { return _answers.consents.value_or(Consents()); }

 private:
  // Read once, when the object is made; the variant comes from here and is written back with each
  // answer.
  Answers _answers = Recall<Answers>("consent.json");
  Ref<ConsentDialog> _dialog;
  Promise<Answer> _answer;
};
}  // namespace

std::unique_ptr<ConsentManagement> ConsentManagement::Make() { return std::make_unique<AskingByDialog>(); }

const Register<ConsentDialog> registered;

}  // namespace vexmo::platform
