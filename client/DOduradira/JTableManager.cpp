/*
 * Holds the root table that the rest of the client reads, and fills tables in three ways: the
 * first two classes only, all at once, or one class a frame. Only LoadTable without an argument
 * also makes its result the root; after the others the caller passes the table to SetRootTable.
 * Text lookups work at any stage, because they turn to JSystemString while there is no root.
 */
#include "client/DOduradira/JTableManager.h"

#include "client/DOduradira/JSystemString.h"
#include "client/DOduradira/Util/FormatTranslation.h"
#include "client/data/tables/ContentLoader.h"
#include "client/data/tables/system/SubTable_Sound.h"
#include "client/data/tables/system/SubTable_String.h"
#include "engine/objects/Waits.h"

namespace {

struct LoadedTables {
    std::shared_ptr<const Table> root;
    bool isInitDone = false;
    Event<> onInitialized;
} tables;

}  // namespace

const std::shared_ptr<const Table>& JTableManager::RootTable() { return tables.root; }

void JTableManager::SetRootTable(std::shared_ptr<const Table> table) { tables.root = std::move(table); }

void JTableManager::Clear() { tables = {}; }

bool JTableManager::IsTableInitProcessDone() { return tables.isInitDone; }

void JTableManager::SetTableInitProcessDone(bool isDone) {
    // The new value is in place before listeners run, and only a change from false to true raises
    // the event.
    if (!std::exchange(tables.isInitDone, isDone) && isDone) tables.onInitialized.Raise();
}

const Event<>& JTableManager::OnTableInitialized() { return tables.onInitialized; }

std::string JTableManager::Get_String(std::string_view stringId) {
    return tables.root ? tables.root->Get_String(stringId) : JSystemString::Get_String(stringId);
}

std::string JTableManager::Get_StringFormat(std::string_view stringId,
                                            std::initializer_list<FormatArgument> arguments) {
    return FormatTranslation(stringId, Get_String(stringId), arguments);
}

void JTableManager::LoadInitTable(Table& table) {
    ContentLoader loader;
    table.Load(TableClass::Of<SubTable_String>(), loader);
    table.Load(TableClass::Of<SubTable_Sound>(), loader);
}

void JTableManager::LoadTable(Table& table) {
    ContentLoader loader;
    for (const TableClass* tableClass : TableClass::All()) table.Load(*tableClass, loader);
    // Runs once after the loop, when every class has been loaded, since it links the tables with
    // each other.
    table.Contract();
}

void JTableManager::LoadTable() {
    const auto table = std::make_shared<Table>();
    LoadTable(*table);
    // Set last, so a load that throws leaves the former root in use.
    tables.root = table;
}

// Takes the pointer by value, so the coroutine itself keeps the table alive across the frames.
// Until it has ended the table is incomplete and not linked, and should not become the root.
Routine JTableManager::LoadTableAync(std::shared_ptr<Table> table) {
    ContentLoader loader;
    for (const TableClass* tableClass : TableClass::All()) {
        table->Load(*tableClass, loader);
        co_await NextFrame();
    }
    table->Contract();
}

const Table& Tables() {
    if (!tables.root) throw MissingObject("no tables are loaded");
    return *tables.root;
}
