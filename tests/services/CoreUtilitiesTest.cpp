/*
 * Checks small helpers for logging, keyed assets, references and promises. The fixture installs a
 * log handler that collects every line, so the tests can compare both the results and what was
 * reported, including that nothing was. The promise case also needs the routines to be stepped
 * before its outcome can be read.
 */
#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "services/spare/AssetMap.h"
#include "services/spare/DateTimeCore.h"
#include "services/spare/DebugLogHandler.h"
#include "services/spare/FileSystem.h"
#include "services/spare/PromiseTaskExtensions.h"
#include "services/spare/SerializableReference.h"

namespace vexmo::services {
namespace {

using Flags = AssetMap<std::string>;

class CoreUtilities : public testing::Test {
 protected:
  CoreUtilities() {
    Log::SetHandler([this](LogLevel, std::string_view line) { lines.emplace_back(line); });
  }
  std::vector<std::string> lines;
};

TEST_F(CoreUtilities, MarkTheirLines) {
  CoreLogger::Log("started", "Queue");
  CoreLogger::LogWarning("slow");
  CoreLogger::LogError("over");
  EXPECT_EQ(lines, (std::vector<std::string>{"💬 [Queue] started", "⚠️ [CoreLogger] slow", "❌ [CoreLogger] over"}));
}

TEST_F(CoreUtilities, KeepTheFirstAssetOfAKey) {
  auto& map =
      Assets::Make<Flags>("map", ParseJson(R"({"items": [{"key": "a", "value": "1"}, {"key": "a", "value": "2"}]})"));
  EXPECT_EQ(map.GetValue("a"), "1");
  EXPECT_EQ(map.GetValue("b"), "");
  map.Add("b", "3");
  EXPECT_EQ(map.GetValue("b"), "3");
  // Only the duplicate key is reported, and its second value is dropped. Looking up the absent "b"
  // gave an empty string without a line.
  ASSERT_EQ(lines.size(), 1u);
  EXPECT_NE(lines[0].find("a,2: Argument Exception.\n"), std::string::npos) << lines[0];
}

TEST_F(CoreUtilities, LeadReferencesToTheirObjects) {
  const ReferenceTable<int> table({{"five", std::make_shared<int>(5)}});
  auto known = FromText<SerializableReference<int>>(R"({"Id": "five"})");
  auto unknown = FromText<SerializableReference<int>>(R"({"Id": "six"})");
  table.Resolve(known);
  table.Resolve(unknown);
  EXPECT_EQ(*known.Instance, 5);
  EXPECT_EQ(unknown.Instance, nullptr);
  // The one line comes from the unknown id, which leaves its Instance null instead of failing.
  EXPECT_EQ(lines.size(), 1u);
}

// The awaited answer carries either an exception or a value, so a rejection doesn't throw here.
// The promise is taken by value and lives in the coroutine, but said is a reference and must
// outlive it.
Routine Ask(Promise<int> promise, std::string& said) {
  const auto answer = co_await ToTask(promise);
  said = answer.Exception ? "failed" : std::to_string(answer.Value);
}

TEST_F(CoreUtilities, LookAtAFailureWithoutCatchingIt) {
  std::string first, second;
  Routines::Start(Ask(Promise<int>::Resolved(7), first));
  Routines::Start(Ask(Promise<int>::Rejected(std::runtime_error("no")), second));
  Routines::Step(CurrentFrame());
  // Runs after the routine has looked at the failure. The empty log below shows that looking
  // counts as handling.
  ReportUnhandledRejections();
  EXPECT_EQ(first, "7");
  EXPECT_EQ(second, "failed");
  EXPECT_TRUE(lines.empty());
}

}  // namespace

// A const at namespace scope has internal linkage, so another test source can use the same name.
const Register<Flags> registered;

}  // namespace vexmo::services
