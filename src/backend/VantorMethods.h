#pragma once

#include <memory>

#include "backend/IUserMethods.h"
#include "backend/Utils.h"
#include "connector/ClientPushHandler.h"
#include "connector/CorvelCache.h"
#include "connector/IPersistence.h"
#include "connector/QueueExecutor.h"
#include "engine/objects/DataAsset.h"

namespace vexmo::backend {

// How a request of a module fails.
using VantorRequestException = connector::Error;

// What the modules share. The hub owns it.
struct VantorMethodsParams {
  connector::QueueExecutor* queueExecutor = nullptr;
  std::shared_ptr<connector::IPersistence> persistence;
  connector::CorvelCache* corvelCache = nullptr;
  connector::ClientPushHandler* clientPushHandler = nullptr;
  IUserMethods* userMethods = nullptr;
};

// A module: one thing that the game server can do for the game. The hub drives all of them through these hooks, in the
// order of their registration.
class VantorMethods : public DataAsset {
 public:
  virtual void Init(const VantorMethodsParams& params) { _shared = params; }
  virtual void Start() {}
  virtual void Update() {}
  virtual void OnApplicationFocus(bool hasFocus) {
    if (hasFocus) TryRefreshData();
  }
  virtual void OnApplicationQuit() {}
  virtual void OnLogin(const LoginResult&) {}
  virtual Promise<> OnWillLogout() { return Promise<>::Resolved(); }
  virtual void OnLogout([[maybe_unused]] bool clearPersistence) {}

 protected:
  virtual void TryRefreshData() {}

  // Asks the server. The promise is broken with a VantorRequestException.
  template <connector::IsRequest R>
  Promise<typename R::Answer> Send(R request) {
    return _shared.queueExecutor->QueueRequest(std::move(request));
  }

  connector::QueueExecutor& QueueExecutor() const { return *_shared.queueExecutor; }
  connector::IPersistence& Persistence() const { return *_shared.persistence; }
  connector::CorvelCache& CorvelCache() const { return *_shared.corvelCache; }
  connector::ClientPushHandler& ClientPushHandler() const { return *_shared.clientPushHandler; }
  IUserMethods& UserMethods() const { return *_shared.userMethods; }

 private:
  VantorMethodsParams _shared;
};

}  // namespace vexmo::backend
