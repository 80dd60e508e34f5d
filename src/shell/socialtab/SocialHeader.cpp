/*
 * Runs the search field and reports to the owner through the handlers given to Setup. A submit and
 * a press of the button both end in Search, which announces the start, asks VexmoFriendMethods for
 * the user and passes the answer on. The handlers are called without a check, so Setup must come
 * before the first input.
 */
#include "shell/socialtab/SocialHeader.h"

#include "engine/core/Log.h"
#include "social/friends/VexmoFriendMethods.h"
#include "tracking/Tracking.h"

namespace vexmo::shell {

void SocialHeader::Setup(Action<> searchStarted, Action<const Found&> searchResult, Action<> emptySearchField,
                         std::string parentViewName) {
  _handleSearchStarted = std::move(searchStarted);
  _handleSearchResult = std::move(searchResult);
  _handleEmptySearchField = std::move(emptySearchField);
  _parentViewName = std::move(parentViewName);
  _searchButton->SetInteractable(false);
}

void SocialHeader::Awake() {
  _searchField->OnValueChanged.Add({this, &SocialHeader::OnTextChanged});
  _searchField->OnSubmit.Add({this, &SocialHeader::Search});
  _searchButton->OnClick.Add({this, [this] { Search(_searchField->Value()); }});
}

void SocialHeader::OnTextChanged(std::string text) {
  _searchButton->SetInteractable(!text.empty());
  if (text.empty()) _handleEmptySearchField();
}

void SocialHeader::Search(std::string username) {
  // The button is off for an empty field, but a submit can still arrive with one.
  if (username.empty()) return;
  _handleSearchStarted();
  social::VexmoFriendMethods::Instance()
      .FindUser(username)
      .Then(this,
            [this, search = ++_searches](const Found& found) {
              if (search != _searches) return;  // the player looks for somebody else by now
              if (!_searchField->Value().empty()) _handleSearchResult(found);  // else the friends are back already
              if (!_parentViewName.empty()) tracking::Tracking::TrackSearchFindOpponent(_parentViewName);
            })
      .Catch([](const std::exception& error) { Log::Warning("The search for a player failed: {}", error.what()); });
}

const Register<SocialHeader> registered;

}  // namespace vexmo::shell
