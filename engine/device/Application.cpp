/*
 * Answers for the running program out of one ApplicationState, which Outside hands out. Closing a
 * window leads through Close to Quit, which may be refused by a handler of WantsToQuit, and
 * otherwise ends with saved preferences.
 */
#include "engine/device/Application.h"

#include <cstdlib>

#include "engine/device/Files.h"
#include "engine/device/Outside.h"
#include "engine/device/Preferences.h"

namespace {

ApplicationState& State() { return Outside<ApplicationState>(); }

std::string WantedDataFolder(const ApplicationInfo& info) {
    // A folder that was named wins; without an identifier too the result is empty.
    if (!info.dataFolder.empty() || info.identifier.empty()) return info.dataFolder;
    // Only an absolute path counts here; otherwise the one below HOME is tried.
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data == '/') return data + ('/' + info.identifier);
    if (const char* home = std::getenv("HOME"); home && *home) return home + ("/.local/share/" + info.identifier);
    return {};
}

}  // namespace

ApplicationState& ApplicationState::Real() {
    // Never destroyed, so it can still be used while other statics are torn down.
    static ApplicationState& state = *new ApplicationState;
    return state;
}

ApplicationInfo& Application::Info() { return State().info; }
ApplicationSettings& Application::Settings() { return State().settings; }

std::string Application::DataFolder() {
    std::string folder = WantedDataFolder(Info());
    try {
        Files::CreateFolder(folder);
    } catch (const FileError&) {
        return {};
    }
    return folder;
}

std::string Application::DataFolder(std::string_view name) {
    std::string folder = DataFolder();
    // The name would otherwise be appended to nothing and give a path at the root.
    if (folder.empty()) throw FileError("There is no data folder");
    Files::CreateFolder(folder.append("/").append(name));
    return folder;
}

void Application::Close() { Closing().HasHandlers() ? Closing().RaiseGuarded() : Quit(); }
const Event<>& Application::Closing() { return State().closing; }

void Application::Quit() {
    if (IsQuitting()) return;
    bool isAllowed = true;
    WantsToQuit().RaiseGuarded(isAllowed);
    if (!isAllowed) return;
    // Set before Quitting is raised, so a handler that calls Quit again returns at once. After a
    // refusal it stays false, and a later Quit asks anew.
    State().isQuitting = true;
    Quitting().RaiseGuarded();
    // Comes after the handlers, so that what they still set is saved too.
    Preferences::Save();
}

bool Application::IsQuitting() { return State().isQuitting; }
const Event<bool&>& Application::WantsToQuit() { return State().wantsToQuit; }
const Event<>& Application::Quitting() { return State().quitting; }
const Event<>& Application::LowMemory() { return State().lowMemory; }
