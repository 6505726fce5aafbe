/*
 * Takes a program from its command line to its exit code, either played or driven by a script.
 * RunProgram parses the options, replaces the clock under a script, opens drawing and sound, and
 * calls RunWorld, which loads the first scene and picks the loop. Failures come back as a count
 * and, with the errors logged meanwhile, decide the exit code.
 */
#include "engine/drive/Program.h"

#include <atomic>
#include <csignal>
#include <iostream>

#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/device/Files.h"
#include "engine/device/ManualClock.h"
#include "engine/device/Outside.h"
#include "engine/device/Preferences.h"
#include "engine/draw/Draw.h"
#include "engine/draw/Window.h"
#include "engine/drive/Drive.h"
#include "engine/drive/Frames.h"
#include "engine/sound/Speaker.h"
#include "engine/templates/Scene.h"

namespace {

struct Options {
    bool isHeadless = false;
    std::optional<std::string> script, dataFolder;
    int32_t width = 1280, height = 720;
};

// Both sides must be from 16 to 8192: "1280x720" passes, "8x600" doesn't. The width may already be
// changed on failure, but the caller then drops the options.
bool ParseSize(std::string_view text, Options& options) {
    const size_t x = text.find('x');
    return x != std::string_view::npos && ParseValue(text.substr(0, x), options.width) &&
           ParseValue(text.substr(x + 1), options.height) && std::min(options.width, options.height) >= 16 &&
           std::max(options.width, options.height) <= 8192;
}

std::optional<Options> ParseOptions(std::span<char*> arguments) {
    Options options;
    // Begins at 1, after the program's name. Every option but --headless takes a value: the ++i in
    // the chain steps onto it, and reaching the end there means that it is missing.
    for (size_t i = 1; i < arguments.size(); ++i) {
        const std::string_view option = arguments[i];
        if (option == "--headless") {
            options.isHeadless = true;
        } else if (++i == arguments.size()) {
            return std::nullopt;
        } else if (option == "--drive") {
            options.script = arguments[i];
        } else if (option == "--data") {
            options.dataFolder = arguments[i];
        } else if (option != "--size" || !ParseSize(arguments[i], options)) {
            return std::nullopt;
        }
    }
    return options;
}

/// The engine logs an error and goes on, so a script would pass over it.
class ErrorCount final : public LogListener {
public:
    ErrorCount() { Log::AddListener(*this); }
    ~ErrorCount() override { Log::RemoveListener(*this); }
    void OnLog(LogType type, std::string_view) override { count += type != LogType::Log && type != LogType::Warning; }

    // Atomic, so that the count holds even when another thread logs.
    std::atomic<int> count = 0;
};

/// A person can mend a wrong line, so it goes on after one.
int DriveByInput(World& world) {
    int failures = 0;
    // Quitting is tested before reading, so that a line which quits the game doesn't leave it
    // waiting for another.
    for (std::string line; !Application::IsQuitting() && std::getline(std::cin, line);) {
        try {
            std::cout << Drive(world, line) << std::flush;
        } catch (const DriveError& error) {
            std::cerr << line << ": " << error.what() << std::endl;
            ++failures;
        }
    }
    return failures;
}

int DriveByFile(World& world, const std::string& path) {
    try {
        const std::optional<std::string> script = Files::ReadText(path);
        if (!script) throw DriveError("there is no script " + path);
        std::cout << DriveScript(world, *script, path);
        return 0;
    } catch (const std::runtime_error& error) {
        std::cerr << error.what() << std::endl;
        return 1;
    }
}

// A signal handler may do little more than set such a flag; the loop in Play does the rest.
volatile std::sig_atomic_t isInterrupted = false;

void Play(World& world) {
    for (const int signal : {SIGINT, SIGTERM}) std::signal(signal, [](int) { isInterrupted = true; });
    PlayedFrames frames(world);
    while (!Application::IsQuitting()) {
        // Only asks the world to close: the loop goes on until the application is quitting.
        // Clearing the flag lets one signal close once.
        if (isInterrupted) Close(world);
        isInterrupted = false;
        frames.Next();
    }
}

int RunWorld(const ProgramInfo& info, const Options& options) {
    // Gone when this function returns, thus before RunProgram closes sound and drawing.
    World world;
    Scene::Load(info.firstScene);
    if (!options.script) return Play(world), 0;
    ScriptedFrames::Next(world);
    return *options.script == "-" ? DriveByInput(world) : DriveByFile(world, *options.script);
}

}  // namespace

int RunProgram(ProgramInfo info, std::span<char*> arguments) {
    const std::optional<Options> options = ParseOptions(arguments);
    if (!options) {
        std::cerr << "Options: [--headless] [--drive FILE | --drive -] [--size WxH] [--data FOLDER]\n";
        return 2;
    }
    Application::Info() = info.application;
    if (options->dataFolder) Application::Info().dataFolder = *options->dataFolder;

    // Declared before its replacement, so that it is destroyed after it and stays valid as long as
    // it is in use.
    ManualClock scriptedClock(Clock::UtcNow(), Clock::Zone());
    std::optional<Replacement<ClockSource>> underScript;
    if (options->script) underScript.emplace(scriptedClock);

    // Listens before drawing is opened, so errors from opening count, too.
    const ErrorCount errors;
    Draw::Open(options->width, options->height, options->isHeadless ? nullptr : info.title.c_str());
    std::optional<Speaker> speaker;
    if (Window::IsOpen()) speaker.emplace();

    const int failures = RunWorld(info, *options);
    Preferences::Save();
    speaker.reset();
    Draw::Close();
    return failures > 0 || (options->script && errors.count > 0) ? 1 : 0;
}
