#pragma once

#include "questions/cards/QuestionCard.h"
#include "questions/pictures/ImageQuestionTextureDownloadHelper.h"
#include "ui/views/UIViewController.h"

namespace vexmo::questions {

struct TestQuestionViewModel : ui::IViewModel {
  QuestionList Questions;
};

// Shows testers the first of its questions with its picture: the view "TestQuestionView".
class TestClassicQuestionViewController : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;

  static constexpr auto Fields() {
    using V = TestClassicQuestionViewController;
    return ExtendFields<UIViewController>(Field("card", &V::_card), Field("downloads", &V::_downloads));
  }

 private:
  Routine ShowPicture();

  Ref<QuestionCard> _card;
  Ref<ImageQuestionTextureDownloadHelper> _downloads;
};

}  // namespace vexmo::questions
