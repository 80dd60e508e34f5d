/*
 * Queues scene changes and carries them out at a fixed point: Load, LoadAdditively and Unload
 * append a Request, and Step later works through the queue in order. The SceneLoad handed back is
 * shared with the request, so the caller can hold activation back through it and see when the
 * scene is in. The content is built as a sleeping tree, from which Enter copies the objects into
 * the World.
 */
#include "engine/objects/Scenes.h"

#include "engine/core/Guarded.h"
#include "engine/core/ProcessWide.h"
#include "engine/objects/AssetFiles.h"
#include "engine/objects/Template.h"
#include "engine/objects/World.h"

namespace vexmo {

namespace {

struct Request {
  enum class Kind { Load, Add, Remove } kind;
  std::string name;
  std::shared_ptr<SceneLoad> load;
  std::unique_ptr<GameObject> content = {};
};

struct SceneList {
  AssetFiles files{"scenes"};
  std::vector<std::string> loaded;
  std::string active;
  std::vector<Request> requests;
  Event<const std::string&> wasLoaded;
};

SceneList& Scene() { return ProcessWide<SceneList>(); }

std::shared_ptr<SceneLoad> Ask(Request::Kind kind, const std::string& name) {
  auto load = std::make_shared<SceneLoad>();
  Scene().requests.push_back({kind, name, load});
  return load;
}

void Remove(const std::string& name) {
  // A name that isn't loaded ends here, so the World isn't touched.
  if (std::erase(Scene().loaded, name) == 0) return;
  World::Get().DestroyScene(name);
}

std::unique_ptr<GameObject> Read(const std::string& name) {
  const auto content = Scene().files.Read(name);
  return Templates::Read({{"children", content.at("objects")}}, "scenes/" + name + ".json");
}

void Enter(const std::string& name, const GameObject& content) {
  Scene().loaded.push_back(name);
  // Instantiate stamps its copies with the World's loading scene, so the name is set before the
  // first one and goes back to the active scene after the last.
  World::Get().SetLoadingScene(name);
  for (const GameObject* object : content.Children()) Instantiate(*object);
  World::Get().SetLoadingScene(Scene().active);
  Scene().wasLoaded(name);
}

void Fulfil(Request request) {
  if (request.kind == Request::Kind::Remove) return Remove(request.name);
  // Reading comes before the removals below: a file that throws leaves the loaded scenes as they
  // were. A request that waited keeps its content and isn't read twice.
  if (!request.content) request.content = Read(request.name);
  if (!request.load->mayActivate) {
    // The request itself holds one share. A count of 1 means that the caller let go, and the
    // request is dropped together with its content.
    if (request.load.use_count() > 1) Scene().requests.push_back(std::move(request));  // somebody may still release it
    return;
  }
  if (request.kind == Request::Kind::Load) {
    // Walks a copy, since Remove erases from the list itself.
    for (const auto& name : std::vector(Scene().loaded)) Remove(name);
    Scene().active = request.name;
  }
  Enter(request.name, *request.content);
  request.load->isDone = true;
}

}  // namespace

std::shared_ptr<SceneLoad> Scenes::Load(const std::string& name) { return Ask(Request::Kind::Load, name); }
std::shared_ptr<SceneLoad> Scenes::LoadAdditively(const std::string& name) { return Ask(Request::Kind::Add, name); }
void Scenes::Unload(const std::string& name) { Ask(Request::Kind::Remove, name); }

bool Scenes::IsLoaded(const std::string& name) {
  const auto& loaded = Scene().loaded;
  return std::find(loaded.begin(), loaded.end(), name) != loaded.end();
}
std::string Scenes::Active() { return Scene().active; }
Event<const std::string&>& Scenes::Loaded() { return Scene().wasLoaded; }
void Scenes::Add(const std::string& name, Json content) { Scene().files.Add(name, std::move(content)); }

void Scenes::Step() {
  // The queue is emptied before the walk. What hooks ask for meanwhile, and loads still held back,
  // land in the new queue and wait for the next Step.
  for (Request& request : std::exchange(Scene().requests, {}))
    Guarded("scene " + request.name, [&] { Fulfil(std::move(request)); });
}

}  // namespace vexmo
