#pragma once

#include <vector>

#include "engine/objects/DataAsset.h"

namespace vexmo::services {

// A long-lived feature of the game. The first Get sets it up; it says itself when it is ready. ResetAndDispose ends
// what it does, at logout and before a second login, and the next Get starts over.
class AbstractService : public DataAsset {
 public:
  using Readiness = Promise<AbstractService*>;

  Readiness Get();
  void ResetAndDispose();
  void KillAnyAsyncJobs();

  bool IsInitialized() const { return _isInitialized; }  // it said so
  bool IsDisposed() const { return _isDisposed; }        // and nobody has asked for it since
  PromiseState GetState() const;

 protected:
  struct Dependency {
    std::string_view field;
    Ref<AbstractService> service;
  };

  // A flow on the frame loop that may wait for what it needs, such as the settings:
  //   while (!ReadConfiguration()) co_await RealSeconds(0.1);
  // A reset stops it where it waits.
  virtual Routine Initialize() = 0;
  // Gives up what Initialize took: listeners, caches.
  virtual void Dispose() = 0;
  // Those that must be ready before this one is set up.
  virtual std::vector<Dependency> Dependencies() const { return {}; }

  // Settle what Get answered. Without effect once that is settled or forgotten.
  void Resolve();
  void Reject(const std::exception& error);
  void Reject(const std::exception_ptr& error);

 private:
  void CollectDependencies();
  void WaitForDependencies();
  void StartSetUp();
  Routine SetUp();

  std::vector<Ref<AbstractService>> _dependencies;
  std::optional<Readiness> _promise;
  RoutineHandle _setUp;
  bool _isInitialized = false;
  bool _isDisposed = false;
};

}  // namespace vexmo::services
