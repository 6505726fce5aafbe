// Prints its address, and serves until it is ended or its parent is.

#include <csignal>
#include <cstdio>

#include <sys/prctl.h>
#include <unistd.h>

#include "localserver/LocalServer.h"

int main() {
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    const LocalServer server;
    // A parent that has ended before the first line sends no signal, but has left nobody to read this.
    if (std::puts(server.Address().c_str()) == EOF || std::fflush(stdout) == EOF) return 1;
    for (;;) pause();
}
