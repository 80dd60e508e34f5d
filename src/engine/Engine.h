#pragma once

namespace vexmo {

// One turn of the loop that everything hangs on. The program's main loop calls it, and so do tests and walks.
void RunFrame();

// Ends every object with its hooks, then everything else that lives as long as the process.
void EndProcess();

}  // namespace vexmo
