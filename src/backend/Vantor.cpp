/*
 * Builds the hub of the game server's modules and drives it through the life of the game. Awake
 * makes the stores, the queue and the module list, each step resting on the one before, and Start
 * lets the modules start before it asks for a login. A login hands the user and the session to the
 * queue first and tells the modules last. A logout waits for the modules' farewells, then empties
 * the stores, the queue and the modules in turn.
 */
#include "backend/Vantor.h"

#include <algorithm>

#include "backend/VantorConfig.h"
#include "connector/FilePersistence.h"
#include "engine/core/Guarded.h"
#include "engine/core/TimeZone.h"
#include "engine/data/Folders.h"
#include "platform/Device.h"
#include "platform/DeviceId.h"

namespace vexmo::backend {

using platform::Device;

// The one instantiation that the header's extern template declaration relies on; without it, users
// of the singleton could fail to link.
template class Singleton<Vantor>;

namespace {

constexpr double LongestFarewell = 5;  // seconds

// Kept with the account, which opens for no other id: the device's own files may be lost.
constexpr const char* DeviceOfAccount = "device-of-account";

// Beside the stored answers, which don't say whose they are.
constexpr const char* OwnerOfAnswers = "owner-of-answers";

// Does nothing where no multiplayer client is there. It runs at a logout and also when another
// player logs in without one.
void ForgetRooms() {
  if (auto* multiplayer = services::Seam<MultiplayerClient>::Get()) Guarded("logout", [&] { multiplayer->OnLogout(); });
}
}  // namespace

// Goes by the order of _modules. Each module's hook gets a Guarded call of its own, which can ask
// the module for its name.
template <class Hook>
void Vantor::ForEachModule(const Hook& hook) {
  for (VantorMethods* module : _modules) Guarded([module] { return module->Name(); }, [&] { hook(*module); });
}

// Beta gives a folder "Beta" with "vantor" in it. Production has an empty name, which adds no
// level, so its "vantor" lies directly in the data folder.
std::filesystem::path Vantor::GetPersistencePath() {
  return Folders::Data() / VantorConfig::Instance().GetEnvironmentDirectoryName() / "vantor";
}

std::filesystem::path Vantor::GetCachePath() {
  return Folders::Cache() / VantorConfig::Instance().GetEnvironmentDirectoryName() / "vantor-cache";
}

// A second instance leaves before it makes anything, so there is one queue and one set of stores
// for these folders.
void Vantor::Awake() {
  if (Instance() != this) {
    Log::Warning("A scene containing Vantor was reloaded and another instance was created and had to be destroyed!");
    return Object().DestroyAtOnce();
  }
  try {
    Create();
  } catch (...) {
    // With an empty list, Get finds no module and the hooks have nothing to walk through, even if
    // some modules were already initialised.
    _modules.clear();
    SetEnabled(false);  // half made, it can't drive anything
    throw;
  }
}

// The order matters: the cache needs its store, the queue needs the restored device id, and the
// modules need the queue, the stores and the cache.
void Vantor::Create() {
  _cachePersistence = std::make_shared<connector::FilePersistence>(GetCachePath());
  _corvelCache = std::make_unique<connector::CorvelCache>(_cachePersistence);
  _persistence = std::make_shared<connector::FilePersistence>(GetPersistencePath());
  // Has to come before MakeQueue, which copies the device's id into the queue.
  if (const auto id = _persistence->GetRaw(DeviceOfAccount)) platform::RestoreDeviceId(*id);
  MakeQueue();
  if (auto* multiplayer = services::Seam<MultiplayerClient>::Get())
    multiplayer->Connect(*_queueExecutor, *_corvelCache);
  RegisterModules();
  // RegisterModules has set _user by now. A player known from an earlier run gives the queue a
  // user id before the login is answered.
  if (_user->HasLocalUserData()) _queueExecutor->UserId = _user->GetUserId();
  // The login is asked for in Start, so this handler is in place before its result can come.
  _user->OnLoginSuccess.Add({this, &Vantor::OnLoginSuccess});
}

// Most values are read once, here. The user id and the session follow at login, and the
// advertising id whenever its promise is kept.
void Vantor::MakeQueue() {
  const VantorConfig& config = VantorConfig::Instance();
  _queueExecutor =
      std::make_unique<connector::QueueExecutor>(config.GetServerUrl(), config.GetApplicationKey(), _persistence,
                                                 std::make_shared<connector::WebRequestHttpExecutor>());
  Device::Get().UseServer(config.GetServerUrl());
  // A function rather than a value, so the state of the network is read anew at each call.
  _queueExecutor->HasNetwork = [] { return Device::Get().IsOnline(); };
  _queueExecutor->Locale = Device::Get().Locale();
  _queueExecutor->TimeZoneId = TimeZone::Id();
  _queueExecutor->Version = Device::Get().AppVersion();
  _queueExecutor->DeviceModel = Device::Get().Model();
  _queueExecutor->OSVersion = Device::Get().OperatingSystem();
  _queueExecutor->Platform = Utils::GetPlatform();
  _queueExecutor->UserAgent = Utils::GetUserAgent();
  _queueExecutor->DeviceId = Device::Get().Id();
  _queueExecutor->ClientGeneratedId = Utils::GetClientGeneratedId().Value;
  Utils::GetAdvertisingId()
      .Then(this, [this](const std::string& id) { _queueExecutor->AdvertisingId = id; })
      .Catch([](const std::exception& error) { Utils::LogError("Vantor", error.what()); });
}

// Checks the whole list before the first Init, so a missing or doubled module stops the making of
// the hub while no module holds the shared objects yet.
void Vantor::RegisterModules() {
  _modules = {_userMethods, _commonMethods, _commerceMethods, _eventMethods};
  _modules.insert(_modules.end(), _additionalMethods.begin(), _additionalMethods.end());
  _modules.push_back(_pushModuleOverride ? _pushModuleOverride.Get() : &_pushModule);
  for (auto module = _modules.begin(); module != _modules.end(); ++module) {
    if (!*module) throw std::logic_error("a module of the hub is missing");
    const VantorMethods& later = **module;
    // Compares with the earlier modules only, which are known not to be null. In a list A, B, A
    // the third entry meets the first and throws. Get looks for the exact class first, so a second
    // module of that class could not be reached through it.
    if (std::any_of(_modules.begin(), module, [&](VantorMethods* each) { return typeid(*each) == typeid(later); }))
      throw std::logic_error("the hub has two modules of the class " + TypeName(typeid(later)));
  }
  // The field accepts any module, so the account interface is checked here, once. The rest of the
  // hub uses _user without asking again.
  _user = dynamic_cast<IUserMethods*>(_userMethods.Get());
  if (!_user) throw std::logic_error(_userMethods->Name() + " is no account module");

  // Apart from the persistence, which is shared, these are plain pointers to what the hub owns, so
  // a module must not use them after the hub is gone.
  const VantorMethodsParams shared{_queueExecutor.get(), _persistence, _corvelCache.get(), &_clientPushHandler, _user};
  for (VantorMethods* module : _modules) module->Init(shared);
}

void Vantor::Start() {
  ForEachModule([](VantorMethods& module) { module.Start(); });
  _user->LoginOrRegister();
}

void Vantor::Update() {
  _queueExecutor->Update();
  ForEachModule([](VantorMethods& module) { module.Update(); });
}

void Vantor::OnFocus(bool hasFocus) {
  ForEachModule([hasFocus](VantorMethods& module) { module.OnApplicationFocus(hasFocus); });
}

void Vantor::OnApplicationQuit() {
  ForEachModule([](VantorMethods& module) { module.OnApplicationQuit(); });
}

// The queue must know the user and the session before the persisted and the waiting requests go
// into it, and the modules hear of the login after that.
void Vantor::OnLoginSuccess(const LoginResult& result) {
  // A player whose language was closed has left without a logout.
  if (_cachePersistence->Get(OwnerOfAnswers, result.UserId) != result.UserId) {
    Guarded("login", [this] { _corvelCache->Clear(); });
    ForgetRooms();
  }
  // Written after the clearing: if the game ends in between, the next login still finds the former
  // owner and clears again.
  _cachePersistence->Put(OwnerOfAnswers, result.UserId);
  _queueExecutor->UserId = result.UserId;
  _queueExecutor->Session = result.Session;
  if (const std::string id = Device::Get().Id(); _persistence->GetRaw(DeviceOfAccount) != id)
    _persistence->PutRaw(DeviceOfAccount, id);
  _queueExecutor->QueuePersistedRequests();
  _queueExecutor->QueueWaitingForLogin();
  ForEachModule([&result](VantorMethods& module) { module.OnLogin(result); });
}

// Finishes when the farewells have settled or after LongestFarewell, whichever is first. Farewells
// done after 2 seconds end it then, while one that never settles holds it for 5.
void Vantor::Logout(const LogoutOptions& options, Action<> onLoggedOut) {
  std::vector<Promise<>> farewells;
  ForEachModule([&farewells](VantorMethods& module) { farewells.push_back(module.OnWillLogout()); });
  const Promise<> ready("logout");
  ready.Then(this, [this, options, onLoggedOut] {
    FinishLogout(options);
    onLoggedOut();
  });
  // The exception is ignored, so a failed farewell does not keep the player logged in.
  AllOf(farewells).OnSettled([ready](const std::exception_ptr&) { ready.Resolve(); });
  if (ready.IsPending()) CallAfter(LongestFarewell, [ready] { ready.Resolve(); });  // the server may be out of reach
}

// The stores go first, then the queue, then the modules. Clearing the persistence also drops the
// notes on the device and the owner of the answers, which the next login writes again.
void Vantor::FinishLogout(const LogoutOptions& options) {
  Guarded("logout", [&] {
    if (options.clearPersistence) {
      _persistence->Clear();
      _cachePersistence->Clear();
    }
    if (options.clearCache) _corvelCache->Clear();
  });
  _queueExecutor->Logout(options.clearQueueExecutorJobs, options.clearQueueExecutorListeners);
  ForEachModule([&options](VantorMethods& module) { module.OnLogout(options.clearPersistence); });
  ForgetRooms();
}

const Register<Vantor> registered;

}  // namespace vexmo::backend
