#pragma once

#include "client/DOduradira/SharedWithServer/Define/ClanTypes.h"
#include "client/data/player/ChangeNotifier.h"
#include "client/data/player/PlayerData.h"
#include "client/net/records/ClanSkillInfo.h"

struct ResClanSkillInfo;

struct ClanSkillEffectValue {
    ClanSkillEffectType effectType = ClanSkillEffectType::None;
    float value1 = 0, value2 = 0;
};

enum class ClanSkillActionType { None, GetInfo, LevelUp };
NAMES(ClanSkillActionType, None, GetInfo, LevelUp);

/// What the player's clan has learned, and what that gives him. Skills are known by their places, from 0.
class SubPlayerData_ClanSkill : public SubPlayerData, public ChangeNotifier {
public:
    static constexpr int32_t MAX_LEVEL = 10;  // a higher one counts as this

    void SetInitialData() override;

    const std::vector<int32_t>& AppliedSkills() const { return _skills.appliedSkills; }
    const std::vector<int32_t>& ResearchingSkills() const { return _skills.researchingSkills; }
    /// 0 for a place that the server has not told of.
    int32_t GetAppliedSkillLevel(int32_t index) const;
    int32_t GetResearchingSkillLevel(int32_t index) const;
    bool IsDone() const { return _skills.isDone; }

    /// Skill by skill; those of one type stay apart.
    const std::vector<ClanSkillEffectValue>& AppliedSkillEffectValuesAll() const { return _effects; }
    /// The sums over all applied effects of this type; none when there is no such effect.
    std::optional<ClanSkillEffectValue> GetActiveSkillEffect(ClanSkillEffectType type) const;

    void Apply_ClanSkillInfo(ClanSkillInfo info);
    void Apply_ClanSkillInfo(const ResClanSkillInfo& answer, ClanSkillActionType type = ClanSkillActionType::None);
    /// When he is in no clan any more.
    void Reset_ClanSkillInfo() { Apply_ClanSkillInfo(ClanSkillInfo()); }

    void NotifyClanSkillAction(ClanSkillActionType type, ActionPhase phase) const {
        OnClanSkillAction.Notify(type, phase);
    }
    ActionEvent<ClanSkillActionType> OnClanSkillAction;

private:
    void RebuildStatTotals();

    ClanSkillInfo _skills;
    std::vector<ClanSkillEffectValue> _effects;
    FIELDS(SubPlayerData_ClanSkill, _skills);
};
