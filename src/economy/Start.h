#pragma once

namespace vexmo::economy {

void Start();  // lets the headers of the view system open the shop

}  // namespace vexmo::economy
