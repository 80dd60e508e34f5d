/*
 * Shows one page of special quizzes: a title and a description with a scrolling list. SetModel
 * writes the two texts and hands the model to the scroller, whose AddCells builds the rows.
 * Unfinished quizzes come first and played ones after them, each group under its own heading.
 */
#include "engine/canvas/Text.h"
#include "quizzes/lists/CellViewQuiz.h"
#include "quizzes/lists/EventsViewModel.h"
#include "quizzes/special/ClassicSpecialGameViewModel.h"
#include "services/texts/Localisation.h"
#include "ui/lists/BaseScrollerViewController.h"
#include "ui/widgets/looks/Colors.h"

namespace vexmo::quizzes {

namespace {

using services::Localisation;
using ui::Colors;

class EventsViewScroller : public ui::BaseScroller<EventsViewModel> {
  void AddCells() override {
    AddSpaceCell(26);
    // The same list has two names: on the page of open quizzes it is ongoing, on a year's page it
    // was left uncompleted.
    AddSection(_model->IsLatestQuizView ? Localisation::Text("leaderboard_ongoing_quiz")
                                        : Localisation::Text("QUIZ_UNCOMPLETED"),
               _model->UnfinishedQuizzes, Colors::LightMustardColor, Colors::LightMustardColor);
    AddSection(Localisation::Text("GAMES_FINISHED_GAMES"), _model->PlayedQuizzes, Colors::LightBlueGreyColor,
               Colors::BlueGreyColor);
    AddSpaceCell(26);
  }

  // The row uses the primary colour behind the avatar and the secondary one for its action. The
  // heading shares the secondary colour.
  void AddSection(const std::string& title, const std::vector<QuizRef>& quizzes, Colour primary, Colour secondary) {
    // An empty list gets no heading, and the loop then adds nothing, so the whole section
    // disappears.
    if (!quizzes.empty()) AddSubHeader(title, secondary, ui::Rgb(0));
    for (const QuizRef& quiz : quizzes) {
      // Has to be a reference: the data is filled in after the cell has been added, and changes to
      // a copy would not reach the list.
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
    // Without a model of the right type the page keeps what it showed before.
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

}  // namespace

const Register<EventsViewScroller, EventsViewController> registered;

}  // namespace vexmo::quizzes
