#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Event.h"

enum class RuntimePlatform { Android, IPhone, Other };

/// What a program says of itself before its first frame.
struct ApplicationInfo {
    std::string identifier;  // its package name, which also names its data folder
    std::string version;
    std::string dataFolder;  // in place of the usual one in the user's home
    bool isDevelopmentBuild = false;
    RuntimePlatform platform = RuntimePlatform::Android;  // on a desktop too
};

/// What the game asks of the main loop, the window, the input and the widgets.
struct ApplicationSettings {
    int32_t targetFrameRate = 60;
    int32_t qualityLevel = 2;  // 0 low to 2 high
    bool mayScreenSleep = true;
    bool isMultiTouchEnabled = true;

    /// The low quality has reduced effects: no window, page, cell or button slides or swells.
    bool OnlyFades() const { return qualityLevel == 0; }
};

/// All that Application keeps, so that a test can begin with a fresh one.
struct ApplicationState {
    static ApplicationState& Real();

    ApplicationInfo info;
    ApplicationSettings settings;
    Event<> lowMemory, closing, quitting;
    Event<bool&> wantsToQuit;
    bool isQuitting = false;
};

/// The running program. Main thread only, except for reading Info and DataFolder.
struct Application {
    static constexpr bool IsEditor() { return false; }
    static ApplicationInfo& Info();
    static ApplicationSettings& Settings();

    /// Where files outlast the run; it exists on return. Empty when it can't be made, and in a program whose Info names
    /// neither identifier nor folder: so no tool can stray into a player's files.
    static std::string DataFolder();
    /// A folder in it, likewise. Throws FileError where the other is empty.
    static std::string DataFolder(std::string_view name);

    /// For a window that is closed, and a system that ends the program. Who hears Closing does what is left to do, and
    /// then quits; without him it quits at once.
    static void Close();
    static const Event<>& Closing();
    /// Asks WantsToQuit; if nobody objects, raises Quitting and saves the preferences. The frame still runs to its end.
    static void Quit();
    static bool IsQuitting();

    /// A handler objects by setting the flag to false.
    static const Event<bool&>& WantsToQuit();
    static const Event<>& Quitting();
    /// Raised by whoever hears it from the system.
    static const Event<>& LowMemory();
};
