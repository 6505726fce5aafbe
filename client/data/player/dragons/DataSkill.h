#pragma once

#include <vector>

#include "client/data/player/dragons/DataAbility.h"

class AssetCountable;
class DataCharacter;
struct SubTableItem_Skill;

/// An ability of one stage, which the player levels up with the skill points of its element.
class DataSkill : public Tracked {
public:
    explicit DataSkill(const SubTableItem_Skill& row);

    int32_t Level() const { return dataAbility.level; }
    int32_t MaxLevel() const { return dataAbility.MaxLevel(); }
    /// Rises as its line evolves.
    int32_t LimitLevel() const;
    bool IsLock() const { return dataAbility.IsLock(); }
    bool IsMaxLevel() const { return dataAbility.IsMaxLevel(); }
    bool IsLimitLevel() const { return Level() >= LimitLevel(); }
    /// Among the skills of its stage.
    int32_t Index() const;
    std::string StrName() const { return dataAbility.StrName(); }

    /// What pays for its levels. Empty for a dragon without an element.
    std::string_view SkillPointAssetId() const;
    int32_t Get_LevelUpCost(int32_t fromLevel) const;
    /// Null when the tables lack the points of its element.
    std::shared_ptr<AssetCountable> Get_LevelUpCostAsset(int32_t fromLevel) const;
    std::shared_ptr<AssetCountable> Get_LevelUpCostAsset() const { return Get_LevelUpCostAsset(Level()); }
    bool IsEnoughLevelUpCost() const;
    bool IsEnableLevelUp() const;

    void Apply_Level_Up(int32_t added);
    void Apply_Set_Level(int32_t newLevel);
    void Apply_Refresh_IsEnableLevelUp();

    /// It becomes the skill of this row, and keeps its level and its listeners.
    void Renew(const SubTableItem_Skill& row);
    void Contract_OverEvolDataChar(const DataCharacter& stage);
    void Contract_Event();

    std::string_view skillId;
    const SubTableItem_Skill* subTableItem = nullptr;
    DataAbility_BuffStat dataAbility;
    const DataCharacter* ownerDataCharacter = nullptr;
    /// Who uses it, and hears of it first: its owner and the stages above.
    std::vector<const DataCharacter*> overEvolDataChar_List;
    bool isEnableLevelUp = false;  // as of the last change of its level or of the points

    Event<> OnApplied_LevelUp, OnApplied_LevelChanged;
    Event<> OnApplied_EnableLevelUp, OnApplied_DisableLevelUp;

private:
    void OnLevelUp() const { OnApplied_LevelUp.Raise(); }
    void OnLevelChanged() const;
};
