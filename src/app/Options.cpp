/*
 * Turns the command line into Options. Read takes the arguments in pairs of name and value and
 * lets Set store each pair, while --help and --version stand alone and end the process at once. A
 * pair that Set refuses ends it too, with status 2 and the usage.
 */
#include "app/Options.h"

namespace vexmo::app {

namespace {

// A format string: {} takes the program's name, so a literal brace added here has to be doubled.
constexpr const char* Usage = R"(Usage: {} [OPTION]...
  --player NAME      a second phone with folders of its own, on the server of the game that runs already
  --server ADDRESS   such as http://127.0.0.1:8371/api/, in place of the configured one; "own" starts one, as the game
                     does when none is configured
  --size 540x1080     of the window, in pixels
  --link ADDRESS     that the game is opened by
  --walk FILE        plays these steps in place of a person, without a window, on a new device
  --line SECONDS     a slow line for the walk: each answer takes about so long
  --pictures FOLDER  where the walk's pictures go
  --proofs LANGUAGE  plays the walk in German or so, also pictures a tablet, and prints flaws of the texts
  --help, --version
)";

bool ReadSize(const std::string& value, Options& options) {
  char more;
  // The %c catches anything behind the height: 540x1080 gives 2 and passes, 540x1080p gives 3 and
  // doesn't. Five digits at most keep each number within an int.
  return std::sscanf(value.c_str(), "%5dx%5d%c", &options.width, &options.height, &more) == 2 && options.width > 0 &&
         options.height > 0;
}

bool ReadSeconds(const std::string& value, double& seconds) {
  char more;
  // As with the size, 2.5 gives 1 and 2.5s gives 2, which is refused. Zero is allowed.
  return std::sscanf(value.c_str(), "%lf%c", &seconds, &more) == 1 && seconds >= 0;
}

// False when the option is unknown or its value unfit.
bool Set(Options& options, const std::string& name, const std::string& value) {
  if (name == "--size") return ReadSize(value, options);
  if (name == "--line") return ReadSeconds(value, options.line);
  if (name == "--server")
    options.server = value;
  else if (name == "--player")
    options.player = value;
  else if (name == "--link")
    options.link = value;
  else if (name == "--walk")
    options.walk = value;
  else if (name == "--proofs")
    options.proofs = value;
  else if (name == "--pictures")
    options.pictures = value;
  else
    return false;
  return !value.empty();
}

[[noreturn]] void End(int status, const std::string& text) {
  std::fputs(text.c_str(), status == 0 ? stdout : stderr);
  std::exit(status);
}

}  // namespace

Options Options::Read(int count, char** arguments) {
  const std::string program = std::filesystem::path(arguments[0]).filename();
  const std::string usage = fmt::format(Usage, program);
  Options options;
  for (int i = 1; i < count; ++i) {
    const std::string name = arguments[i];
    if (name == "--help") End(0, usage);
    if (name == "--version") End(0, program + " " VEXMO_VERSION "\n");
    // The next argument is the value even if it looks like an option. At the end of the line it is
    // empty, which Set refuses for each name.
    const std::string value = ++i < count ? arguments[i] : "";
    if (!Set(options, name, value)) End(2, fmt::format("Not understood: {} {}\n{}", name, value, usage));
  }
  return options;
}

}  // namespace vexmo::app
