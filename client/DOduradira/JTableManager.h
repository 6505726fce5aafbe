#pragma once

#include <memory>

#include "engine/base/Event.h"
#include "engine/values/Format.h"

class Routine;
class Table;

/// Holds the game's tables: none, then strings and sounds for the title, then all.
struct JTableManager {
    static const std::shared_ptr<const Table>& RootTable();
    static void SetRootTable(std::shared_ptr<const Table> table);
    static bool IsNull() { return !RootTable(); }
    static void Clear();

    static bool IsTableInitProcessDone();
    /// Raises OnTableInitialized when it turns true.
    static void SetTableInitProcessDone(bool isDone);
    static const Event<>& OnTableInitialized();

    /// In the player's language; from the built-in system strings while there are no tables.
    static std::string Get_String(std::string_view stringId);
    /// With its places filled. A translation whose places are broken is logged, and shown as it is.
    static std::string Get_StringFormat(std::string_view stringId, std::initializer_list<FormatArgument> arguments);

    // From the content's tables/NAME.tsv. All throw TableError.

    /// Strings and sounds, not linked.
    static void LoadInitTable(Table& table);
    /// All, linked.
    static void LoadTable(Table& table);
    /// All, and they become the root.
    static void LoadTable();
    /// All, one class a frame.
    static Routine LoadTableAync(std::shared_ptr<Table> table);
};

/// The tables of the game, or throws MissingObject while there are none.
const Table& Tables();
/// Null while it is not loaded: for who also runs before the download.
template <class T, class Root = Table> const T* FindTable() {
    const Root* root = JTableManager::RootTable().get();
    return root ? root->template Get_SubTable<T>() : nullptr;
}
