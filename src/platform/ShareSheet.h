/*
 * Hands a text, a link or a file on to another app; the outcome and the chosen target come through
 * a promise.
 */
#pragma once

#include <array>
#include <filesystem>
#include <string>

#include "engine/core/Enumeration.h"
#include "engine/core/Promise.h"
#include "platform/Replaceable.h"

namespace vexmo::platform {

struct SharedContent {
  std::string subject;
  std::string text;
  std::string link = {};
  std::filesystem::path file = {};
};

enum class ShareOutcome { Unknown, Shared, NotShared };
// Pairs each outcome with its name, so a new outcome needs its line here too.
constexpr auto Enumerators(ShareOutcome) {
  return std::to_array<std::pair<std::string_view, ShareOutcome>>(
      {{"Unknown", ShareOutcome::Unknown}, {"Shared", ShareOutcome::Shared}, {"NotShared", ShareOutcome::NotShared}});
}

struct ShareResult {
  // Starts as Unknown, so that a result nobody filled in doesn't pass for a shared one.
  ShareOutcome outcome = ShareOutcome::Unknown;
  std::string target;  // the app that the player chose
};

class ShareSheet : public Replaceable<ShareSheet> {
 public:
  virtual Promise<ShareResult> Share(const SharedContent& content) = 0;

  static std::unique_ptr<ShareSheet> Make();
};

}  // namespace vexmo::platform
