#include "questions/categories/LanguageWhiteList.h"

namespace vexmo::questions {

const RegisterAsset<LanguageWhiteList> languageWhiteList("LanguageWhiteList");

}  // namespace vexmo::questions
