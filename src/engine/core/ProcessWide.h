#pragma once

#include <functional>

namespace vexmo {

// Runs at the next ResetProcess, in reverse order of registration.
void OnProcessReset(std::function<void()> reset);

// Ends everything that lives as long as the process: between two tests, and before the program returns from main.
void ResetProcess();

// The one T of the process, made on first use and ended by ResetProcess.
template <class T>
T& ProcessWide() {
  static T* instance = nullptr;
  if (!instance) {
    instance = new T();
    OnProcessReset([] {
      T* ended = instance;
      instance = nullptr;
      delete ended;
    });
  }
  return *instance;
}

}  // namespace vexmo
