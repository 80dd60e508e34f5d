/*
 * Supplies the components behind the gallery's controls: a purse with fixed amounts, buttons for
 * popups, notices, loading and language, a sound switch and a name field. Views reach them by the
 * names they are registered under and call the methods in their tables. The sound switch keeps its
 * state in the settings seam, outside the component, so it outlasts the view. Popups and the
 * loading indicator also rely on calls that run after the button's method has returned.
 */
#include "engine/canvas/Image.h"
#include "services/language/VXLanguageHelper.h"
#include "services/seams/GameSettings.h"
#include "services/texts/ScriptLocalization.h"
#include "ui/notifications/NotificationView.h"
#include "ui/overlays/LoadingIndicatorFullscreen.h"
#include "ui/popups/GenericPopupData.h"
#include "ui/seams/CurrencyCounter.h"
#include "ui/system/UISystem.h"
#include "ui/widgets/fields/VXInputField.h"
#include "ui/widgets/toggles/ToggleComponent.h"

namespace vexmo::gallery {

namespace {

using services::CurrencyType;
using services::Localisation;

// The player's purse never changes.
class Balance : public ui::CurrencyCounter {
 public:
  // The type given here replaces the one read from the view, so the counter is drawn again.
  // Without Init, Start draws it with the type from the view.
  void Init(CurrencyType type, ui::UIViewController*, bool, Action<CurrencyType> onPressed) override {
    _type = type;
    _onPressed = std::move(onPressed);
    Show();
  }
  // The amounts are constants, so an update just draws the same again.
  void TryUpdateCounter(bool, float, bool) override { Show(); }
  void Start() override { Show(); }

  static constexpr auto Fields() {
    return FieldTable(Field("currency", &Balance::_type), Field("icon", &Balance::_icon),
                      Field("amount", &Balance::_amount));
  }
  static constexpr auto Methods() { return MethodTable(Method("Press", &Balance::Press)); }

 private:
  // Hands the type to the action that Init stored, so Init has to come before a press.
  void Press() { _onPressed(_type); }
  void Show() {
    // Whatever is not Tickets is drawn as coins.
    const bool isTickets = _type == CurrencyType::Tickets;
    _icon->SetSprite(isTickets ? "Pictures/ticket" : "Pictures/coin");
    _amount->Content = isTickets ? "12" : "1,250";
  }

  CurrencyType _type = CurrencyType::Coins;
  Action<CurrencyType> _onPressed;
  Ref<Image> _icon;
  Ref<Text> _amount;
};
const RegisterComponent<Balance> balance("GalleryBalance");

// What the gallery's buttons do.
class Actions : public Component {
 public:
  // One shows, the second waits for its turn, and the third can't wait.
  void ShowPopups() {
    const auto popup = [](const char* title, const char* text) {
      return std::make_shared<ui::GenericPopupData>()->SetInformation(Localisation::Text(title), Localisation::Text(text));
    };
    ui::UISystem& system = *ui::UISystem::Instance();
    system.ShowPopup(popup("general_daily_quiz", "daily_quiz_intro"));
    system.ShowPopup(std::make_shared<ui::GenericPopupData>()->SetChoiceOptional(
        Localisation::Text("rate_us_title"), Localisation::Text("rate_us_message"), {}, {},
        Localisation::Text("rate_us_button"), Localisation::Text("rate_us_feedback_cancel")));
    // The builder is copied into the delayed call, as the local one is gone by then. The UI system
    // is asked for anew for the same reason.
    CallAfter(1.2, [popup] {
      ui::UISystem::Instance()->ShowPopup(popup("push_permission_popup_title", "push_permission_popup_body_new_user"), true);
    });
  }
  void Notify(const std::string& term) {
    const auto notice = std::make_shared<ui::NotificationViewModel>();
    notice->text = Localisation::Text(term);
    notice->oneliner = true;
    ui::UISystem::Instance()->ShowNotification(notice);
  }
  void Load() {
    ui::LoadingIndicatorFullscreen::Show(true, ui::LoadingTextPosition::Top);
    // Hides the indicator after 2.5 s; no other call here takes it down.
    CallAfter(2.5, [] { ui::LoadingIndicatorFullscreen::Hide(); });
  }
  void Speak(const std::string& locale) { services::VXLanguageHelper::SetLocale(locale); }

  static constexpr auto Methods() {
    using A = Actions;
    return MethodTable(Method("ShowPopups", &A::ShowPopups), Method("Notify", &A::Notify), Method("Load", &A::Load),
                       Method("Speak", &A::Speak));
  }
};
const RegisterComponent<Actions> actions("GalleryActions");

struct Sound : services::GameSettings {
  bool isOn = true;
  bool IsSfxEnabled() const override { return isOn; }
};

class SoundSwitch : public Component {
 public:
  void Awake() override {
    // Fills the seam only when it is empty, so a view opened a second time finds the earlier Sound
    // and its state.
    if (!services::Seam<services::GameSettings>::Get())
      services::Seam<services::GameSettings>::Fill(std::make_unique<Sound>());
    // Brings the switch to the stored state, with true as second argument so that it does not
    // slide.
    _switch->Toggle(Settings().isOn, true);
  }
  void Toggle() {
    // The switch flips first and returns its new state; the setting takes that, and the icon
    // follows the setting.
    Settings().isOn = _switch->Toggle();
    _icon->SetSprite(Settings().isOn ? "Icons/sound-on" : "Icons/sound-off");
  }

  static constexpr auto Fields() {
    return FieldTable(Field("switch", &SoundSwitch::_switch), Field("icon", &SoundSwitch::_icon));
  }
  static constexpr auto Methods() { return MethodTable(Method("Toggle", &SoundSwitch::Toggle)); }

 private:
  // The cast is not checked: it holds only while the seam's settings are a Sound, as Awake puts
  // there.
  static Sound& Settings() { return static_cast<Sound&>(*services::Seam<services::GameSettings>::Get()); }

  Ref<ui::ToggleComponent> _switch;
  Ref<Image> _icon;
};
const RegisterComponent<SoundSwitch> soundSwitch("GallerySoundSwitch");

class NameField : public Component {
 public:
  void Start() override {
    // The input field must be on the same object, since the result is used at once.
    GetComponent<ui::VXInputField>()->SetValidation(&ui::InputFieldValidations::UsernameValidation);
  }
};
const RegisterComponent<NameField> nameField("GalleryNameField");

}  // namespace

}  // namespace vexmo::gallery
