/*
 * Converts a set of tables to one XML document and back, and names the files for it. The document
 * holds the source texts of the tables, not their rows. Reading decodes the string, deserializes
 * it to a TableSet and hands its texts to a TextsLoader, from which tables load in the usual way.
 * The strings can also be read alone, as an unlinked table.
 */
#include <fmt/core.h>

#include "client/DOduradira/Util/EncodeUtil.h"
#include "client/DOduradira/Util/XmlUtil.h"
#include "client/data/tables/Table.h"
#include "client/data/tables/TextsLoader.h"
#include "client/data/tables/system/SubTable_String.h"
#include "engine/device/Clock.h"

namespace {

/// With the texts in place of the rows, both forms go through one reader and can't drift apart.
struct TableSet {
    std::string tableVersion;
    DateTime serializedDateTime;
    // Keyed by file name, since TextsLoader looks them up by it.
    TextsLoader::Texts texts;
    FIELDS(TableSet, tableVersion, serializedDateTime, texts);
};

TableSet Decode(std::string_view encoded, std::string& decoded) {
    // Filled before parsing, so the caller has the decoded text even when the next step throws.
    decoded = EncodeUtil::Decode(encoded, EncodeUtil::StoragePassword(), EncodeUtil::StoragePhase(), true);
    std::string error;
    const auto set = XmlUtil::Deserialize<TableSet>(decoded, error);
    if (!set) throw TableError("The encoded tables can't be read: " + error);
    return std::move(*set);
}

}  // namespace

std::string Table::Get_XmlTable_FileName(std::string_view version) { return fmt::format("XmlTable_{}.xml", version); }

std::string Table::Get_TableEncodedTxt_FileName(std::string_view version) {
    return fmt::format("XmlTableEncoded_{}.txt", version);
}

std::string Table::Get_StringTableEncodedTxt_FileName(std::string_view version, std::string_view language) {
    return fmt::format("XmlTableEncoded_{}_{}.txt", language.empty() ? "" : version, language);
}

std::string Table::ToXml() const {
    // Stamped with the time of writing, not with the serializedDateTime that this set may have
    // been read with.
    TableSet set{tableVersion, Clock::UtcNow()};
    for (const TableClass* tableClass : TableClass::All()) {
        // Tables that aren't loaded leave no text behind.
        if (!Get_SubTable(*tableClass)) continue;
        for (const SubTable::File& file : Get_SubTable(*tableClass)->Files()) set.texts[file.name] = file.text;
    }
    return XmlUtil::Serialize(set);
}

std::shared_ptr<Table> Table::Create_Table_From_EncodedString(std::string_view encoded, std::string& decoded) {
    TableSet set = Decode(encoded, decoded);
    TextsLoader loader(std::move(set.texts));
    const std::shared_ptr<Table> table = LoadAll(loader);
    // Only the texts were moved out of the set, so its version and time can still be read here.
    table->tableVersion = set.tableVersion;
    table->serializedDateTime = set.serializedDateTime;
    return table;
}

std::unique_ptr<SubTable_String> Table::Create_StringTable_From_EncodedString(std::string_view encoded,
                                                                              std::string& decoded) {
    TextsLoader loader(Decode(encoded, decoded).texts);
    std::unique_ptr<SubTable> strings = TableClass::Of<SubTable_String>().Make();
    strings->Load(loader);
    // The cast holds because Make came from the class of SubTable_String. Ownership passes
    // straight from one pointer to the other.
    return std::unique_ptr<SubTable_String>(static_cast<SubTable_String*>(strings.release()));
}
