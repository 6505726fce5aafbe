#pragma once

#include <mutex>

#include "client/data/tables/Table.h"
#include "engine/values/OrderedSet.h"

enum class ConfigType { Int, Float, String };

/// One named constant of the game. Only the value of its type is set.
struct SubTableItem_Config {
    std::string_view id;
    std::string_view sV;
    int32_t iV = 0;
    double fV = 0;
    ConfigType type = ConfigType::String;

    int32_t Get_IntValue() const { return iV; }
    double Get_LongFloatValue() const { return fV; }
    std::string_view Get_StringValue() const { return sV; }

    void OnRead();
    FIELDS(SubTableItem_Config, id, sV, type);
};

/// There is no conversion between types. Most callers ask the Table, which says what each answers.
class SubTable_Config : public KeyedTable<&SubTableItem_Config::id> {
public:
    int32_t Get_Int(std::string_view id) const { return Expect(id).Get_IntValue(); }
    double Get_LongFloat(std::string_view id) const { return Expect(id).Get_LongFloatValue(); }
    std::string_view Get_String(std::string_view id) const { return Expect(id).Get_StringValue(); }

    std::optional<int32_t> TryGet_Int(std::string_view id) const { return ValueOf(id, ConfigType::Int, &Row::iV); }
    std::optional<double> TryGet_LongFloat(std::string_view id) const {
        return ValueOf(id, ConfigType::Float, &Row::fV);
    }
    std::optional<std::string_view> TryGet_String(std::string_view id) const {
        return ValueOf(id, ConfigType::String, &Row::sV);
    }

private:
    template <class T> std::optional<T> ValueOf(std::string_view id, ConfigType type, T Row::* value) const {
        const Row* row = Get_Item(id);
        return row && row->type == type ? std::optional(row->*value) : std::nullopt;
    }
    /// A blank row for a missing key.
    const Row& Expect(std::string_view id) const;

    mutable std::mutex _mutex;  // guards what follows, the only thing that changes once the tables are linked
    mutable OrderedSet<std::string> _missed;  // keys that the log has named
};
