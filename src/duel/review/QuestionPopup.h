/*
 * Takes a played question through review and report: a QuestionPopupModel goes into SetModel, and
 * the same shared model is passed on to the report form. Which fields are used depends on the
 * view: the two popup references lead on from the review, the toggles and the comment belong to
 * the form.
 */
#pragma once

#include "duel/room/PlayerTurnModel.h"
#include "engine/canvas/InputField.h"
#include "questions/answers/AnswerGroup.h"
#include "questions/cards/CategoryHeader.h"
#include "questions/cards/QuestionCard.h"
#include "questions/models/CategoryDataModel.h"
#include "ui/views/UIViewController.h"
#include "ui/widgets/buttons/VXButton.h"
#include "ui/widgets/toggles/NonPersistedToggle.h"

namespace vexmo::duel {

// Has no default constructor, so RoundQuestionIndex cannot be left unset.
struct QuestionPopupModel : ui::IViewModel {
  // Place in a turn's Answers, counted from 0; past their end no answer is marked.
  int RoundQuestionIndex;
  questions::QuestionDataModel QuestionModel;
  questions::BaseCategoryDataModel CategoryModel;
  duel::FullRoundModel FullRoundModel;

  QuestionPopupModel(int roundQuestionIndex, questions::QuestionDataModel question,
                     questions::BaseCategoryDataModel category, duel::FullRoundModel round)
      : RoundQuestionIndex(roundQuestionIndex),
        QuestionModel(std::move(question)),
        CategoryModel(std::move(category)),
        FullRoundModel(std::move(round)) {}
};

using QuestionPopupDismissedEvent = Event<>;

// Shows a played question again. The view "QuestionPopup" has the players' answers; the view "QuestionReportPopup", to
// which it leads, has a form for what is wrong with it.
class QuestionPopup : public ui::UIViewController {
 public:
  // Raised when the player closes the popup by its button or the blur, not on the way to a report
  // or after sending one.
  QuestionPopupDismissedEvent OnDismissed;

  void SetModel(const ui::ViewModelRef& viewModel) override;

  void Awake() override;

  static constexpr auto Fields() {
    using P = QuestionPopup;
    // Optional is for what one of the two views lacks; code must touch those fields only in the
    // matching mode.
    return ExtendFields<UIViewController>(
        Field("card", &P::_card), Field("category", &P::_categoryHeader), Field("badge", &P::_badge),
        Field("answers", &P::_answers), Field("close", &P::_closeButton), Field("report", &P::_reportButton),
        Field("fullScreen", &P::_isFullScreen), Optional("reportPopup", &P::_reportPopup),
        Optional("explanationPopup", &P::_explanationPopup), Optional("facts", &P::_toggleFacts),
        Optional("spelling", &P::_toggleSpelling), Optional("wrongCategory", &P::_toggleCategory),
        Optional("inappropriate", &P::_toggleInapropriate), Optional("comment", &P::_comment));
  }

 private:
  void ShowPicture(const SpriteRef& picture);
  void MarkAnswer(std::optional<PlayerTurnModel> turn);
  void ReportQuestion();
  void SendReport();
  void OnDismiss();
  bool IsOnTop() const;

  Ref<questions::QuestionCard> _card;
  Ref<questions::CategoryHeader> _categoryHeader;
  Ref<Image> _badge;
  Ref<questions::AnswerGroup> _answers;
  Ref<ui::VXButton> _closeButton, _reportButton;
  // Decides whether the report button opens a next popup or sends the form.
  bool _isFullScreen = false;
  Ref<UIViewController> _reportPopup, _explanationPopup;
  Ref<ui::NonPersistedToggle> _toggleFacts, _toggleSpelling, _toggleCategory, _toggleInapropriate;
  Ref<InputField> _comment;

  // Null until SetModel gets a model of this type; ReportQuestion tests for that.
  std::shared_ptr<QuestionPopupModel> _model;
};

}  // namespace vexmo::duel
