#include "questions/timer/TimerUICircle.h"

namespace vexmo::questions {

const RegisterComponent<TimerUICircle> timerCircle("TimerUICircle");

}  // namespace vexmo::questions
