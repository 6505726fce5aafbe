/*
 * Builds the set of game tables, links it and answers lookups in it. Each class owns one slot,
 * found by its index. LoadAll fills the slots first and links them afterwards, and once linked the
 * set takes no more tables. Lookups either give null for an empty slot or go through Require,
 * which throws; the config getters take the second way.
 */
#include "client/data/tables/Table.h"

#include <fmt/core.h>

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "client/data/tables/system/SubTable_Config.h"
#include "client/data/tables/system/SubTable_String.h"
#include "engine/base/Log.h"

// Slots start out null but all exist, so Get_SubTable can index them without a range check.
Table::Table() : _subTables(TableClass::All().size()) {}

Table::~Table() = default;

std::shared_ptr<Table> Table::Create() {
    const auto table = std::make_shared<Table>();
    for (const TableClass* tableClass : TableClass::All()) {
        if (tableClass == &TableClass::Of<SubTable_String>()) continue;
        table->_subTables[tableClass->index] = tableClass->Make();
        // A raw pointer back to the owner. It holds because the set can't be copied and owns the
        // table.
        table->_subTables[tableClass->index]->table = table.get();
    }
    return table;
}

std::shared_ptr<Table> Table::LoadAll(iTableLoader& loader) {
    const auto table = std::make_shared<Table>();
    // All tables must be in place before Contract, since a link may lead to a table of any class.
    for (const TableClass* tableClass : TableClass::All()) table->Load(*tableClass, loader);
    table->Contract();
    return table;
}

void Table::Load(const TableClass& tableClass, iTableLoader& loader) {
    // Other tables would go on pointing into the old one, and nothing would link the new.
    if (_isContracted) throw std::logic_error(fmt::format("{} can't be loaded into a linked set", tableClass.name));
    std::unique_ptr<SubTable> subTable = tableClass.Make();
    subTable->Load(loader);
    // Swapped in only after loading has succeeded, so a throw leaves the former table in its slot.
    _subTables[tableClass.index] = std::move(subTable);
}

void Table::Contract() {
    // A second pass would repeat what a Contract enters into other tables through Change.
    if (_isContracted) return;
    for (const TableClass* tableClass : TableClass::All()) {
        // Empty slots are skipped, so a partly loaded set can be linked too. The order is that of
        // TableClass::All, so a Contract may run before that of a table it refers to.
        if (const auto& subTable = _subTables[tableClass->index]) subTable->Contract(*this);
    }
    _isContracted = true;
}

void Table::Check() const {
    for (const TableClass* tableClass : TableClass::All()) {
        if (const SubTable* subTable = Get_SubTable(*tableClass)) subTable->Check();
    }
    if (const auto* lines = Get_SubTable<SubTable_EvolutionSet>()) {
        for (const auto& [assetId, asset] : assetSubTableItem_Dic) {
            // Assets and evolution sets should not share a number: an asset with assetNum 120 is
            // reported if a set has evolutionSetNum 120.
            const auto* line = lines->Find(&SubTableItem_EvolutionSet::evolutionSetNum, asset->assetNum);
            if (line) Log::Warning(fmt::format("[Table] {} has the number of {}", line->evolutionSetId, assetId));
        }
    }
}

void Table::CheckStrId(std::string_view strId) const {
    // Get throws without the string table, so this needs it loaded for any id that isn't empty.
    if (strId.empty() || Get<SubTable_String>().ContainsKey(strId)) return;
    Log::Warning(fmt::format("[Table] There is no string {}", strId));
}

void Table::CheckStrIds(std::initializer_list<std::string_view> strIds) const {
    for (const std::string_view strId : strIds) CheckStrId(strId);
}

void Table::CheckAssetId(std::string_view assetId, bool isReward) const {
    if (assetId.empty()) return;
    if (!Get_AssetSubTableItem(assetId)) Log::Warning(fmt::format("[Table] There is no asset {}", assetId));
    // Independent of the lookup above, so one id can give both warnings.
    if (isReward && assetId == AssetId::Asset_Gem) Log::Warning("[Table] A reward is Asset_Gem, not free or paid gems");
}

const SubTable& Table::Require(const TableClass& tableClass) const {
    const SubTable* subTable = Get_SubTable(tableClass);
    if (!subTable) throw TableError(fmt::format("{} is not loaded", tableClass.name));
    return *subTable;
}

std::string Table::Get_String(std::string_view id) const {
    const auto* strings = Get_SubTable<SubTable_String>();
    if (!strings) return "";
    const SubTableItem_String* row = strings->Get_Item(id);
    // Returned as a string of its own, so the caller may keep it after the set is gone.
    return std::string(row ? row->GetString(DOduradiraConfig::LanguageType()) : id);
}

std::string Table::Get_StringOr(std::string_view id, std::string_view withoutId) const {
    return id.empty() ? std::string(withoutId) : Get_String(id);
}

std::string Table::Get_StarString(int32_t star) const {
    // 3 looks up Str_DragonStar_3, while 0 and 8 give an empty text without a lookup.
    return star >= 1 && star <= 7 ? Get_String(fmt::format("Str_DragonStar_{}", star)) : "";
}

int32_t Table::Get_ConfigInt(std::string_view key) const { return Get<SubTable_Config>().Get_Int(key); }

double Table::Get_ConfigDouble(std::string_view key) const { return Get<SubTable_Config>().Get_LongFloat(key); }

std::string_view Table::Get_ConfigString(std::string_view key) const { return Get<SubTable_Config>().Get_String(key); }

// An empty optional covers the key only; without the config table this throws like the other
// config getters.
std::optional<int32_t> Table::TryGet_ConfigInt(std::string_view key) const {
    return Get<SubTable_Config>().TryGet_Int(key);
}

std::optional<double> Table::TryGet_ConfigLongFloat(std::string_view key) const {
    return Get<SubTable_Config>().TryGet_LongFloat(key);
}

std::optional<std::string_view> Table::TryGet_ConfigString(std::string_view key) const {
    return Get<SubTable_Config>().TryGet_String(key);
}
