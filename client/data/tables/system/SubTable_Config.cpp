/*
 * Reads constants by type and answers lookups of them. An unrecognised type counts as a string.
 */
#include "client/data/tables/system/SubTable_Config.h"

#include "engine/base/Log.h"
#include "engine/values/Numbers.h"
#include "engine/values/Unicode.h"

static ConfigType ParseConfigType(std::string_view cell) {
    if (EqualsIgnoringCase(cell, "int")) return ConfigType::Int;
    return EqualsIgnoringCase(cell, "float") ? ConfigType::Float : ConfigType::String;
}

TABLE(SubTable_Config, .files = {"GameConfig"}, .repeated = Repeated::FirstWins,
      .columns = {{"Type", "type", As<ParseConfigType>}, {"Value", "sV"}});

// A number's text is taken out of sV, so asking for it as a string gives an empty one. A float
// that cannot be parsed becomes 0.
void SubTableItem_Config::OnRead() {
    if (type == ConfigType::Int) iV = ParseInt(std::exchange(sV, {}));
    if (type == ConfigType::Float) fV = ParseNumber<double>(std::exchange(sV, {})).value_or(0);
}

const SubTableItem_Config& SubTable_Config::Expect(std::string_view id) const {
    static constexpr Row kBlank;
    if (const Row* row = Get_Item(id)) return *row;
    std::unique_lock lock(_mutex);
    // Add tells whether the key is new, so a lookup repeated every frame warns just once.
    const bool isNews = _missed.Add(id);
    lock.unlock();  // whoever hears the log may ask for the next key
    if (isNews) Log::Warning("[SubTable_Config] There is no key " + std::string(id));
    return kBlank;
}
