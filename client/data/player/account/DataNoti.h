#pragma once

#include <cstdint>
#include <string>
#include <vector>

class PlayerData;
enum class eProductCategory;

/// A node of the tree of red dots. This plain one only gathers those below it; a derived one has a reason of its own.
class DataNoti {
public:
    DataNoti() = default;
    DataNoti(const DataNoti&) = delete;
    virtual ~DataNoti() = default;

    /// Whether it or any below it has a reason now. It asks about the player who is logged in, whoever owns the node,
    /// and is false while there is none.
    bool IsRedDot() const;
    void Add(const DataNoti& noti) { childNotis.push_back(&noti); }

    std::vector<const DataNoti*> childNotis;

protected:
    /// False when the record or row that it needs is missing.
    virtual bool Check(const PlayerData&) const { return false; }

private:
    bool IsLitFor(const PlayerData& player) const;
};

// What the server says

class DataNoti_RedDotKey : public DataNoti {
public:
    explicit DataNoti_RedDotKey(std::string redDotKey) : _redDotKey(std::move(redDotKey)) {}

private:
    bool Check(const PlayerData& player) const override;
    std::string _redDotKey;
};

class DataNoti_MultiEventPass : public DataNoti {
public:
    enum class eType { Any, Reward, Mission };
    DataNoti_MultiEventPass(int64_t passId, eType type) : _passId(passId), _type(type) {}

private:
    bool Check(const PlayerData& player) const override;
    int64_t _passId;
    eType _type;
};

// Something to spend

class DataNoti_AssetCount : public DataNoti {
public:
    explicit DataNoti_AssetCount(std::string assetId) : _assetId(std::move(assetId)) {}

protected:
    bool Check(const PlayerData& player) const override;

private:
    std::string _assetId;
};

/// A ticket for a battle that is open, and not between two seasons.
class DataNoti_Contents : public DataNoti_AssetCount {
public:
    DataNoti_Contents(std::string contentsId, std::string assetId)
        : DataNoti_AssetCount(std::move(assetId)), _contentsId(std::move(contentsId)) {}

private:
    bool Check(const PlayerData& player) const override;
    std::string _contentsId;
};

class DataNoti_TreasureTicket : public DataNoti {
    bool Check(const PlayerData& player) const override;
};

/// A ticket, a free summon, or the reward of a summon level.
class DataNoti_Rune : public DataNoti {
    bool Check(const PlayerData& player) const override;
};

/// The dragons on offer are due for a change.
class DataNoti_DragonSummon : public DataNoti {
    bool Check(const PlayerData& player) const override;
};

// Something to grow

class DataNoti_Dragon : public DataNoti {
public:
    explicit DataNoti_Dragon(std::string evoSetId) : _evoSetId(std::move(evoSetId)) {}

protected:
    std::string _evoSetId;
};

class DataNoti_DragonEvo : public DataNoti_Dragon {
    using DataNoti_Dragon::DataNoti_Dragon;
    bool Check(const PlayerData& player) const override;
};

class DataNoti_DragonAwaken : public DataNoti_Dragon {
    using DataNoti_Dragon::DataNoti_Dragon;
    bool Check(const PlayerData& player) const override;
};

class DataNoti_TamerLevelUp : public DataNoti {
public:
    explicit DataNoti_TamerLevelUp(int32_t tamerId) : _tamerId(tamerId) {}

private:
    bool Check(const PlayerData& player) const override;
    int32_t _tamerId;
};

// Something to take

class DataNoti_DragonStory : public DataNoti_Dragon {
    using DataNoti_Dragon::DataNoti_Dragon;
    bool Check(const PlayerData& player) const override;
};

class DataNoti_Attendance : public DataNoti {
public:
    explicit DataNoti_Attendance(int32_t id) : _id(id) {}

protected:
    bool Check(const PlayerData& player) const override;

private:
    int32_t _id;
};

/// Only for a member of a clan.
class DataNoti_ClanAttendance : public DataNoti_Attendance {
public:
    DataNoti_ClanAttendance();

private:
    bool Check(const PlayerData& player) const override;
};

class DataNoti_ShopFreeItem : public DataNoti {
public:
    explicit DataNoti_ShopFreeItem(eProductCategory category) : _category(category) {}

private:
    bool Check(const PlayerData& player) const override;
    eProductCategory _category;
};

/// One point of a road.
class DataNoti_StarRoad : public DataNoti {
public:
    static constexpr int32_t kStarRoad = 0, kAncientRoad = 1;
    DataNoti_StarRoad(int32_t type, int32_t index) : _type(type), _index(index) {}

private:
    bool Check(const PlayerData& player) const override;
    int32_t _type, _index;
};

/// A step that the player's payments have reached.
class DataNoti_PayEvent : public DataNoti {
    bool Check(const PlayerData& player) const override;
};

/// Never lit.
class DataNoti_Newyear : public DataNoti {};
