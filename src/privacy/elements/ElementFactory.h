/*
 * Builds elements by copying templates. ElementSource holds one optional template for each kind,
 * and ElementFactory finds the right one by its type, copies it into a container and resets its
 * placement. A missing template gives null, so callers have to check the result.
 */
#pragma once

#include "engine/objects/Template.h"
#include "privacy/elements/ButtonElement.h"
#include "privacy/elements/FooterBarElement.h"
#include "privacy/elements/LogoElement.h"
#include "privacy/elements/NavBarElement.h"
#include "privacy/elements/SearchElement.h"
#include "privacy/elements/UserIdElement.h"

namespace vexmo::privacy {

// Declared only, not included: ArticleToggleElement.h itself includes this header.
class ArticleToggleElement;
class RatingElement;

// The templates that the help centre's screens are built from.
struct ElementSource {
  Ref<TitleElement> title;
  Ref<LogoElement> logo;
  Ref<NavBarElement> navigationBar;
  Ref<FooterBarElement> footerBar;
  Ref<CategoryButtonElement> categoryButton;
  Ref<SearchElement> search;
  Ref<ArticleToggleElement> articleToggle;
  Ref<TextElement> text;
  Ref<SpaceElement> space;
  Ref<UserIdElement> userId;
  Ref<RatingElement> rating;

  // That of exactly this kind, or none.
  template <class T>
  T* Get() const {
    // Stays null if no field has this type or the matching one is unset.
    T* found = nullptr;
    ForEachField<ElementSource>([&](const auto& field) {
      // The type must match exactly and base classes do not count: Get<ButtonElement>() finds
      // nothing, although a category button is a ButtonElement. The check is made at compile time,
      // so the assignment is compiled only for the matching field.
      if constexpr (std::is_same_v<std::remove_cvref_t<decltype(this->*field.member)>, Ref<T>>)
        found = this->*field.member;
    });
    return found;
  }

  static constexpr auto Fields() {
    using S = ElementSource;
    return FieldTable(Optional("title", &S::title), Optional("logo", &S::logo),
                      Optional("navigationBar", &S::navigationBar), Optional("footerBar", &S::footerBar),
                      Optional("categoryButton", &S::categoryButton), Optional("search", &S::search),
                      Optional("articleToggle", &S::articleToggle), Optional("text", &S::text),
                      Optional("space", &S::space), Optional("userId", &S::userId), Optional("rating", &S::rating));
  }
};

class ElementFactory {
 public:
  explicit ElementFactory(const ElementSource* source = nullptr) : _source(source) {}

  // None when there is no such template, or the factory is used up.
  template <class T>
  T* AddElement(GameObject& container, std::optional<size_t> siblingIndex = {}) const {
    // Covers both a factory without a source and a source without this template.
    T* const original = _source ? _source->Get<T>() : nullptr;
    if (!original) return nullptr;
    T& element = Instantiate(*original, &container);
    // Clears the position, scale and rotation, so the copy does not keep those of its template.
    element.Transform().SetLocalPosition({});
    element.Transform().Scale = {1, 1, 1};
    element.Transform().Rotation = {};
    // Without an index the copy stays where Instantiate put it.
    if (siblingIndex) element.Object().SetSiblingIndex(*siblingIndex);
    return &element;
  }
  // Only stops further creation; elements already made are left alone.
  void Dispose() { _source = nullptr; }

 private:
  // Not owned, so the source has to outlive the factory or its Dispose.
  const ElementSource* _source;
};

}  // namespace vexmo::privacy
