/*
 * Declares a button that holds the fold state of one article and refers to the body parts it
 * creates. Callers change the state through ToggleBody and HideBody, which also update the screen.
 */
#pragma once

#include "privacy/elements/ButtonElement.h"
#include "privacy/elements/ElementFactory.h"
#include "privacy/elements/RatingElement.h"
#include "privacy/elements/TextElement.h"

namespace vexmo::privacy {

// The title of an article, which unfolds the rest.
class ArticleToggleElement : public ButtonElement {
 public:
  // Setting this directly changes nothing on screen until ShowBody runs.
  bool IsActive = false;
  std::string ArticleId;
  std::string CategoryId;

  void ToggleBody() { ToggleBody(false); }
  void ToggleBody(bool forceActive);
  void HideBody();
  void SetBodyText(const std::string& text);
  // Creates the text on first use, and returns null if there is no template for it.
  TextElement* GetArticleBodyTextElement();
  RatingElement* GetArticleBodyRatingElement();

  void OnStart() override;
  void ApplyTheme() override { PaintButton(Theme().ArticleForegroundColor, Theme().ArticleBackgroundColor); }
  void OnDestroy() override;

  static constexpr auto Fields() {
    return ExtendFields<ButtonElement>(Field("activeIcon", &ArticleToggleElement::_activeIconSprite),
                                       Field("inactiveIcon", &ArticleToggleElement::_inactiveIconSprite));
  }

 private:
  void ShowBody();
  const ElementFactory& Factory();

  SpriteRef _activeIconSprite;
  SpriteRef _inactiveIconSprite;
  // Built on first use, from the help centre's templates.
  std::optional<ElementFactory> _factory;
  Ref<TextElement> _articleBodyText;
  Ref<RatingElement> _articleBodyRating;
};

}  // namespace vexmo::privacy
