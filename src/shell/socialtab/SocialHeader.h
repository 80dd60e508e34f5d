/*
 * Joins the local player's card with a search for one other user. The owner passes its handlers to
 * Setup and learns through them of a search's start, its result and an emptied field; a result
 * without a value means that nobody was found.
 */
#pragma once

#include "account/VexmoUser.h"
#include "engine/canvas/InputField.h"
#include "social/profile/UserHeaderComponent.h"

namespace vexmo::shell {

// The local player, and the search for another by their whole name.
class SocialHeader : public Component {
 public:
  using Found = std::optional<account::VexmoUser>;

  void Setup(Action<> searchStarted, Action<const Found&> searchResult, Action<> emptySearchField,
             std::string parentViewName);
  void ShowLocalPlayer() { _player->SetLocalUser(); }
  // A search under way isn't stopped by this, but its result is held back as long as the field is
  // empty.
  void EndSearch() { _searchField->SetValue({}); }

  void Awake() override;
  void OnEnable() override { ShowLocalPlayer(); }

  static constexpr auto Fields() {
    using H = SocialHeader;
    return FieldTable(Field("player", &H::_player), Field("searchField", &H::_searchField),
                      Field("searchButton", &H::_searchButton));
  }

 private:
  void OnTextChanged(std::string text);
  void Search(std::string username);

  Ref<social::UserHeaderComponent> _player;
  Ref<InputField> _searchField;
  Ref<ui::VXButton> _searchButton;
  Action<> _handleSearchStarted, _handleEmptySearchField;
  Action<const Found&> _handleSearchResult;
  std::string _parentViewName;
  // The number of the latest search, by which Search tells late answers apart.
  int _searches = 0;
};

}  // namespace vexmo::shell
