/*
 * Creates, changes, finds and deletes clans, each stored as one text record in the table clans. A
 * change loads the record into a Clan, runs the actions on that copy, saves it and answers with
 * it. What goes out passes through SeenBy, which removes what the player's rank may not see, so
 * the filtered copy must not be saved. Beside the record, the table holds the name in lower case
 * and the template for searching, and clan_members tells who is in a clan.
 */
#include <algorithm>
#include <set>

#include "engine/core/Strings.h"
#include "server/core/Limits.h"
#include "server/social/spare/ClanRules.h"

namespace vexmo::server {

using namespace connector;

namespace {

constexpr size_t ShortestName = 3, LongestName = 30, MostActions = 50, MostFound = 50;

using Templates = std::vector<ClanTemplate>;

// Gives a copy: changes to it count only once Save has written them.
Clan Load(Call& call, int64_t id) {
  const auto record = call.database.Value<std::string>("select record from clans where id = ?", id);
  if (!record) throw ServerError(ServerError::EntityNotFound, "there is no such clan");
  return FromText<Clan>(*record, "clan");
}

void Save(Call& call, Clan& clan) {
  // Search and Delete go by this number, so it is derived from the list at each save.
  clan.MemberCount = int(clan.Members->size());
  // Rises with each save, even within one millisecond: after 1000, a second save at 1000 gives
  // 1001.
  clan.Updated = std::max(clan.Updated + 1, call.now);
  call.database.Run("update clans set record = ? where id = ?", ToText(clan), clan.Id);
}

// The chat and the members' dictionary are for the members; a request is for its sender and those who decide on it.
Clan SeenBy(Clan clan, int64_t userId) {
  const ClanRank rank = RankOf(clan, userId);
  // A plain member or an outsider keeps only a request of their own.
  if (rank < ClanRank::Moderator)
    std::erase_if(*clan.NonMemberActionList, [=](const std::string& each) { return RequesteeOf(each) != userId; });
  if (rank < ClanRank::Member) {
    clan.ClanDictionary = "{}";
    clan.Chat.emplace();
  }
  return clan;
}

ClanResult Tell(Call& call, Clan clan) {
  ClanResult result;
  result.clan = SeenBy(std::move(clan), call.userId);
  return result;
}

// Those whom a change brings in have asked before, or make it themselves.
void NotifyConcerned(Call& call, const Clan& before) {
  // A set, so that each player is told once. The caller is taken out, as they get the answer
  // itself.
  std::set<int64_t> concerned;
  for (const ClanMember& member : *before.Members) concerned.insert(member.UserId);
  for (const std::string& request : *before.NonMemberActionList) concerned.insert(RequesteeOf(request));
  concerned.erase(call.userId);
  for (const int64_t userId : concerned) call.Notify(userId, fmt::format("clan/{}", before.Id));
}

// All of them or, when one is refused, none.
ClanResult Execute(Call& call, Clan clan, const std::vector<ClanApiInvocation>& actions) {
  if (actions.size() > MostActions) throw InvalidRequest("these are too many actions");
  // Without actions nothing is saved and nobody is notified, so Updated stays as it was.
  if (actions.empty()) return Tell(call, std::move(clan));
  // Reads the lists before the actions change them, so a player who is removed or turned down
  // hears of it too.
  NotifyConcerned(call, clan);
  // A refused action throws past Save, and the stored record stays as it was before the list.
  for (const ClanApiInvocation& action : actions) DoClanAction(call, clan, action);
  Save(call, clan);
  return Tell(call, std::move(clan));
}

Clan Create(Call& call, const ClanTemplate& kind, const std::string& name) {
  if (const size_t length = CharacterCount(name); length < ShortestName || length > LongestName)
    throw ServerError(ServerError::InvalidTeamname,
                      fmt::format("a name has {} to {} characters", ShortestName, LongestName));
  // Names are compared in lower case, so "Foxes" and "FOXES" are the same name. The record keeps
  // the spelling that was given.
  if (call.database.Value<int>("select 1 from clans where name = ?", LowerCase(name)))
    throw ServerError(ServerError::InvalidTeamname, "another clan has this name");
  EnterClanMember(call, call.userId);
  // The row goes in without a record, because the record contains the id that this insert yields.
  // Save fills it in below.
  call.database.Run("insert into clans (name, template) values (?, ?)", LowerCase(name), kind.TemplateId);

  Clan clan;
  // Must follow the insert into clans directly. Entering the member also inserts a row, which is
  // why that is done earlier.
  clan.Id = call.database.LastId();
  clan.Name = name;
  clan.Leader = call.userId;
  clan.Members.emplace().push_back({call.userId});
  // RankOf and the actions read these lists without asking whether they are there, so a new clan
  // starts with empty ones.
  clan.Moderators.emplace();
  clan.NonMemberActionList.emplace();
  clan.PublicDictionary = clan.ClanDictionary = "{}";
  clan.StaticDictionary = kind.StaticDictionary.value_or("{}");
  clan.MaxMembers = kind.MaxMembers;
  clan.Created = call.now;
  Save(call, clan);
  return clan;
}

Response Delete(const ClanDeleteRequest& request, Call& call) {
  const Clan clan = Load(call, request.ClanId);
  // The sole member is then the leader, and striking that one below leaves nobody tied to the
  // deleted clan.
  if (clan.Leader != call.userId || clan.MemberCount > 1)
    throw ServerError("not allowed", "a clan is deleted by its leader, when nobody else is in it");
  NotifyConcerned(call, clan);
  StrikeClanMember(call, call.userId);
  call.database.Run("delete from clans where id = ?", clan.Id);
  return {};
}

// A condition of a search on the public dictionaries. Each template has its own name for what is searched.
class Condition {
 public:
  Condition(const ClanSearchExpression& expression, const Templates& templates) : _expression(expression) {
    for (const ClanTemplate& kind : templates)
      for (const CriteriaSearchDefinition& each : kind.SearchDefinitions.Items())
        if (each.SearchParam.CriteriaId == expression.Parameter) _keys[kind.TemplateId] = each.GamePropertyName;
    // A parameter that no template defines is an error, rather than a search that finds nothing.
    if (_keys.empty()) throw InvalidRequest("clans aren't searched by " + expression.Parameter);
    // Checked once here, so Holds can take whatever isn't EQUALS or LESS_THAN for GREATER_THAN.
    if (expression.Operator != "EQUALS" && expression.Operator != "GREATER_THAN" && expression.Operator != "LESS_THAN")
      throw InvalidRequest("there is no operator " + expression.Operator);
  }

  bool Holds(int64_t templateId, const Json& dictionary) const {
    const auto key = _keys.find(templateId);
    // A clan whose template doesn't define the parameter, or whose dictionary lacks the key,
    // doesn't match.
    if (key == _keys.end() || !dictionary.contains(key->second)) return false;
    const Json &value = dictionary.at(key->second), &wanted = _expression.Argument;
    if (_expression.Operator == "EQUALS") return value == wanted;
    // JSON values of different types would be ordered by their type, so only two numbers or two
    // strings are compared. With a value of 5 and 3 wanted, GREATER_THAN holds, as 3 < 5.
    if (!(value.is_number() && wanted.is_number()) && !(value.is_string() && wanted.is_string())) return false;
    return _expression.Operator == "LESS_THAN" ? value < wanted : wanted < value;
  }

 private:
  ClanSearchExpression _expression;
  std::map<int64_t, std::string> _keys;
};

// Newest first. Clans with more members than `MaxPlayers` are left out, unless that is 0.
ClanSearchResult Search(const ClanSearchRequest& request, const Templates& templates, Call& call) {
  if (request.MaxPlayers < 0) throw InvalidRequest("no clan has fewer members than none");
  std::vector<Condition> conditions;
  if (request.SearchExpressions)
    for (const ClanSearchExpression& each : *request.SearchExpressions) conditions.emplace_back(each, templates);

  ClanSearchResult result;
  auto& found = result.SearchResult.emplace();
  // Finds the text anywhere in the name. An empty text is found in every name, so a search without
  // one goes through all clans.
  for (const auto& [id, kind] :
       call.database.Rows<int64_t, int64_t>("select id, template from clans where instr(name, ?) order by id desc",
                                            LowerCase(request.ClanName.value_or("")))) {
    Clan clan = Load(call, id);
    if (request.OnlyClansWithOpenSeats && clan.MemberCount >= clan.MaxMembers) continue;
    if (request.MaxPlayers > 0 && clan.MemberCount > request.MaxPlayers) continue;
    // The dictionary is parsed once for the clan and kept in the lambda, however many conditions
    // there are.
    const auto holds = [templateId = kind, dictionary = ParseJson(*clan.PublicDictionary)](const Condition& each) {
      return each.Holds(templateId, dictionary);
    };
    // Without conditions this holds for every clan that got here.
    if (std::ranges::all_of(conditions, holds)) found.push_back(SeenBy(std::move(clan), call.userId));
    if (found.size() == MostFound) break;
  }
  return result;
}

const Area clans([](Handlers& handlers) {
  // The name is in lower case here; the record is the whole clan as its leader sees it.
  handlers.Table("clans (id integer primary key autoincrement, name text unique, template integer, record text)");
  // The primary key is what keeps a player to one clan.
  handlers.Table("clan_members (user integer primary key)");
  const auto templates = handlers.DataFile<Templates>("clanTemplates.json");

  handlers.Answer<RequestAllAvailableClanActions>([](const RequestAllAvailableClanActions&, Call&) {
    ClanActions answer;
    answer.AvailableActionsList = AllClanActions();
    return answer;
  });
  handlers.Answer<RequestAllAvailableClanTemplates>([templates](const RequestAllAvailableClanTemplates&, Call&) {
    ClanTemplates answer;
    answer.AvailableTemplatesList = templates;
    return answer;
  });
  handlers.Answer<RequestCreateClan>([templates](const RequestCreateClan& request, Call& call) {
    const auto kind = std::ranges::find(templates, request.TemplateId, &ClanTemplate::TemplateId);
    if (kind == templates.end()) throw ServerError(ServerError::EntityNotFound, "there is no such clan template");
    // The name is trimmed before its length is counted, so " ab " has two characters and is
    // refused. The actions of the request then run with the caller as leader.
    return Execute(call, Create(call, *kind, std::string(Trim(request.clanName))), request.ActionInvocations);
  });
  handlers.Answer<RequestExecuteActions>([](const RequestExecuteActions& request, Call& call) {
    return Execute(call, Load(call, request.ClanId), request.ActionInvocations);
  });
  handlers.Answer<RefreshClan>(
      [](const RefreshClan& request, Call& call) { return Tell(call, Load(call, request.ClanId)); });
  handlers.Answer<ClanSearchRequest>(
      [templates](const ClanSearchRequest& request, Call& call) { return Search(request, templates, call); });
  handlers.Answer<ClanDeleteRequest>(Delete);
});

}  // namespace
}  // namespace vexmo::server
