#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Fields.h"

class PlayerData;
class Table;
struct AssetSubTableItem;

/// Something that the player owns or is shown. One that stands alone, such as a price or a reward, keeps its tables
/// alive and needs no player.
class Asset {
public:
    /// A table row together with its tables.
    using Row = std::shared_ptr<const AssetSubTableItem>;

    /// Of the class that its row names, with a count of 0. Null without a row, or when that class is no T.
    template <class T = Asset>
    static std::shared_ptr<T> Create_Asset(std::string_view assetId, const std::shared_ptr<const Table>& table) {
        return std::dynamic_pointer_cast<T>(Create(FindRow(assetId, table)));
    }
    template <class T = Asset>
    static std::shared_ptr<T> Create_Asset(std::string_view assetId, const PlayerData& player) {
        return Create_Asset<T>(assetId, TableOf(player));
    }
    /// Null when there is none.
    static Row FindRow(std::string_view assetId, const std::shared_ptr<const Table>& table);

    /// Blank, for a reader to fill.
    Asset() = default;
    explicit Asset(Row row);
    virtual ~Asset() = default;

    /// What tells it from the others in a collection.
    virtual std::string Key() const = 0;
    const AssetSubTableItem& SubTableItem() const { return *_row; }
    std::string_view BgSpriteName() const;
    std::string_view IconSpriteName() const;
    std::string AssetName() const;

    /// Another of the same id that stands alone, with a count of 0.
    std::shared_ptr<Asset> CreateEmpty() const { return Create(_row); }

    bool IsOwnedByPlayer() const { return _isOwnedByPlayer; }
    void Apply_Set_PlayerOwner() { _isOwnedByPlayer = true; }

    std::string assetId;

protected:
    Asset(const Asset&) = default;
    static const std::shared_ptr<const Table>& TableOf(const PlayerData& player);

private:
    static std::shared_ptr<Asset> Create(Row row);

    Row _row;
    bool _isOwnedByPlayer = false;
    FIELDS(Asset, assetId);
};

/// Costs or rewards. An entry is null where the tables lack its id.
using AssetList = std::vector<std::shared_ptr<Asset>>;
