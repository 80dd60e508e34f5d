/*
 * Serves the game's API, push polls and plain HTTP routes on the local machine, and runs the due
 * jobs. An API request is decrypted and its signature checked; Answer then takes the lock, opens a
 * transaction, admits the player, looks for a kept answer and otherwise calls the handler. Jobs
 * and steering go through the same InTransaction, which tells devices of changes only after the
 * commit. The constructor must fill the handlers before it adds the routes, and bind the port
 * before it makes a Call.
 */
#include "server/core/Server.h"

#include <httplib.h>

#include <chrono>
#include <cstdio>

#include "account/migrations/Version.h"
#include "connector/Encryption.h"
#include "engine/core/Encoding.h"
#include "engine/core/Numbers.h"
#include "engine/core/Random.h"
#include "engine/data/Files.h"
#include "engine/data/Hashes.h"
#include "server/accounts/Accounts.h"
#include "server/core/KeptPort.h"
#include "server/core/Limits.h"
#include "server/core/Tokens.h"
#include "server/core/Workers.h"
#include "server/social/Presence.h"

namespace vexmo::server {

using connector::Encryption;
using connector::ServerError;

namespace {
constexpr const char* Address = "127.0.0.1";
// A waiting poll holds its connection for up to LongestWait, so far fewer may wait than can
// connect.
constexpr int Connections = 256, MostWaitingForPushes = 24;
constexpr size_t LargestBody = 1 << 20, LargestRequest = 4 << 20;  // as it is sent, and unpacked
constexpr std::chrono::seconds LongestWait(25), LongestWork(10);   // an honest request takes some milliseconds
constexpr std::chrono::milliseconds LookForJobsEvery(200);
// 90 days are 7,776,000,000 milliseconds, more than 32 bits hold, so the product starts as an
// int64_t.
constexpr int64_t LongestMemory = int64_t(90) * 24 * 3600 * 1000;

constexpr const char* DataFolder = VEXMO_SERVER_DATA_FOLDER;

// What stands in the file, and over it what this server is told.
Json ReadSettings(const ServerOptions& options) {
  Json settings = ParseJson(Files::Read(std::filesystem::path(DataFolder) / "settings.json"), "settings.json");
  // The later value wins: the options go over the file, and isSteered goes over both.
  settings.update(options.settings);
  settings["isSteered"] = options.isSteered;
  return settings;
}

std::string TextOf(const Json& request, std::string_view name) {
  std::string text;
  if (const Json* member = FindMember(request, name)) FromJson(*member, text);
  return text;
}

// An empty minimum lets every version in.
void RefuseOldClient(const Json& request, const std::string& minimumVersion) {
  if (!minimumVersion.empty() && account::Version(TextOf(request, "version")) < account::Version(minimumVersion))
    throw ServerError(ServerError::ForceUpgrade, "the oldest version that may play is " + minimumVersion);
}

// The library limits only a body that says its length, and before it is unpacked.
httplib::Server::HandlerResponse RefuseUnmeasuredBody(const httplib::Request& request, httplib::Response& response) {
  // GET and HEAD carry no body as a rule, so only the other methods must state a length.
  const bool isRead = request.method == "GET" || request.method == "HEAD";
  if (request.has_header("Content-Encoding"))
    response.status = 415;
  else if (request.has_header("Transfer-Encoding") || (!isRead && !request.has_header("Content-Length")))
    response.status = 411;
  else if (request.ranges.size() > 1)  // each would stand in the answer, however they overlap
    response.status = 416;
  else
    return httplib::Server::HandlerResponse::Unhandled;
  return httplib::Server::HandlerResponse::Handled;
}

// Before a login no session says who asks, so all that the request says, its device included, must be the same.
std::string Fingerprint(Json request) {
  // These differ between two attempts at the same request and would make the second look new. The
  // requestId stays in, so it still tells separate requests apart.
  for (const char* ofTheAttempt : {"userId", "session", "ticket", "timestamp", "localTimestamp", "localTimeZone"})
    request.erase(ofTheAttempt);
  return JsonText(request);
}
}  // namespace

Server::Server(const ServerOptions& options)
    : _secrets(Secrets::Get()),
      _database(options.folder / "server.db"),
      _handlers(_database, DataFolder, ReadSettings(options)),
      _jobs(_handlers, std::bind_front(&Server::InTransaction, this, 0)),
      _pushes(MostWaitingForPushes),
      _port(options.port),
      _http(std::make_unique<httplib::Server>()) {
  // Set before the first Now(), which decides below which answers are too old.
  _clockShift = _handlers.Setting("clockShiftMilliseconds", int64_t(0));
  Transaction tables(_database);  // one wait for the disk
  _handlers.Table("sessions (hash text primary key, user integer, since integer)");
  _handlers.Table(
      "answers (request text, user integer, answer text, vector text, time integer, primary key (request, user))");
  _handlers.Run("create index if not exists answers_by_time on answers (time)");  // or each start reads them all
  _handlers.Table("push_tokens (token text primary key, user integer)");
  _handlers.Column("push_tokens", "device", "text");
  _database.Run("delete from answers where time < ?", Now() - LongestMemory);
  // Must come before AddRoutes, which copies the routes out of the handlers: one added later would
  // not be served.
  Area::AddAll(_handlers);
  AddRoutes(options.isSteered);
  // The port must be known before the first Call is made, since the Call's address contains it.
  Bind(options.folder);
  Call start = NewCall(0);
  for (const auto& work : _handlers._starts) work(start);
  // Committed before the server listens, so the first request finds every table.
  tables.Commit();

  // The port is already bound, and the constructor returns only when the loop runs, so that a
  // caller can connect at once and stop() finds a running server.
  _thread = std::thread([this] { _http->listen_after_bind(); });
  while (!_http->is_running()) std::this_thread::yield();
  // A steered server has no thread for jobs: they run when its clock is shifted or held, or when
  // they are hurried.
  if (!options.isSteered) _jobThread = std::thread(&Server::DoJobsUntilEnd, this);
}

// The job thread ends first. The polls are let go before the HTTP server stops, because its thread
// would otherwise have to wait for them, up to 25 seconds.
Server::~Server() {
  WithDatabase([&](Database&) { _isEnding = true; });
  _end.notify_all();
  if (_jobThread.joinable()) _jobThread.join();
  _pushes.Stop();
  _http->stop();
  _thread.join();
}

std::string Server::ApiUrl() const { return "http://" + std::string(Address) + ":" + std::to_string(_port) + "/api/"; }

int64_t Server::Now() const {
  // 0 means that the clock runs. Any other value is the time itself, and the shift doesn't count
  // then.
  if (_heldClock != 0) return _heldClock;
  const auto now = std::chrono::system_clock::now().time_since_epoch();
  return std::chrono::duration_cast<std::chrono::milliseconds>(now).count() + _clockShift;
}

void Server::ShiftClock(int64_t milliseconds) {
  const std::lock_guard lock(_lock);
  (_heldClock != 0 ? _heldClock : _clockShift) += milliseconds;
  // Jobs that the new time makes due are done on this thread before the caller goes on.
  _jobs.Run(Now());
}

void Server::HoldClockAt(int64_t milliseconds) {
  const std::lock_guard lock(_lock);
  // Moves a held clock forward only: at 5000, a wish for 4000 gives 5001. On a running clock a
  // wish for 0 gives 1, since 0 would not hold it.
  _heldClock = std::max(milliseconds, _heldClock + 1);
  _jobs.Run(Now());
}

void Server::Hurry(const std::string& kindPrefix) {
  const std::lock_guard lock(_lock);
  // With the largest time as the limit every job of these kinds is due, whatever its own time.
  _jobs.Run(std::numeric_limits<int64_t>::max(), kindPrefix);
}

void Server::Seed(uint64_t seed) {
  const std::lock_guard lock(_lock);
  _chance.Seed(seed);
}

void Server::Steer(const std::vector<std::string>& words) {
  Require(words.size() >= 2, "steering takes two words or more");
  // Seconds, with fractions: "1.5" shifts by 1500 milliseconds. The time below is in whole
  // milliseconds.
  if (words[0] == "clock") return ShiftClock(int64_t(std::stod(words[1]) * 1000));
  if (words[0] == "time") return HoldClockAt(std::stoll(words[1]));
  if (words[0] == "hurry") return Hurry(words[1]);
  if (words[0] == "seed") return Seed(std::stoull(words[1]));
  Require(words[0] == "do" && _handlers._deeds.contains(words[1]), "the server can't do that");
  // The deed gets only what follows its name: "do NAME a b" passes a and b.
  WithCall(0, [&](Call& call) { _handlers._deeds.at(words[1])(call, {words.begin() + 2, words.end()}); });
}

void Server::DoJobsUntilEnd() {
  std::unique_lock lock(_lock);
  // The wait gives up the lock while it sleeps, so requests are served between two rounds, and
  // holds it again while the jobs run.
  while (!_end.wait_for(lock, LookForJobsEvery, [&] { return _isEnding; })) {
    // An exception that left the thread's function would end the process; here the next round
    // tries again.
    try {
      _jobs.Run(Now());
    } catch (const std::exception& error) {
      std::fprintf(stderr, "vexmo-server: jobs: %s\n", error.what());
    }
  }
}

Call Server::NewCall(int64_t userId) {
  // Held at 5000, the first call sees 5001 and the next one 5002.
  if (_heldClock != 0) ++_heldClock;  // what happens later still has a later time
  return {_database, userId, Now(), _chance, fmt::format("http://{}:{}/", Address, _port)};
}

void Server::WithCall(int64_t userId, const std::function<void(Call&)>& act) {
  const std::lock_guard lock(_lock);
  InTransaction(userId, act);
}

// Takes no lock itself, so callers hold _lock already. The work of a job comes through here too,
// with user 0.
void Server::InTransaction(int64_t userId, const std::function<void(Call&)>& act) {
  Transaction transaction(_database);
  Call call = NewCall(userId);
  act(call);
  transaction.Commit();
  // A device that asks as soon as it is told must find the change, so this follows the commit. If
  // the act throws, nobody is told.
  for (const Call::Notice& notice : call.notices) NotifyDevices(notice);
}

void Server::AddRoutes(bool isSteered) {
  // The library takes ownership of the queue and deletes it.
  _http->new_task_queue = [] { return new Workers(Connections); };
  _http->set_keep_alive_max_count(1);  // an idle connection would keep a thread
  _http->set_tcp_nodelay(true);
  _http->set_payload_max_length(LargestBody);
  _http->set_pre_routing_handler(RefuseUnmeasuredBody);
  _http->set_socket_options([this](int socket) {  // the default lets two servers share a port
    const int yes = 1;
    // Lets a restarted server have its old port back while closed connections still linger on it.
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    // Kept for Bind, which calls listen a second time with a longer queue.
    _listener = socket;
  });

  _http->set_exception_handler([](const httplib::Request&, httplib::Response& response, std::exception_ptr) {
    response.status = 500;  // the default tells the caller why
  });
  // This pattern takes any path below /api/, but only for POST, so it doesn't compete with the
  // poll, which is a GET.
  _http->Post("/api/(.+)", std::bind_front(&Server::ServeApi, this));
  _http->Get("/api/push/poll", std::bind_front(&Server::ServePushes, this));
  if (isSteered) _http->Post("/steer", std::bind_front(&Server::ServeSteering, this));
  for (const auto& [pattern, route] : _handlers._gets)
    _http->Get("/" + pattern, std::bind_front(&Server::ServeRoute, this, route));
  for (const auto& [pattern, route] : _handlers._posts)
    _http->Post("/" + pattern, std::bind_front(&Server::ServeRoute, this, route));
}

void Server::Bind(const std::filesystem::path& folder) {
  // A port from the options must be free or the start fails. A kept port is only a wish: if it is
  // taken, any free one will do.
  const int wanted = _port != 0 ? _port : KeptPort(folder);
  if (wanted != 0 && _http->bind_to_port(Address, wanted))
    _port = wanted;
  else if (_port != 0 || (_port = _http->bind_to_any_port(Address)) < 0)
    throw std::runtime_error("port " + std::to_string(wanted) + " is taken");
  // By default only five callers can wait, and a starting game has more: they would try again a second later.
  listen(_listener, SOMAXCONN);
  // Stores the port that was really bound, which may differ from the one kept before.
  KeepPort(folder, _port);
}

void Server::ServeApi(const httplib::Request& request, httplib::Response& response) {
  const std::string path = request.matches[1], key = FromHex(_secrets.key);
  std::string vector;
  Json json;
  try {
    vector = FromHex(request.get_header_value("payload-session"));
    const std::string text = Encryption::DecryptDecompress(request.body, key, vector, LargestRequest);
    json = ParseJson(text, path, DeepestJson);
    // Set ahead of the check, so the bare return below leaves 403. A signed request gets the
    // status of its reply instead.
    response.status = 403;
    if (!IsSigned(path, json)) return;
  } catch (const std::exception&) {
    response.status = 400;
    return;
  }
  const Reply reply = Answer(path, json);
  response.status = reply.status;
  // An unknown path has a 404 reply without JSON, and it goes out without a body.
  if (!reply.json.empty())
    response.set_content(Encryption::CompressEncrypt(reply.json, key, vector), "application/json");
}

// The token is all that a device shows, since it listens before anybody is logged in. Nothing is sent to topics.
void Server::ServePushes(const httplib::Request& request, httplib::Response& response) {
  const std::string token = request.get_param_value("token");
  const auto after = ParseInteger<int64_t>(request.get_param_value("after"));
  // Stands until the token and the number have passed the checks; a first poll has to send a
  // number as well.
  response.status = 400;
  if (token.empty() || token.size() > LongestWord || !after) return;
  const int64_t userId = WithDatabase([&](Database& database) {
    // A token without a row gives 0, which means that nobody plays there, and messages for any
    // other user are then dropped.
    const auto user = database.Value<int64_t>("select user from push_tokens where token = ?", token).value_or(0);
    _pushes.ForgetAllBut(token, user);  // before anybody else logs in there
    return user;
  });
  response.status = 200;
  // The wait is outside WithDatabase, so a device that waits for 25 seconds doesn't keep the
  // database from the others.
  response.set_content(ToText(_pushes.Wait(token, userId != 0, *after, LongestWait)), "application/json");
}

void Server::ServeRoute(const Handlers::Route& route, const httplib::Request& request, httplib::Response& response) {
  // The first match is the whole path, so the groups of the pattern start after it.
  WebRequest asked{{request.matches.begin() + 1, request.matches.end()},
                   {request.params.begin(), request.params.end()}};
  // An uploaded file stands among the parameters under the name of its field.
  for (const auto& [name, part] : request.files) asked.values[name] = part.content;
  WebAnswer answer;
  // Plain HTTP carries no session, so the route runs as user 0.
  WithCall(0, [&](Call& call) { answer = route(asked, call); });
  response.status = answer.status;
  // Without content there is nothing to tag, and the status alone is the answer.
  if (answer.content.empty()) return;
  // The tag is made from the content, so a caller that already has the same content gets 304 and
  // no body.
  const std::string tag = '"' + HashOf(answer.content) + '"';
  response.set_header("ETag", tag);
  response.set_header("X-Content-Type-Options", "nosniff");
  if (request.get_header_value("If-None-Match") == tag)
    response.status = 304;
  else
    response.set_content(answer.content, answer.contentType);
}

void Server::ServeSteering(const httplib::Request& request, httplib::Response& response) {
  try {
    // A text that can't be parsed, a word that is no number and a refused command all arrive below
    // as a 400 with their reason.
    Steer(FromText<std::vector<std::string>>(request.body));
  } catch (const std::exception& error) {
    response.status = 400;
    response.set_content(error.what(), "text/plain");
  }
}

// Whatever the time: many a device has a wrong clock. A request that comes again is known by its id.
bool Server::IsSigned(const std::string& path, const Json& request) const {
  const std::string timestamp = TextOf(request, "timestamp");
  // The ticket is computed again from the same fields and compared, so it fits only this version,
  // path, session and timestamp.
  return TextOf(request, "ticket") == Encryption::Ticket(_secrets.signaturePrefix, TextOf(request, "version"), path,
                                                         TextOf(request, "session"), timestamp);
}

// Runs before the handler and fills in the user and device that the handler finds in the call.
void Server::Admit(const Json& request, Call& call) {
  // The table holds only hashes of sessions, so the one that was sent is hashed before the lookup.
  const auto user =
      _database.Value<int64_t>("select user from sessions where hash = ?", HashOf(TextOf(request, "session")));
  // The session alone isn't enough: the userId in the request must be the one it belongs to.
  if (!user || std::to_string(*user) != TextOf(request, "userId"))
    throw ServerError(ServerError::WrongUser, "nobody is logged in with this session");
  call.userId = *user;
  call.device = TextOf(request, "deviceId");
  RefuseBanned(call, *user);
  NotePresence(call, request);
}

Server::Reply Server::Refuse(const ServerError& refusal) const {
  // Each refusal has status 500; what kind it is stands only in the JSON.
  return {500, ToText(connector::ServerErrorResponse{refusal.ServerMessage, refusal.ServerDescription,
                                                     refusal.ServerKey, refusal.ServerDetailedKey})};
}

// For news from outside a call. Within one, a notice is added to the call and waits for the
// commit.
void Server::Notify(int64_t userId, const std::string& observablePath) {
  const std::lock_guard lock(_lock);
  NotifyDevices({userId, observablePath, ""});
}

void Server::NotifyDevices(const Call::Notice& notice) {
  // An empty exceptDevice reaches all devices of the player. "is not" also holds for a null
  // device, where "!=" would leave the token out.
  for (const auto& [token] :
       _database.Rows<std::string>("select token from push_tokens where user = ?1 and (?2 = '' or device is not ?2)",
                                   notice.userId, notice.exceptDevice))
    _pushes.Notify(token, notice.userId, notice.observablePath);
}

// Whoever asks again lost the answer on the way: what was asked for is done.
std::optional<std::string> Server::KnownAnswer(const std::string& requestId, int64_t userId) {
  // The request id is stored only as a hash, so the id that the caller sends again is needed to
  // find the answer and to open it.
  const auto row = _database.Rows<std::string, std::string>(
      "select answer, vector from answers where request = ? and user = ?", HashOf(requestId), userId);
  if (row.empty()) return std::nullopt;
  const auto& [answer, vector] = row.front();
  const std::string text = Encryption::DecryptDecompress(FromBase64(answer), KeyOfAnswer(requestId), FromHex(vector));
  return text.substr(text.find('{'));  // sending puts a byte-order mark in front again
}

void Server::KeepAnswer(const std::string& requestId, const Call& call, const std::string& answer) {
  // Each kept answer gets a fresh vector, stored beside it because decrypting needs the same one.
  const std::string vector = Random::SecureBytes(16);
  // A plain insert will do, since Answer has looked for this request in the same transaction.
  _database.Run("insert into answers (request, user, answer, vector, time) values (?, ?, ?, ?, ?)", HashOf(requestId),
                call.userId, ToBase64(Encryption::CompressEncrypt(answer, KeyOfAnswer(requestId), vector)),
                ToHex(vector), call.now);
}

// An answer may hold a session or a token, so nothing but the request itself opens it.
std::string Server::KeyOfAnswer(const std::string& requestId) const {
  return Pbkdf2Sha1(requestId, _secrets.key, 1, 32);
}

Server::Reply Server::Answer(const std::string& path, const Json& request) {
  // The handlers are complete before the server listens, so this needs no lock.
  const Handlers::Handler* handler = _handlers.Find(path);
  if (!handler) return {404};

  // Held until the reply is made, so API requests are answered one after another.
  const std::lock_guard lock(_lock);
  try {
    RefuseOldClient(request, _handlers.Setting("minimumVersion", std::string()));
    std::string answer;
    // Starts as user 0, and Admit sets the real one if the handler requires a login.
    InTransaction(0, [&](Call& call) {
      if (handler->requiresLogin) Admit(request, call);
      const std::string id = TextOf(request, "requestId");
      // The path stands in front, so the same id on two paths means two requests.
      const std::string fullId = path + " " + (handler->requiresLogin ? id : Fingerprint(request));
      // Comes after Admit, so a kept answer is looked up for the admitted user. The return leaves
      // only the lambda: the transaction still commits, and the handler doesn't run twice.
      if (auto known = KnownAnswer(fullId, call.userId)) {
        answer = std::move(*known);
        return;
      }
      // Counted after Admit, so that what Admit writes doesn't pass for a change by the handler.
      const int64_t changes = _database.TotalChanges();
      const Database::WorkLimit limit(_database, LongestWork);  // the others wait meanwhile
      answer = handler->answer(request, call);
      // An answer that changed nothing can be made again, so it isn't kept.
      if (_database.TotalChanges() != changes && !id.empty()) KeepAnswer(fullId, call, answer);
    });
    return {200, std::move(answer)};
  } catch (const ServerError& refusal) {
    // The exception left InTransaction before the commit, so no notice went out.
    return Refuse(refusal);
  } catch (const JsonError& error) {
    return Refuse(InvalidRequest(error.what()));
  } catch (const std::invalid_argument& error) {
    // The standard number parsers such as std::stoi throw this for a text that is no number, so it
    // counts as a bad request.
    return Refuse(InvalidRequest(error.what()));
  } catch (const std::exception& error) {
    // The cause goes to the server's own output, while the client gets only a general text.
    std::fprintf(stderr, "vexmo-server: %s: %s\n", path.c_str(), error.what());
    return Refuse(ServerError(ServerError::InternalError, "the server failed to answer"));
  }
}

}  // namespace vexmo::server
