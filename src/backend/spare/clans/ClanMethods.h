/*
 * Keeps the player's clan with its members, join requests, templates and two dictionaries, and
 * declares the calls that read, change and search clans. The inline getters answer from this kept
 * state without asking the server, while calls to the server hand their result over through a
 * Promise. Both public Search overloads lead into the private SearchFor and differ only in the
 * name and the open-seat flag they pass. The clan is optional, so callers of GetClan() have to
 * test it before they look inside.
 */
#pragma once

#include "backend/VantorMethods.h"
#include "backend/spare/clans/ClanActions.h"
#include "backend/spare/clans/ClanDictionary.h"
#include "connector/ObservablePath.h"

namespace vexmo::backend {

enum class SearchOperator { EQUALS, GREATER_THAN, LESS_THAN };
// Pairs each operator with its text. An operator added to the enum needs a row here as well, as
// nothing ties the two lists together.
constexpr auto Enumerators(SearchOperator) {
  using enum SearchOperator;
  return std::to_array<std::pair<std::string_view, SearchOperator>>(
      {{"EQUALS", EQUALS}, {"GREATER_THAN", GREATER_THAN}, {"LESS_THAN", LESS_THAN}});
}

struct ClanRefreshObservablePath : connector::ObservablePath {
  ClanRefreshObservablePath() : ObservablePath({"clan"}) {}
  // The ID becomes decimal text, so 42 gives the parts "clan" and "42". It is explicit so that a
  // bare number doesn't turn into a path by itself.
  explicit ClanRefreshObservablePath(int64_t clanId) : ObservablePath({"clan", std::to_string(clanId)}) {}
};

// The player's clan. The server answers every change with the whole clan. What needs a clan or a template when there is
// none is broken with a std::logic_error.
class ClanMethods : public VantorMethods {
 public:
  using Clan = connector::Clan;
  using ClanId = connector::ClanId;
  using ClanResult = connector::ClanResult;
  using Actions = std::vector<ClanApiInvocation>;
  using Requests = std::vector<NonClanMemberRequest>;

  struct ClientPropertySearchExpression {
    std::string NameOfDictionaryProperty;  // as the template calls it
    // A condition that sets no operator tests for equality.
    SearchOperator Operator = SearchOperator::EQUALS;
    Json Value;
  };
  using Conditions = std::vector<ClientPropertySearchExpression>;

  Event<const ClanResult&> OnClanRefreshedEvent;

  Promise<connector::ClanTemplates> ListClanTemplates();
  // This refers to the member itself, so it shows later changes and must not outlive this object.
  // Copy the list to keep a fixed state.
  const std::vector<connector::ClanTemplate>& GetClanTemplates() const { return _templates; }
  // Stores a copy, so later changes to the caller's template don't arrive here. Whether it is also
  // in _templates isn't checked.
  void SetCurrentTemplate(const connector::ClanTemplate& current) { _currentTemplate = current; }
  Promise<connector::ClanActions> ListClanActions() { return Send(connector::RequestAllAvailableClanActions()); }

  void SetClanId(const ClanId& id);
  void LoadClanFromCache(const ClanId& id);
  const std::optional<Clan>& GetClan() const { return _clan; }
  // Only the IDs are compared, so an older copy of the clan with other members still counts as the
  // same. Without a clan the answer is false.
  bool IsMyClan(const Clan& clan) const { return _clan && _clan->Id == clan.Id; }
  bool IsUserInMyClan(int64_t userId) const;
  bool IsUserInClan(const Clan& clan) const;  // the player
  // The clan is tested first, so a player without one gets false and the leader is never read from
  // an empty optional.
  bool IsClanLeader() const { return _clan && _clan->Leader == UserMethods().GetUserId(); }
  // Not const on purpose of use: what a caller changes through this reference changes the
  // dictionary kept here.
  ClanDictionary& GetPublicDictionary() { return _publicDictionary; }
  ClanDictionary& GetClanDictionary() { return _clanDictionary; }
  void UpdateClanDictionaries(const ClanResult& result);

  Promise<ClanResult> CreateClan(const std::string& name, const Actions& actions = {});
  Promise<ClanResult> RefreshClan();
  Promise<ClanResult> Execute(const Actions& actions);
  Promise<ClanResult> Leave();
  Promise<connector::Response> Delete();

  // Of another clan; only a successful Join makes it the player's.
  Promise<ClanResult> ReadClan(const ClanId& id);
  Promise<ClanResult> Join(const Clan& clan, const Actions& extraActions = {});
  Promise<ClanResult> JoinRequest(const Clan& clan, const Actions& extraActions = {});
  Promise<ClanResult> CancelJoinRequest(const ClanId& id, const std::string& request);
  // By name, or else only those with a free seat. Throws at a condition that the template doesn't know.
  Promise<connector::ClanSearchResult> Search(const connector::OptionalText& clanName, int maxPlayers,
                                              const Conditions& conditions) {
    // The false leaves open seats out of the search, and that holds even when clanName is nullopt.
    return SearchFor(clanName, false, maxPlayers, conditions);
  }
  Promise<connector::ClanSearchResult> Search(int maxPlayers, const Conditions& conditions) {
    // No name is passed here, and the true asks for clans with open seats only.
    return SearchFor(std::nullopt, true, maxPlayers, conditions);
  }
  const connector::ClanSearchParam& FindSearchParamCriteria(const std::string& key) const;

  const std::vector<connector::User>& GetMembers() const { return _clanUsers; }
  const connector::User* GetUserInClan(int64_t userId) const;
  Promise<connector::UserList> ReadClanMembers(const Clan& clan);
  Promise<connector::UserList> ReadClanMembers(bool dontRefresh);  // only those that aren't known yet

  // Who asks the leader to be let in.
  const Requests& GetRequests() const { return _membershipRequests; }
  const std::vector<connector::User>& GetMembershipRequestUsers() const { return _requestUsers; }
  void UpdateRequests(const Requests& requests);
  bool RequestsUnchanged(const Requests& requests) const;
  void RemoveMembershipRequest(int64_t userId);

  void OnLogin(const LoginResult&) override;

 private:
  void SetClan(const Clan& clan);
  void ForgetClan();
  Promise<ClanResult> ExecuteOn(const ClanId& id, const Actions& actions);
  Promise<ClanResult> JoinWith(Actions actions, const Clan& clan, const Actions& extraActions);
  Promise<connector::ClanSearchResult> SearchFor(const connector::OptionalText& clanName, bool onlyClansWithOpenSeats,
                                                 int maxPlayers, const Conditions& conditions);
  ClanResult Apply(const ClanResult& answer);

  std::optional<connector::ClanTemplate> _currentTemplate;
  std::vector<connector::ClanTemplate> _templates;
  std::optional<Clan> _clan;
  ClanId _clanId;  // 0: none
  std::vector<connector::User> _clanUsers, _requestUsers;
  Requests _membershipRequests;
  ClanDictionary _publicDictionary, _clanDictionary;
};

}  // namespace vexmo::backend
