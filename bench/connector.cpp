// What a request costs beside the libraries below it: the wire form of a large answer, the way over loopback, and
// requests that are stored until they are answered.
#include <benchmark/benchmark.h>

#include "connector/Encryption.h"
#include "connector/FilePersistence.h"
#include "connector/QueueExecutor.h"
#include "connector/records/CustomEvents.h"
#include "connector/records/Multiplayer.h"
#include "engine/Engine.h"
#include "engine/core/Clock.h"
#include "engine/core/Encoding.h"
#include "engine/core/Random.h"
#include "engine/data/Cipher.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/data/Gzip.h"
#include "server/core/Server.h"

namespace vexmo::connector {
namespace {

// Files of its own, gone at the end.
struct Sandbox {
  // mkdtemp replaces the six X in place, which is why the name is a string that can be written to.
  Sandbox() {
    std::string name = std::filesystem::temp_directory_path() / "vexmo-bench-XXXXXX";
    folder = mkdtemp(name.data());
    Folders::UseData(folder);
  }
  // The engine is ended before its folder goes. The benchmarks declare their sandbox first, so it
  // is destroyed last, after any server or queue that works in the folder.
  ~Sandbox() {
    EndProcess();
    std::filesystem::remove_all(folder);
  }

  std::filesystem::path folder;
};

// Fifty rooms with states of at least 20,000 characters each, about a megabyte in all. The new id
// in each piece keeps the text from compressing to almost nothing.
MultiplayerRefreshResponse Rooms() {
  MultiplayerRefreshResponse answer;
  answer.rooms.emplace();
  for (int i = 0; i < 50; ++i) {
    auto room = std::make_shared<MultiplayerRoom>();
    room->id = Random::Guid();
    room->gameType = "classic";
    std::string state;
    while (state.size() < 20000) state += R"({"command":"submit_answers","id":")" + Random::Guid() + R"("},)";
    room->gameState = MultiplayerGameState{.json = state};
    room->participants = std::vector<MultiplayerRoomParticipant>(2);
    answer.rooms->push_back(std::move(room));
  }
  return answer;
}

void LargeAnswerByTheLibraries(benchmark::State& state) {
  const Sandbox sandbox;
  // The text, the key and the vector are made once, before the loop, and so aren't timed.
  const std::string text = ToText(Rooms()), key = Encryption::SharedKey(), vector = Random::SecureBytes(16);
  for (auto _ : state) {
    // The parse and dump stand for reading and writing the records, which makes the steps the same
    // as in the connector's benchmark. Compression comes before encryption, since encrypted bytes
    // hardly compress.
    const std::string sent = Cipher::Encrypt(Gzip::Compress(Json::parse(text).dump()), key, vector);
    benchmark::DoNotOptimize(Json::parse(Gzip::Decompress(Cipher::Decrypt(sent, key, vector))));
  }
  state.counters["bytes"] = double(text.size());
}
BENCHMARK(LargeAnswerByTheLibraries)->Unit(benchmark::kMillisecond);

// From JSON to the record and back on both ways, as above.
void LargeAnswerByTheConnector(benchmark::State& state) {
  const Sandbox sandbox;
  const std::string text = ToText(Rooms()), key = Encryption::SharedKey(), vector = Random::SecureBytes(16);
  for (auto _ : state) {
    const auto answer = FromText<MultiplayerRefreshResponse>(text);
    const std::string sent = Encryption::CompressEncrypt(ToText(answer), key, vector);
    benchmark::DoNotOptimize(FromText<MultiplayerRefreshResponse>(Encryption::DecryptDecompress(sent, key, vector)));
  }
}
BENCHMARK(LargeAnswerByTheConnector)->Unit(benchmark::kMillisecond);

// Carries no fields and needs no login, so what is left to measure is the way there and back.
struct RequestNothing : Request<Response> {
  static constexpr APIAttribute Attribute{.uri = "bench/nothing", .requiresLogin = false};
};
// Built as the program starts, so the handler is known before a benchmark makes its server.
const server::Area nothing([](server::Handlers& handlers) {
  handlers.Answer<RequestNothing>([](const RequestNothing&, server::Call&) { return Response(); });
});

// Two queues made with the same sandbox share the same stored files.
// LoginWithAThousandStoredRequests depends on that.
QueueExecutor Connect(const std::string& apiUrl, const Sandbox& sandbox) {
  return {apiUrl, "", std::make_shared<FilePersistence>(sandbox.folder / "vantor"),
          std::make_shared<WebRequestHttpExecutor>()};
}

// The sleep between two looks at an answer, and so the finest step that a count of frames can
// show. An answer that takes 3 ms is missed at 0 and 2 ms and found at about 4, which makes two
// frames. One that is there at the first look makes none.
constexpr auto Frame = std::chrono::milliseconds(2);

// The frames that pass until `isDone`, which is asked once in each.
template <class Condition>
int Wait(const Condition& isDone) {
  int frames = 0;
  for (; !isDone(); ++frames) std::this_thread::sleep_for(Frame);
  return frames;
}

void FramesOverLoopbackByCurl(benchmark::State& state) {
  const Sandbox sandbox;
  const server::Server server({.folder = sandbox.folder / "server"});
  RawRequest raw = Corvel::CreateRawRequest(RequestNothing());
  // Signed before its text is taken below, so that whatever signing adds to the request is sent
  // with it.
  Corvel::SignRequest(raw);
  const std::string vector = Random::SecureBytes(16);
  const std::string body = Encryption::CompressEncrypt(raw.data.Text(), Encryption::SharedKey(), vector);
  int frames = 0;
  for (auto _ : state) {
    // The same encrypted body goes out each time, with the vector it was encrypted with as hex in
    // the header. Signing and encryption are therefore left out of the time, unlike in the queue's
    // benchmark.
    HttpRequest request =
        HttpRequest::Post(server.ApiUrl() + "bench/nothing", body, {{"payload-session", ToHex(vector)}});
    frames += Wait([&] { return request.Done(); });
    if (request.Status() != 200) state.SkipWithError("refused");
  }
  state.counters["frames"] = benchmark::Counter(frames, benchmark::Counter::kAvgIterations);
}
BENCHMARK(FramesOverLoopbackByCurl)->Unit(benchmark::kMillisecond);

void FramesOverLoopbackByTheQueue(benchmark::State& state) {
  const Sandbox sandbox;
  const server::Server server({.folder = sandbox.folder / "server"});
  QueueExecutor queue = Connect(server.ApiUrl(), sandbox);
  int frames = 0;
  for (auto _ : state) {
    const auto answer = queue.QueueRequest(RequestNothing());
    // The queue is updated before the answer is looked at, so an answer that the update delivers
    // counts in the same frame.
    frames += Wait([&] {
      queue.Update();
      return !answer.IsPending();
    });
    if (!answer.IsResolved()) state.SkipWithError("refused");
  }
  state.counters["frames"] = benchmark::Counter(frames, benchmark::Counter::kAvgIterations);
}
BENCHMARK(FramesOverLoopbackByTheQueue)->Unit(benchmark::kMillisecond);

// Puts count events into the queue, named from "event <count>" down to "event 1". With a count of
// 0 it just sets the user and the session.
void Store(QueueExecutor& queue, int count) {
  queue.UserId = 1;
  queue.Session = "s";
  for (; count > 0; --count) {
    RequestRegisterCustomEvent request;
    request.eventName = "event " + std::to_string(count);
    request.TrackVar("screen", "home").TrackVar("value", count);
    queue.QueueRequest(request);
  }
}

// Every change writes the whole list and waits for the disk. This is what that alone costs, and with one request in the
// file, how much of it is waiting.
void WritingSoManyStoredRequestsByTheLibraries(benchmark::State& state) {
  const Sandbox sandbox;
  QueueExecutor queue = Connect("", sandbox);
  Store(queue, int(state.range()));
  // Taken from the folder, not by name, so at least one request must have been stored before.
  const auto file = Files::List(sandbox.folder / "vantor").front();
  const std::string bytes = Files::Read(file), key = Encryption::SharedKey(), vector = Random::SecureBytes(16);
  // Encrypts what was read once more and writes it over the file, so the disk gets about as many
  // bytes as the queue's own file has.
  for (auto _ : state) Files::Write(file, Cipher::Encrypt(bytes, key, vector));
  state.counters["bytes"] = double(bytes.size());
}
BENCHMARK(WritingSoManyStoredRequestsByTheLibraries)->Unit(benchmark::kMillisecond)->Iterations(50)->Arg(1)->Arg(1000);

void StoringTheThousandthRequest(benchmark::State& state) {
  const Sandbox sandbox;
  QueueExecutor queue = Connect("", sandbox);
  Store(queue, 1000);
  // Nothing updates the queue, so it grows by one each time. The fixed 50 iterations keep it
  // between 1,000 and 1,050 requests, where the cost of a write changes little.
  for (auto _ : state) Store(queue, 1);
}
BENCHMARK(StoringTheThousandthRequest)->Unit(benchmark::kMillisecond)->Iterations(50);

void LoginWithAThousandStoredRequests(benchmark::State& state) {
  const Sandbox sandbox;
  {
    // The block ends this queue before another one opens its files.
    QueueExecutor earlier = Connect("", sandbox);
    Store(earlier, 1000);
  }
  for (auto _ : state) {
    state.PauseTiming();
    // Each iteration needs a queue that hasn't loaded the stored requests yet. Making it isn't
    // timed, but its destruction at the end of the iteration is.
    QueueExecutor queue = Connect("", sandbox);
    // Stores nothing: it gives the new queue the user and session that the stored requests were
    // made with.
    Store(queue, 0);
    state.ResumeTiming();
    queue.QueuePersistedRequests();
  }
}
BENCHMARK(LoginWithAThousandStoredRequests)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace vexmo::connector
