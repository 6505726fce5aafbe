#pragma once

#include "client/data/tables/SubTable.h"
#include "engine/values/DateTime.h"

struct AssetSubTableItem;
class SubTable_String;

/// All game data: one table of each class. It is filled, linked once, and from then on only read, as a
/// `shared_ptr<const Table>`. Who keeps a row beyond the frame keeps that too.
class Table {
public:
    Table();
    Table(const Table&) = delete;
    ~Table();

    /// An empty table of every class but the strings; not linked.
    static std::shared_ptr<Table> Create();
    /// Every class loaded, and linked. Throws TableError.
    static std::shared_ptr<Table> LoadAll(iTableLoader& loader);

    /// In place of the table of this class, if there is one. Throws TableError.
    void Load(const TableClass& tableClass, iTableLoader& loader);
    /// Links the tables to each other, once.
    void Contract();
    /// Logs a warning for each thing in a linked set that a designer should mend.
    void Check() const;
    /// For the Check of rows. An empty id is fine.
    void CheckStrId(std::string_view strId) const;
    void CheckStrIds(std::initializer_list<std::string_view> strIds) const;
    void CheckAssetId(std::string_view assetId, bool isReward) const;

    /// Throws for a class that is not loaded: before the download only strings and sounds are.
    template <class T> const T& Get() const { return static_cast<const T&>(Require(TableClass::Of<T>())); }
    /// For a Contract that enters its row into another table.
    template <class T> T& Change() { return const_cast<T&>(Get<T>()); }
    /// Null for such a class.
    template <class T> const T* Get_SubTable() const {
        return static_cast<const T*>(Get_SubTable(TableClass::Of<T>()));
    }
    const SubTable* Get_SubTable(const TableClass& tableClass) const { return _subTables[tableClass.index].get(); }

    /// Null when there is none.
    const AssetSubTableItem* Get_AssetSubTableItem(std::string_view assetId) const {
        return assetSubTableItem_Dic.ValueOr(assetId);
    }

    /// In the player's language. An id that the strings lack is its own text; without strings all are empty.
    std::string Get_String(std::string_view id) const;
    /// For ids that a row may leave empty.
    std::string Get_StringOr(std::string_view id, std::string_view withoutId) const;
    /// Empty for a count outside 1 to 7.
    std::string Get_StarString(int32_t star) const;

    /// 0 or empty for a value of another type, and for a missing key, which is logged once.
    int32_t Get_ConfigInt(std::string_view key) const;
    double Get_ConfigDouble(std::string_view key) const;
    std::string_view Get_ConfigString(std::string_view key) const;
    /// For keys that may be missing.
    std::optional<int32_t> TryGet_ConfigInt(std::string_view key) const;
    std::optional<double> TryGet_ConfigLongFloat(std::string_view key) const;
    std::optional<std::string_view> TryGet_ConfigString(std::string_view key) const;

    // The XML form of the set, which holds the tables' texts

    static std::string Get_XmlTable_FileName(std::string_view version);
    static std::string Get_TableEncodedTxt_FileName(std::string_view version);
    static std::string Get_StringTableEncodedTxt_FileName(std::string_view version, std::string_view language);
    std::string ToXml() const;
    /// These throw TableError. `decoded` gets the XML.
    static std::shared_ptr<Table> Create_Table_From_EncodedString(std::string_view encoded, std::string& decoded);
    static std::unique_ptr<SubTable_String> Create_StringTable_From_EncodedString(std::string_view encoded,
                                                                                  std::string& decoded);

    std::string tableVersion;  // these two only come with the XML form
    DateTime serializedDateTime;
    OrderedMap<std::string_view, const AssetSubTableItem*> assetSubTableItem_Dic;  // complete once linked

private:
    const SubTable& Require(const TableClass& tableClass) const;

    std::vector<std::unique_ptr<SubTable>> _subTables;  // by the index of their class
    bool _isContracted = false;
};
