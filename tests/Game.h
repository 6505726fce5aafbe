#pragma once

#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "tests/support/Tables.h"
#include "tests/support/TestDevice.h"
#include "tests/support/WorldTest.h"

/// The client on a telephone, in the game's words. Nothing of it runs until a test says how far it shall be.
class GameTest : public WorldTest {
protected:
    ~GameTest() override;

    /// The kernel with all its services and the start-up tables. The title's scene is an empty one.
    void StartServices();
    /// As the program does, up to the first frame of the title.
    void StartClient();
    /// Up to the first frame of the title again.
    void Reset();

    /// All that a player would download is there, and all tables are loaded from it.
    static void UseRealTables();
    /// These texts in place of their tables, beside the built-in ones.
    static void UseTables(TextsLoader::Texts texts);

    /// A player of whom nothing is known yet.
    static void LogIn();
    /// The server has just said so: "2025-01-15 07:59:59".
    static void ServerTime(std::string_view utc);

    /// Lines for the script door; answers what they print.
    std::string Do(std::string_view script);

    TestDevice device;
};
