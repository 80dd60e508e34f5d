#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "solo/widgets/BoosterButton.h"

namespace vexmo::solo {

struct QuestionFailedOffer {
  BoosterOffer booster;
  int chanceOfVideo = 0;  // in percent, that a player who gives up is offered a continue for a video
  int videoOfferCap = 0;
  Action<int, int> onContinue;  // as a booster tells it
  Action<bool> onGiveUp;        // whether a video was offered
  Action<> offerVideo;          // opens the mode's popup, which then continues or gives up
};

// After a wrong answer: continue or give up. Only the first decision counts. The template "QuestionFailedPanel".
class QuestionFailedContainer : public Component {
 public:
  void Init(QuestionFailedOffer offer);
  void Show();
  void Hide();
  void GiveUpButtonClick();

  static constexpr auto Fields() {
    using C = QuestionFailedContainer;
    return FieldTable(Field("continue", &C::_continueButton), Field("question", &C::_question),
                      Field("content", &C::_content), Field("group", &C::_canvasGroup));
  }
  static constexpr auto Methods() {
    return MethodTable(Method("GiveUpButtonClick", &QuestionFailedContainer::GiveUpButtonClick));
  }

 private:
  void OnContinue(int price, int usedTimes);

  Ref<BoosterButton> _continueButton;
  Ref<GameObject> _question;
  Ref<GameObject> _content;  // what slides
  Ref<CanvasGroup> _canvasGroup;
  QuestionFailedOffer _offer;
  int _videosOffered = 0;
};

}  // namespace vexmo::solo
