#include "privacy/elements/RatingElement.h"

#include "privacy/hub/ZephCenter.h"
#include "privacy/texts/Localisation.h"
#include "services/extensions/StringExtensions.h"

namespace vexmo::privacy {

void RatingElement::OnStart() {
  _textElement->SetText(Localisation::GetString("article_rating_question"));
  _likeButton->OnClick().Add({this, &RatingElement::Like});
  _dislikeButton->OnClick().Add({this, &RatingElement::Dislike});
}

void RatingElement::Rate(bool wasUseful) {
  ZephCenter::TrackCustomEvent("HelpCenterRating",
                               {{"Article", ArticleTitleText}, {"Liked", services::TrueOrFalse(wasUseful)}});
  _likeButton->Hide();
  _dislikeButton->Hide();
  _textElement->SetText(Localisation::GetString("article_rating_thanks"));
}

void RatingElement::ApplyTheme() {
  _textElement->ApplyTheme();
  _likeButton->ApplyTheme();
  _dislikeButton->ApplyTheme();
  SetBackgroundColor(Theme().TextBackgroundColor);
}

const Register<RatingElement> registered;

}  // namespace vexmo::privacy
