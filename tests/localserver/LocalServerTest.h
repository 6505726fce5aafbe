/*
 * Starts a local server for each test and declares the temporary folder first, because the
 * server's configuration is built from the folder's path.
 */
#pragma once

#include "localserver/LocalServer.h"
#include "tests/support/LoopbackServer.h"
#include "tests/support/TemporaryFolder.h"

class LocalServerTest : public testing::Test {
protected:
    static HttpAnswer Ask(HttpRequest request) { return Await(Http::Send(std::move(request))); }
    HttpAnswer Get(const std::string& path) const { return Ask({.url = "http://" + server.Address() + path}); }

    TemporaryFolder folder;
    LocalServer server{{.downloadFolder = folder / "served", .cdnNum = 12}};
};
