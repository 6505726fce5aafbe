#pragma once

#include <span>
#include <string>

#include "engine/device/Application.h"

struct ProgramInfo {
    ApplicationInfo application;
    std::string title;  // of the window
    std::string firstScene;
};

/// All that a main does: opens window and sound, loads the first scene, and runs until the game quits or its script
/// ends. Answers the exit code, which is 1 when the script fails or, under a script, an error was logged.
///
///     --headless     no window and no sound; also where there is no display
///     --drive FILE   runs a script; "-" takes it line by line from standard input
///     --size WxH     in pixels
///     --data FOLDER  for preferences and downloads, in place of the user's
int RunProgram(ProgramInfo info, std::span<char*> arguments);
