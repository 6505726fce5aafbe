#pragma once

#include "client/battle/animation/QVCompController.h"

class QVTamer;
class ShortForm;

/// A dragon of the player. The level of its treasure gives it one more weapon, which fires after so many attacks or
/// seconds.
class QVCompDragon : public QVCompController, public IJPoolCreator {
public:
    enum class ExtraSkillCondition { Attack, Cooltime };

    /// `extraSkillWeapons = Attack 3 claw | Cooltime 5 roar`: its weapon slots are objects of the model.
    struct ExtraSkillWeaponInfo {
        ExtraSkillCondition condition = ExtraSkillCondition::Attack;
        float conditionValue = 0;  // attacks or seconds
        Ref<CompWeaponSlot> weaponSlot;

        void ReadShort(const ShortForm& written);
        FIELDS(ExtraSkillWeaponInfo, condition, conditionValue, weaponSlot);
    };

    /// Chooses the weapon by the level of its member.
    void RefreshDragonInfo();
    void ShowOneLineSppech();
    Ref<QVTamer> Tamer() const { return tamer; }

    void Shoot(int32_t index) override;
    void Create_Pool() override {}
    void OnSpawnedBeforeEnable() override { SetAlpha(1); }  // its last life may have been that of a clone
    void OnFrame() override;

protected:
    void ChangeAliveStatus(::AliveStatus status) override;

private:
    bool Waits(ExtraSkillCondition condition) const { return _extra && _extra->condition == condition; }
    void FireExtra();

    std::vector<ExtraSkillWeaponInfo> extraSkillWeapons;  // for level 1, 2 …
    Ref<QVTamer> tamer;

    const ExtraSkillWeaponInfo* _extra = nullptr;  // of this life; one of those above
    float _extraSkillCheckValue = 0;               // attacks or seconds since it has fired

    FIELDS(QVCompDragon, extraSkillWeapons, tamer);
};
NAMES(QVCompDragon::ExtraSkillCondition, Attack, Cooltime);

/// Calls clones of itself when the battle begins. They leave when it does.
class QVDragonManus : public QVCompDragon {
public:
    void SummonClone();
    void DisposeClone();
    void OnDeathCloneActor(ActorUid uid);

    void OnBeginGame() override;

protected:
    void ChangeAliveStatus(::AliveStatus status) override;

private:
    std::shared_ptr<PartyMember> MakeClone() const;

    std::string summonId;  // the line of the clones
    int32_t count = 0;

    std::vector<ActorRef> _cloneActors;

    FIELDS(QVDragonManus, summonId, count);
};
