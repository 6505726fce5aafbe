// Prints its address, and serves until it is ended or its parent is.
//
//     --data FOLDER  the client's, in place of the user's; the state is server/state.db there
//     --taught       a new player knows the lessons
//     --rich         he has come far as well
//     --order TEXT   one of Orders.h, carried out at the start

#include <algorithm>
#include <csignal>
#include <cstdio>
#include <span>
#include <stdexcept>

#include <sys/prctl.h>
#include <unistd.h>

#include "engine/device/Application.h"
#include "localserver/LocalServer.h"
#include "localserver/Orders.h"

static int Serve(std::span<char*> arguments) {
    LocalServerSettings settings;
    std::string orders;
    Application::Info().identifier = "embernest";
    for (size_t i = 1; i < arguments.size(); ++i) {
        const std::string option = arguments[i];
        const bool hasValue = i + 1 < arguments.size();
        if (option == "--rich") {
            settings.newPlayer = NewPlayer::Rich;
        } else if (option == "--taught") {
            settings.newPlayer = std::max(settings.newPlayer, NewPlayer::Beginner);
        } else if (option == "--data" && hasValue) {
            Application::Info().dataFolder = arguments[++i];
        } else if (option == "--order" && hasValue) {
            orders.append(arguments[++i]).append("\n");
        } else {
            throw std::runtime_error(option + " is none of --data FOLDER, --rich, --taught and --order TEXT");
        }
    }
    const std::string data = Application::DataFolder();
    if (data.empty()) throw std::runtime_error("There is no folder for the state: name one with --data");
    settings.stateFile = data + "/server/state.db";

    LocalServer server(settings);
    CarryOut(server, orders);
    // A parent that has ended before the first line sends no signal, but has left nobody to read this.
    if (std::puts(server.Address().c_str()) == EOF || std::fflush(stdout) == EOF) return 1;
    for (;;) pause();
}

int main(int count, char** arguments) {
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    try {
        return Serve(std::span(arguments, count));
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
