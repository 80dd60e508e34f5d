/*
 * Registers the language list type when the program's static objects are built.
 */
#include "questions/categories/LanguageWhiteList.h"

namespace vexmo::questions {

const Register<LanguageWhiteList> registered;

}  // namespace vexmo::questions
