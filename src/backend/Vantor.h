#pragma once

#include <filesystem>
#include <memory>
#include <vector>

#include "backend/Singleton.h"
#include "backend/VantorMethods.h"
#include "backend/VantorPushModule.h"
#include "connector/IPersistence.h"
#include "services/seams/Seam.h"

namespace vexmo::backend {

// The client of the multiplayer service, which is built on this folder: services::Seam<MultiplayerClient>.
class MultiplayerClient {
 public:
  virtual ~MultiplayerClient() = default;
  virtual void Connect(connector::QueueExecutor& queueExecutor, connector::CorvelCache& corvelCache) = 0;
  virtual void OnLogout() = 0;
};

// The one way to the game server: owns what the modules share, and drives them.
class Vantor : public Singleton<Vantor> {
 public:
  // The module of this class, else the first one derived from it; none, with a line in the log.
  template <class T>
  T* Get() const {
    for (VantorMethods* module : _modules)
      if (typeid(*module) == typeid(T)) return dynamic_cast<T*>(module);
    return First<T>("Methods");
  }
  template <class T>
  T* GetInterface() const {
    return First<T>("Interface");
  }

  static std::filesystem::path GetPersistencePath();
  static std::filesystem::path GetCachePath();

  connector::QueueExecutor& QueueExecutor() const { return *_queueExecutor; }
  connector::IPersistence& Persistence() const { return *_persistence; }
  connector::IPersistence& CachePersistence() const { return *_cachePersistence; }
  connector::CorvelCache& CorvelCache() const { return *_corvelCache; }
  connector::ClientPushHandler& ClientPushHandler() { return _clientPushHandler; }

  bool IsLoggedIn() const { return _queueExecutor && !_queueExecutor->IsLoggedOut(); }
  void SetAttributionProviderId(const std::string& id) { _queueExecutor->AttributionProviderId = id; }

  struct LogoutOptions {
    bool clearPersistence = true;
    bool clearCache = true;
    bool clearQueueExecutorJobs = true;
    bool clearQueueExecutorListeners = true;
  };
  // Every module may finish something first, for a few seconds at most.
  void Logout(const LogoutOptions& options, Action<> onLoggedOut = {});

  void Awake() override;
  void Start() override;
  void Update() override;
  void OnFocus(bool hasFocus) override;
  void OnApplicationQuit() override;

  static constexpr auto Fields() {
    return FieldTable(Field("userMethods", &Vantor::_userMethods), Field("commonMethods", &Vantor::_commonMethods),
                      Field("commerceMethods", &Vantor::_commerceMethods),
                      Field("eventMethods", &Vantor::_eventMethods),
                      Optional("pushModuleOverride", &Vantor::_pushModuleOverride),
                      Field("additionalMethods", &Vantor::_additionalMethods));
  }

 private:
  template <class T>
  T* First(const std::string& kind) const {
    for (VantorMethods* module : _modules)
      if (T* found = dynamic_cast<T*>(module)) return found;
    Utils::LogError("Vantor", kind + " " + TypeName<T>() + " not found!");
    return nullptr;
  }

  void Create();
  void MakeQueue();
  void RegisterModules();
  void OnLoginSuccess(const LoginResult& result);
  void FinishLogout(const LogoutOptions& options);
  template <class Hook>
  void ForEachModule(const Hook& hook);

  Ref<VantorMethods> _userMethods, _commonMethods, _commerceMethods, _eventMethods, _pushModuleOverride;
  std::vector<Ref<VantorMethods>> _additionalMethods;

  std::shared_ptr<connector::IPersistence> _persistence, _cachePersistence;
  std::unique_ptr<connector::CorvelCache> _corvelCache;
  std::unique_ptr<connector::QueueExecutor> _queueExecutor;
  connector::ClientPushHandler _clientPushHandler;
  VantorPushModule _pushModule;
  IUserMethods* _user = nullptr;
  std::vector<VantorMethods*> _modules;  // in the order of all hooks
};

extern template class Singleton<Vantor>;  // else every user compiles the making of a hub

}  // namespace vexmo::backend
