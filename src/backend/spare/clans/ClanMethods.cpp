/*
 * Keeps the state of the player's own clan and sends what is done to clans. The answers to
 * creating, refreshing and executing pass through Apply, which completes them from the cache,
 * stores the clan, updates the join requests and dictionaries and then raises the refresh event.
 * Calls on other clans use ExecuteOn without Apply and leave that state alone, unless the player
 * proves to be a member. A clan id of 0 stands for no clan, and creating or searching needs a
 * current template.
 */
#include "backend/spare/clans/ClanMethods.h"

#include <algorithm>

namespace vexmo::backend {

using namespace connector;

namespace {

template <class T>
Promise<T> Refuse(const std::string& why) {
  // Turns an unmet condition into a rejected promise, so the caller handles it like a failed
  // request.
  Utils::LogError("ClanMethods", why);
  return Promise<T>::Rejected(std::logic_error(why));
}

std::shared_ptr<ClanResult> CachedClan(CorvelCache& cache, const ClanId& id) {
  // The cache key is worked out by ClanResult itself, so one that holds nothing but the id is made
  // to ask for it.
  ClanResult identity;
  identity.clan.emplace().Id = id.clanId;
  return cache.GetCacheEntry<ClanResult>(identity.CacheIdentifier());
}

bool HasMember(const Clan& clan, int64_t userId) {
  return std::ranges::count(clan.Members.Items(), userId, &ClanMember::UserId) > 0;
}

int64_t RequesteeOf(const NonClanMemberRequest& request) {
  const Json* requestee = FindMember(request.request, "requestee");
  // A requestee given as the text "42" is refused too, since only a JSON integer counts.
  if (!requestee || !requestee->is_number_integer()) throw JsonError("request to join: expected a requestee");
  return requestee->get<int64_t>();
}

std::string ConvertToString(SearchOperator comparison) {
  const std::string_view name = NameOf(comparison);
  if (name.empty()) throw std::invalid_argument(fmt::format("Operator {} not supported", int(comparison)));
  return std::string(name);
}

}  // namespace

void ClanMethods::OnLogin(const LoginResult&) {
  // Nobody waits for this list, so a failure is dropped; ListClanTemplates can be called again.
  ListClanTemplates().OnSettled([](const std::exception_ptr&) {});
}

Promise<ClanTemplates> ClanMethods::ListClanTemplates() {
  return Send(RequestAllAvailableClanTemplates()).Then(this, [this](const ClanTemplates& answer) {
    _templates = answer.AvailableTemplatesList.Items();
  });
}

void ClanMethods::SetClanId(const ClanId& id) {
  _clanId = id;
  // With another id the clan data stays until a refresh or the cache replaces it.
  if (id.clanId == 0) _clan.reset();
}

void ClanMethods::LoadClanFromCache(const ClanId& id) {
  _clanId = id;
  if (const auto cached = CachedClan(CorvelCache(), id)) _clan = cached->clan;
}

bool ClanMethods::IsUserInMyClan(int64_t userId) const { return _clan && HasMember(*_clan, userId); }
bool ClanMethods::IsUserInClan(const Clan& clan) const { return HasMember(clan, UserMethods().GetUserId()); }

void ClanMethods::SetClan(const Clan& clan) {
  _clan = clan;
  _clanId = {clan.Id};
}

void ClanMethods::ForgetClan() {
  _clan.reset();
  _clanId = {};
  _clanUsers.clear();
}

// What the server spares itself comes from the cache.
ClanResult ClanMethods::Apply(const ClanResult& answer) {
  // The cache gets a copy of the answer and gives back its own entry; all that follows works with
  // that entry.
  const auto current = CorvelCache().DoCache(std::make_shared<ClanResult>(answer));
  if (!current || !current->clan) throw std::runtime_error("the server's answer has no clan, nor is one stored");
  SetClan(*current->clan);
  // Only the leader takes over the requests; for others the stored ones stay as they are.
  if (IsClanLeader()) UpdateRequests(current->getNonMemberRequests());
  UpdateClanDictionaries(*current);
  // Comes last, so listeners find the clan and the dictionaries up to date. The users behind new
  // join requests may still be on their way.
  OnClanRefreshedEvent(*current);
  return *current;
}

void ClanMethods::UpdateClanDictionaries(const ClanResult& result) {
  if (!result.clan) return;
  _publicDictionary.UpdateDictionary(result.clan->PublicDictionary);
  _clanDictionary.UpdateDictionary(result.clan->ClanDictionary);
}

Promise<ClanResult> ClanMethods::CreateClan(const std::string& name, const Actions& actions) {
  if (!_currentTemplate) return Refuse<ClanResult>("there is no template for a clan");
  RequestCreateClan request;
  request.TemplateId = _currentTemplate->TemplateId;
  request.clanName = name;
  request.ActionInvocations = actions;
  return Send(request).Then(this, [this](const ClanResult& answer) { return Apply(answer); });
}

Promise<ClanResult> ClanMethods::RefreshClan() {
  if (_clanId.clanId == 0) return Refuse<ClanResult>("there is no clan to refresh");
  connector::RefreshClan request(_clanId, {}, {});
  if (const auto cached = CachedClan(CorvelCache(), _clanId)) {
    // Tells the server what is already here, so it can leave that out of its answer; Apply then
    // takes it from the cache.
    request.CopyCacheKeys(cached.get());
    // Shows the cached clan until the answer arrives.
    _clan = cached->clan;
  }
  return Send(request).Then(this, [this](const ClanResult& answer) { return Apply(answer); });
}

// Sends no cache keys and skips Apply, so looking at another clan does not replace the player's
// own.
Promise<ClanResult> ClanMethods::ReadClan(const ClanId& id) { return Send(connector::RefreshClan(id, {}, {})); }

Promise<ClanResult> ClanMethods::ExecuteOn(const ClanId& id, const Actions& actions) {
  if (id.clanId == 0) return Refuse<ClanResult>("there is no clan to change");
  RequestExecuteActions request;
  request.ClanId = id.clanId;
  request.ActionInvocations = actions;
  return Send(request);
}

Promise<ClanResult> ClanMethods::Execute(const Actions& actions) {
  return ExecuteOn(_clanId, actions).Then(this, [this](const ClanResult& answer) { return Apply(answer); });
}

Promise<ClanResult> ClanMethods::Leave() {
  // Forgets the clan only after the server has agreed. Apply is left out, as it would store the
  // very clan that was just left.
  return ExecuteOn(_clanId, {MembershipLeave()}).Then(this, [this](const ClanResult&) { ForgetClan(); });
}

Promise<Response> ClanMethods::Delete() {
  if (_clanId.clanId == 0) return Refuse<Response>("there is no clan to delete");
  ClanDeleteRequest request;
  request.ClanId = _clanId.clanId;
  return Send(request).Then(this, [this](const Response&) { ForgetClan(); });
}

Promise<ClanResult> ClanMethods::JoinWith(Actions actions, const Clan& clan, const Actions& extraActions) {
  // A member sends nothing: the given clan becomes the own one and is returned as the result, and
  // the extra actions are not carried out.
  if (IsUserInClan(clan)) {
    SetClan(clan);
    ClanResult result;
    result.clan = clan;
    return Promise<ClanResult>::Resolved(result);
  }
  // The action for joining stays in front because the server goes by the order; with two extra
  // actions the request holds three.
  actions.insert(actions.end(), extraActions.begin(), extraActions.end());
  return ExecuteOn({clan.Id}, actions);
}

Promise<ClanResult> ClanMethods::Join(const Clan& clan, const Actions& extraActions) {
  return JoinWith({MembershipMaxMembersLimit()}, clan, extraActions).Then(this, [this](const ClanResult& answer) {
    // An answer alone does not prove membership, so its list of members decides.
    if (answer.clan && IsUserInClan(*answer.clan)) SetClan(*answer.clan);
  });
}

Promise<ClanResult> ClanMethods::JoinRequest(const Clan& clan, const Actions& extraActions) {
  // Only asks to be let in, so unlike Join it does not look for the player in the answer.
  return JoinWith({MembershipRequest()}, clan, extraActions);
}

Promise<ClanResult> ClanMethods::CancelJoinRequest(const ClanId& id, const std::string& request) {
  return ExecuteOn(id, {MembershipRequestCancel(NonClanMemberRequest::Parse(request))});
}

const ClanSearchParam& ClanMethods::FindSearchParamCriteria(const std::string& key) const {
  const auto& definitions = _currentTemplate.value().SearchDefinitions.Items();
  // Exactly one definition has to match: with none there is nothing to search by, and with two the
  // order of the list would decide.
  if (std::ranges::count(definitions, key, &CriteriaSearchDefinition::GamePropertyName) != 1)
    throw std::invalid_argument("the clan template has not one search parameter for " + key);
  return std::ranges::find(definitions, key, &CriteriaSearchDefinition::GamePropertyName)->SearchParam;
}

Promise<ClanSearchResult> ClanMethods::SearchFor(const OptionalText& clanName, bool onlyClansWithOpenSeats,
                                                 int maxPlayers, const Conditions& conditions) {
  if (!_currentTemplate) return Refuse<ClanSearchResult>("there is no template to search clans by");
  ClanSearchRequest request;
  request.ClanName = clanName;
  request.OnlyClansWithOpenSeats = onlyClansWithOpenSeats;
  request.MaxPlayers = maxPlayers;
  request.SearchExpressions.emplace();
  // An unknown property or operator throws in this loop, before the request is sent.
  for (const auto& [property, comparison, value] : conditions)
    request.SearchExpressions->push_back(
        {FindSearchParamCriteria(property).CriteriaId, ConvertToString(comparison), value});
  return Send(std::move(request));
}

const User* ClanMethods::GetUserInClan(int64_t userId) const {
  const auto found = std::ranges::find(_clanUsers, userId, &User::userId);
  // Points into _clanUsers, so it must not be kept past the next ReadClanMembers or ForgetClan,
  // which change that list.
  return found == _clanUsers.end() ? nullptr : &*found;
}

Promise<UserList> ClanMethods::ReadClanMembers(const Clan& clan) {
  std::vector<std::string> ids;
  for (const ClanMember& member : clan.Members.Items()) ids.push_back(std::to_string(member.UserId));
  return UserMethods().RequestReadUsers(ids);
}

Promise<UserList> ClanMethods::ReadClanMembers(bool dontRefresh) {
  if (!_clan) return Refuse<UserList>("there is no clan to have members");
  // A copy, because known members are struck out below and the clan itself has to keep them.
  Clan unknown = *_clan;
  if (dontRefresh && unknown.Members) {
    // With members 1, 2 and 3 and the users 1 and 2 at hand, only 3 is asked for. If all are
    // known, nothing is sent and the promise yields an empty list; the users are then found
    // through GetUserInClan.
    std::erase_if(*unknown.Members, [this](const ClanMember& member) { return GetUserInClan(member.UserId); });
    if (unknown.Members->empty()) return Promise<UserList>::Resolved();
  }
  return ReadClanMembers(unknown).Then(this, [this, dontRefresh](const UserList& answer) {
    // Cleared only when the answer is there, so a failed request leaves the old users in place.
    if (!dontRefresh) _clanUsers.clear();
    _clanUsers.insert(_clanUsers.end(), answer.user.Items().begin(), answer.user.Items().end());
  });
}

bool ClanMethods::RequestsUnchanged(const Requests& requests) const {
  // Compares the requestees in their order: the same ones in another order count as changed, while
  // a change elsewhere in a request goes unnoticed.
  return std::ranges::equal(requests, _membershipRequests, {}, RequesteeOf, RequesteeOf);
}

void ClanMethods::UpdateRequests(const Requests& requests) {
  // Spares reading the same users again at each refresh.
  if (RequestsUnchanged(requests)) return;
  std::vector<std::string> ids;
  for (const NonClanMemberRequest& request : requests) ids.push_back(std::to_string(RequesteeOf(request)));
  _membershipRequests = requests;  // only now: a faulty one would fail every later comparison
  // Until this answer comes, _requestUsers still holds the users of the earlier requests.
  UserMethods().RequestReadUsers(ids).Then(this,
                                           [this](const UserList& answer) { _requestUsers = answer.user.Items(); });
}

void ClanMethods::RemoveMembershipRequest(int64_t userId) {
  // The two lists are searched separately, since the user may not have been read yet when the
  // request is already stored.
  const auto user = std::ranges::find(_requestUsers, userId, &User::userId);
  if (user != _requestUsers.end()) _requestUsers.erase(user);
  const auto request = std::ranges::find(_membershipRequests, userId, RequesteeOf);
  if (request != _membershipRequests.end()) _membershipRequests.erase(request);
}

const Register<ClanMethods> registered;

}  // namespace vexmo::backend
