#include "duel/view/OpenGameView.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "quizzes/lists/EventsViewModel.h"
#include "quizzes/special/ClassicSpecialGameViewModel.h"
#include "services/texts/Localisation.h"
#include "social/avatar/UserAvatar.h"
#include "ui/lists/BaseScrollerViewController.h"
#include "ui/system/UISystem.h"
#include "ui/widgets/buttons/VXButton.h"
#include "ui/widgets/looks/Colors.h"

namespace vexmo::quizzes {
namespace {

using services::Localisation;
using ui::Colors;

struct QuizCellData : ui::FixedCellData<240> {
  QuizRef QuizData;
  Colour PrimaryColor, SecondaryColor;
};

class CellViewQuiz : public ui::CellView<QuizCellData> {
 public:
  void Awake() override { _button->OnClick.Add({this, &CellViewQuiz::OpenQuiz}); }

  void Init() override {
    if (!_data) return Log::Error("Data passed to {} was null", Name());
    const SpecialQuizDataModel& quiz = *_data->QuizData;
    _avatar->SetAvatar(quiz.GetOpponentUser().GetCosmeticsData());
    _avatarBackground->SetColour(_data->PrimaryColor);
    _action->SetColour(_data->SecondaryColor);
    _actionIcon->SetSprite(quiz.HasCompleted() ? _statisticsIcon : _playIcon);
    _name->Content = quiz.name;
    _date->Content = quiz.publicationDateRange.GetFormattedLower();
  }

  static constexpr auto Fields() {
    using C = CellViewQuiz;
    return ExtendFields<ListCell>(
        Field("button", &C::_button), Field("avatar", &C::_avatar), Field("avatarBackground", &C::_avatarBackground),
        Field("action", &C::_action), Field("actionIcon", &C::_actionIcon), Field("playIcon", &C::_playIcon),
        Field("statisticsIcon", &C::_statisticsIcon), Field("name", &C::_name), Field("date", &C::_date));
  }

 private:
  void OpenQuiz() {
    const auto model = std::make_shared<ClassicSpecialGameViewModel>(*_data->QuizData);
    // The list is a popup when the player's card has opened it.
    if (auto* popups = ui::UISystem::Instance()->GetPopupDisplayer(); popups->HasActiveViews()) {
      popups->DropQueue();
      while (popups->HasActiveViews()) popups->NavigateBack();
      popups->DisableBlurInstantly();
    }
    duel::OpenGameView(model);
  }

  Ref<ui::VXButton> _button;
  Ref<social::UserAvatar> _avatar;
  Ref<Image> _avatarBackground, _action, _actionIcon;
  SpriteRef _playIcon, _statisticsIcon;
  Ref<Text> _name, _date;
};

class EventsViewScroller : public ui::BaseScroller<EventsViewModel> {
  void AddCells() override {
    AddSpaceCell(26);
    AddSection(_model->IsLatestQuizView ? Localisation::Text("leaderboard_ongoing_quiz")
                                        : Localisation::Text("QUIZ_UNCOMPLETED"),
               _model->UnfinishedQuizzes, Colors::LightMustardColor, Colors::LightMustardColor);
    AddSection(Localisation::Text("GAMES_FINISHED_GAMES"), _model->PlayedQuizzes, Colors::LightBlueGreyColor,
               Colors::BlueGreyColor);
    AddSpaceCell(26);
  }

  void AddSection(const std::string& title, const std::vector<QuizRef>& quizzes, Colour primary, Colour secondary) {
    if (!quizzes.empty()) AddSubHeader(title, secondary, ui::Rgb(0));
    for (const QuizRef& quiz : quizzes) {
      auto& row = AddCell<QuizCellData>();
      row.QuizData = quiz;
      row.PrimaryColor = primary;
      row.SecondaryColor = secondary;
    }
  }
};

// One page of the special quizzes' screen.
class EventsViewController : public ui::BaseScrollerViewController<EventsViewModel, EventsViewScroller> {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override {
    const auto model = ui::ModelAs<EventsViewModel>(viewModel);
    if (!model) return;
    _title->Content = model->HeaderTitle;
    _description->Content = model->HeaderDescription;
    _scroller->Init(model);
  }

  static constexpr auto Fields() {
    return ExtendFields<BaseScrollerViewController>(Field("title", &EventsViewController::_title),
                                                    Field("description", &EventsViewController::_description));
  }

 private:
  Ref<Text> _title, _description;
};

const RegisterComponent<CellViewQuiz> row("CellViewQuiz");
const RegisterComponent<EventsViewScroller> scroller("EventsViewScroller");
const RegisterComponent<EventsViewController> controller("EventsViewController");

}  // namespace
}  // namespace vexmo::quizzes
