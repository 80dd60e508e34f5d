/*
 * Serves the API over HTTP on the local machine. A POST is deciphered, its signature checked and
 * its handler found; the handler then runs under _lock in a database transaction, and the reply is
 * enciphered with the request's own vector. Answers that changed the database are kept, so a
 * repeated request gets the same answer and isn't done twice. Devices hear of news over a second
 * route, which waits in Pushes without holding _lock.
 */
#include "server/Server.h"

#include <httplib.h>

#include <chrono>
#include <cstdio>

#include "account/migrations/Version.h"
#include "connector/Encryption.h"
#include "engine/core/Encoding.h"
#include "engine/core/Numbers.h"
#include "engine/core/Random.h"
#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "engine/data/Hashes.h"

namespace vexmo::server {

using connector::Encryption;
using connector::ServerError;

namespace {
constexpr const char* Address = "127.0.0.1";
constexpr int Connections = 32;  // some of them wait for pushes
// A poll holds one of the 32 threads for up to this long.
constexpr std::chrono::seconds LongestWait(25);
// 90 days are 7,776,000,000 ms, more than 32 bits hold, so the first factor has to be an int64_t.
constexpr int64_t LongestMemory = int64_t(90) * 24 * 3600 * 1000;

constexpr const char* DataFolder = VEXMO_SERVER_DATA_FOLDER;

// What stands in the file, and over it what this server is told.
Json ReadSettings(const Json& chosen) {
  Json settings = ParseJson(Files::Read(std::filesystem::path(DataFolder) / "settings.json"), "settings.json");
  // Replaces whole members: an object given here takes the place of the file's and isn't merged
  // with it.
  settings.update(chosen);
  return settings;
}

std::string TextOf(const Json& request, std::string_view name) {
  std::string text;
  // A missing member gives an empty text, which the callers treat like any other value.
  if (const Json* member = FindMember(request, name)) FromJson(*member, text);
  return text;
}

void RefuseOldClient(const Json& request, const std::string& minimumVersion) {
  // An empty minimum lets every version in. Versions are compared as such, since as text 1.10
  // would come before 1.9.
  if (!minimumVersion.empty() && account::Version(TextOf(request, "version")) < account::Version(minimumVersion))
    throw ServerError(ServerError::ForceUpgrade, "the oldest version that may play is " + minimumVersion);
}
}  // namespace

// The tolerance is set in hours and kept in milliseconds: 48 become 172,800,000.
Server::Server(const ServerOptions& options)
    : _secrets(Secrets::Get()),
      _database(options.folder / "server.db"),
      _handlers(_database, DataFolder, ReadSettings(options.settings)),
      _clockTolerance(_handlers.Setting("clockToleranceHours", int64_t(48)) * 3600 * 1000),
      _port(options.port),
      _http(std::make_unique<httplib::Server>()) {
  _handlers.Table("sessions (hash text primary key, user integer, since integer)");
  _handlers.Table(
      "answers (request text, user integer, answer text, vector text, time integer, primary key (request, user))");
  _handlers.Table("push_tokens (token text primary key, user integer)");
  _database.Run("delete from answers where time < ?", Now() - LongestMemory);
  Area::AddAll(_handlers);
  // Has to be last: requests arrive on other threads from here on and need the tables and
  // handlers.
  Listen();
}

Server::~Server() {
  // Wakes the polls first, which could otherwise hold their threads for 25 seconds. Stopping then
  // ends the listening loop, so that the join returns.
  _pushes.Stop();
  _http->stop();
  _thread.join();
}

std::string Server::ApiUrl() const { return "http://" + std::string(Address) + ":" + std::to_string(_port) + "/api/"; }

int64_t Server::Now() const {
  const auto now = std::chrono::system_clock::now().time_since_epoch();
  return std::chrono::duration_cast<std::chrono::milliseconds>(now).count() + _clockShift;
}

void Server::Listen() {
  _http->new_task_queue = [] { return new httplib::ThreadPool(Connections); };
  _http->set_keep_alive_max_count(1);  // an idle connection would keep a thread
  _http->set_tcp_nodelay(true);
  _http->set_socket_options([](int socket) {  // the default lets two servers share a port
    const int yes = 1;
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
  });

  _http->Post("/api/(.+)", [this](const httplib::Request& request, httplib::Response& response) {
    const std::string path = request.matches[1];
    std::string vector;
    Json json;
    const std::string key = FromHex(_secrets.key);
    try {
      // The client picks the vector and gets its reply enciphered with the same one, so the reply
      // needn't carry it.
      vector = FromHex(request.get_header_value("payload-session"));
      json = ParseJson(Encryption::DecryptDecompress(request.body, key, vector), path);
    } catch (const std::exception&) {
      response.status = 400;
      return;
    }
    const Reply reply = Answer(path, json);
    response.status = reply.status;
    // A bare status such as 403 or 404 goes out without a body.
    if (!reply.json.empty())
      response.set_content(Encryption::CompressEncrypt(reply.json, key, vector), "application/json");
  });

  _http->Get("/api/push/poll", [this](const httplib::Request& request, httplib::Response& response) {
    std::set<std::string> receivers = {request.get_param_value("token")};
    for (const std::string& topic : Split(request.get_param_value("topics"), ",")) receivers.insert(topic);
    // Without a number the client gets all that is still kept for its receivers, as numbers start
    // above 0.
    const auto after = ParseInteger<int64_t>(request.get_param_value("after"));
    response.set_content(ToText(_pushes.Wait(receivers, after.value_or(0), LongestWait)), "application/json");
  });

  // Port 0 lets the system choose, and _port then holds the real one for ApiUrl. Binding happens
  // before the thread starts, so a taken port throws from the constructor.
  if (_port == 0)
    _port = _http->bind_to_any_port(Address);
  else if (!_http->bind_to_port(Address, _port))
    throw std::runtime_error("port " + std::to_string(_port) + " is taken");
  _thread = std::thread([this] { _http->listen_after_bind(); });
  while (!_http->is_running()) std::this_thread::yield();
}

bool Server::IsSigned(const std::string& path, const Json& request) const {
  const std::string timestamp = TextOf(request, "timestamp");
  const int64_t sent = ParseInteger<int64_t>(timestamp).value_or(0);
  // A missing timestamp counts as 0, the year 1970, and is far out of tolerance. The ticket covers
  // version, path, session and timestamp, so a change to one of them no longer fits.
  return std::abs(sent - Now()) <= _clockTolerance &&
         TextOf(request, "ticket") == Encryption::Ticket(_secrets.signaturePrefix, TextOf(request, "version"), path,
                                                         TextOf(request, "session"), timestamp);
}

int64_t Server::UserOf(const Json& request) {
  // The table holds only the hash of a session, so the one sent is hashed before the search.
  const auto user =
      _database.Value<int64_t>("select user from sessions where hash = ?", ToHex(Sha1(TextOf(request, "session"))));
  if (!user || std::to_string(*user) != TextOf(request, "userId"))
    throw ServerError(ServerError::WrongUser, "nobody is logged in with this session");
  return *user;
}

Server::Reply Server::Refuse(const ServerError& refusal) const {
  return {500, ToText(connector::ServerErrorResponse{refusal.ServerMessage, refusal.ServerDescription,
                                                     refusal.ServerKey, refusal.ServerDetailedKey})};
}

void Server::Notify(int64_t userId, const std::string& observablePath) {
  const std::lock_guard lock(_lock);
  NotifyDevices(userId, observablePath);
}

// The caller must hold _lock. Answer does so already and therefore calls this and not Notify.
void Server::NotifyDevices(int64_t userId, const std::string& observablePath) {
  for (const auto& [token] : _database.Rows<std::string>("select token from push_tokens where user = ?", userId))
    _pushes.Notify(token, observablePath);
}

// Whoever asks again lost the answer on the way: what was asked for is done. It is kept enciphered, since that of a
// login holds the session.
std::optional<std::string> Server::KnownAnswer(const std::string& requestId, int64_t userId) {
  const auto row = _database.Rows<std::string, std::string>(
      "select answer, vector from answers where request = ? and user = ?", requestId, userId);
  if (row.empty()) return std::nullopt;
  const auto& [answer, vector] = row.front();
  return Encryption::DecryptDecompress(FromBase64(answer), FromHex(_secrets.key), FromHex(vector));
}

void Server::KeepAnswer(const std::string& requestId, const Call& call, const std::string& answer) {
  // Each kept answer gets a fresh vector, which is stored beside it because KnownAnswer needs it
  // to decipher.
  const std::string vector = Random::SecureBytes(16);
  _database.Run("insert into answers (request, user, answer, vector, time) values (?, ?, ?, ?, ?)", requestId,
                call.userId, ToBase64(Encryption::CompressEncrypt(answer, FromHex(_secrets.key), vector)),
                ToHex(vector), call.now);
}

Server::Reply Server::Answer(const std::string& path, const Json& request) {
  if (!IsSigned(path, request)) return {403};
  const Handlers::Handler* handler = _handlers.Find(path);
  if (!handler) return {404};

  const std::lock_guard lock(_lock);
  try {
    RefuseOldClient(request, _handlers.Setting("minimumVersion", std::string()));
    Transaction transaction(_database);
    // Handlers without a login run as user 0, and their answers are kept under 0 too.
    Call call{_database, handler->requiresLogin ? UserOf(request) : 0, Now()};
    const std::string id = TextOf(request, "requestId");
    // Nothing has been written yet, so there is nothing to commit, and the notices aren't sent a
    // second time.
    if (auto known = KnownAnswer(id, call.userId)) return {200, std::move(*known)};

    const int64_t changes = _database.TotalChanges();
    std::string answer = handler->answer(request, call);
    // A request that only read can simply be done again. Keeping the answer before the commit
    // stores it together with the change it reports.
    if (_database.TotalChanges() != changes && !id.empty()) KeepAnswer(id, call, answer);
    transaction.Commit();
    // Follows the commit, so no device is told of a change that failed to be stored.
    for (const auto& [user, observablePath] : call.notices) NotifyDevices(user, observablePath);
    return {200, std::move(answer)};
  } catch (const ServerError& refusal) {
    return Refuse(refusal);
  } catch (const std::exception& error) {
    // The cause goes to the server's own log; the client learns only that something failed.
    std::fprintf(stderr, "vexmo-server: %s: %s\n", path.c_str(), error.what());
    return Refuse(ServerError(ServerError::InternalError, "the server failed to answer"));
  }
}

}  // namespace vexmo::server
