/*
 * Starts the client: JKernel::RunOnStart goes first, then RunProgram opens the first scene, and
 * its result is the exit code.
 */
#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JKernel.h"
#include "engine/drive/Program.h"

int main(int count, char** arguments) {
    JKernel::RunOnStart();
    return RunProgram(
        {.application = {.identifier = "embernest", .version = DOduradiraConfig::Instance().clientVersion},
         .title = "Embernest",
         .firstScene = "Launch"},
        std::span(arguments, count));
}
