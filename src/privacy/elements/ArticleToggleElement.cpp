/*
 * Folds and unfolds an article below its title. The text and the rating are built from templates
 * when first needed, and ShowBody then applies IsActive to whichever parts exist.
 */
#include "privacy/elements/ArticleToggleElement.h"

#include "privacy/hub/ZephCenter.h"

namespace vexmo::privacy {

void ArticleToggleElement::OnStart() {
  ShowBody();
  OnClick().Add({this, [this] { ToggleBody(); }});
}

void ArticleToggleElement::ToggleBody(bool forceActive) {
  // Forcing opens the article in either state; otherwise the state flips.
  IsActive = forceActive || !IsActive;
  ZephCenter::TriggerEvent(
      {"Article_" + GetText(), IsActive ? ZephCenterEventType::ToggleOn : ZephCenterEventType::ToggleOff});
  // Both parts must exist before ShowBody, since they are created hidden.
  GetArticleBodyTextElement();
  GetArticleBodyRatingElement();
  ShowBody();
}

void ArticleToggleElement::HideBody() {
  IsActive = false;
  ShowBody();
}

void ArticleToggleElement::ShowBody() {
  if (_articleBodyText) _articleBodyText->Object().SetActive(IsActive);
  if (_articleBodyRating) _articleBodyRating->Object().SetActive(IsActive);
  if (const auto& icon = ActionIcon()) icon->SetSprite(IsActive ? _activeIconSprite : _inactiveIconSprite);
}

void ArticleToggleElement::SetBodyText(const std::string& text) {
  if (auto* body = GetArticleBodyTextElement()) body->SetText(text);
}

const ElementFactory& ArticleToggleElement::Factory() {
  if (!_factory) _factory.emplace(&ZephCenter::HelpCenter().ElementSource());
  return *_factory;
}

TextElement* ArticleToggleElement::GetArticleBodyTextElement() {
  if (!_articleBodyText) {
    // The body goes right below the title and the rating after it: with the title at index 4, they
    // are placed at 5 and 6.
    _articleBodyText = Factory().AddElement<TextElement>(*Object().Parent(), Object().SiblingIndex() + 1);
    if (_articleBodyText) _articleBodyText->Hide();
  }
  return _articleBodyText;
}

RatingElement* ArticleToggleElement::GetArticleBodyRatingElement() {
  if (!_articleBodyRating) {
    _articleBodyRating = Factory().AddElement<RatingElement>(*Object().Parent(), Object().SiblingIndex() + 2);
    if (_articleBodyRating) {
      // Copied once, on creation; a later change of the title does not reach the rating.
      _articleBodyRating->ArticleTitleText = GetText();
      _articleBodyRating->Hide();
    }
  }
  return _articleBodyRating;
}

void ArticleToggleElement::OnDestroy() {
  // A disposed factory yields null, so a later request for the text builds nothing.
  if (_factory) _factory->Dispose();
  _articleBodyText = nullptr;
}

const Register<ArticleToggleElement> registered;

}  // namespace vexmo::privacy
