/*
 * A settings entry that opens the push popup with one section for arena categories and one for the
 * daily quiz.
 */
#include "services/texts/Localisation.h"
#include "shell/push/PushService.h"
#include "shell/push/PushSettingsPopup.h"
#include "shell/push/TopicNames.h"
#include "social/settings/SettingCell.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

namespace {

using services::Localisation;
using ui::UISystem;

class PushSettingsCell : public social::SettingCell {
  void OnClick() override {
    const auto& topics = shell::PushService::Instance().Topics();
    // The rows call the handler without a check of their own, so the popup stays shut until there
    // is one.
    if (!topics) return;
    const auto model = std::make_shared<shell::PushSettingsViewModel>();
    // Both sections share one handler, so a tap in one row acts on the same list as the other.
    model->PushSections = {
        {topics, {TopicNames::GetArenaCategoriesTopic()}, Localisation::Text("arena_categories_title")},
        {topics, {TopicNames::GetDailyQuizTopic()}, Localisation::Text("general_daily_quiz")}};
    UISystem::Instance()->ShowPopup<shell::PushSettingsPopup>(model);
  }
};

}  // namespace

const Register<PushSettingsCell> registered;

}  // namespace vexmo::shell
