#include "questions/categories/CategoryOptionButton.h"

namespace vexmo::questions {

const RegisterComponent<CategoryOptionButton> categoryOption("CategoryOptionButton");

}  // namespace vexmo::questions
