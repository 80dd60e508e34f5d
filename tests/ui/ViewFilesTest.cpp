/*
 * Loads the game's data by name and checks that what it refers to exists. Templates and clips must
 * read without throwing, the JSON of three folders is searched for terms that the texts lack, and
 * assets that are services are counted in the list of services. The names come from the engine's
 * own lists.
 */
#include <gtest/gtest.h>

#include "engine/motion/Clip.h"
#include "engine/objects/AssetFiles.h"
#include "engine/objects/Template.h"
#include "services/container/ServicesSource.h"
#include "services/texts/Localisation.h"

namespace vexmo {
namespace {

// Each file is read as the game would; what is missing, unknown or ambiguous is named by the error.
TEST(ViewFiles, CanAllBeRead) {
  // A failed read is noted with its name and the loop goes on, so one run names all the bad files.
  const auto read = [](const std::vector<std::string>& names, const auto& read) {
    for (const std::string& name : names) EXPECT_NO_THROW(read(name)) << name;
  };
  read(Templates::Names(), [](const std::string& name) { Templates::Named(name); });
  read(Clips::Names(), [](const std::string& name) { Clips::Named(name); });
}

// Goes down through objects and arrays alike; a plain value ends the descent.
void ExpectKnownTerms(const Json& json, const std::string& file) {
  if (!json.is_structured()) return;
  for (const auto& [key, value] : json.items()) {
    // A key such as "titleTerm" counts as well as "term" itself. An empty text passes, as it asks
    // for no term.
    const bool isTerm = key == "term" || key.ends_with("Term") || key == "viewName";
    if (isTerm && value.is_string() && value != "")
      EXPECT_TRUE(services::Localisation::HasText(value.get<std::string>())) << file << " names the term " << value;
    ExpectKnownTerms(value, file);
  }
}

TEST(ViewFiles, NameOnlyTermsThatATableHas) {
  for (const char* folder : {"views", "scenes", "data"}) {
    const AssetFiles files(folder);
    for (const std::string& name : files.Names()) ExpectKnownTerms(files.Read(name), name);
  }
}

TEST(DataFiles, CanAllBeReadAndEveryServiceIsListedOnce) {
  const auto listed = services::ServicesSource::All();
  for (const std::string& name : Assets::Names()) {
    auto* service = dynamic_cast<services::AbstractService*>(&Assets::Named(name));
    // A count of 0 means the service was left out of the list, 2 that it stands there twice.
    if (service) EXPECT_EQ(std::count(listed.begin(), listed.end(), service), 1) << name << " in a ServicesSource";
  }
}

}  // namespace
}  // namespace vexmo
