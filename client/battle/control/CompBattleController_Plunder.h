#pragma once

#include "client/battle/control/CompBattleController.h"
#include "client/game/settings/PrefItem.h"
#include "engine/motion/Playing.h"

class CompBattleGameCamera_SkyAndGround;
class CompGUIPop_AttackReward;
class CompGUIPop_Revenge;
class CompGUIUserProfileItem;
class Effect;
class Label;
class TargetStore;
class Toggle;
enum class ClanSkillEffectType;
struct NetDataUserBasic;

/// At the nest of another player: who he is, what the clan lets play by itself, and the way back to where the portal
/// was. The portal counts as unused until the server has paid for it.
class CompBattleController_Plunder : public CompBattleController {
public:
    /// The player's clan can do it, and he wants it.
    bool IsAutoMode() const;

    /// There is no fight that could be lost: he only leaves.
    Routine CR_StageFail() override;

    void OnAwake() override;
    void OnDestroy() override;

protected:
    struct Ways {
        ClanSkillEffectType skill;
        PrefItemBool& isWanted;
        std::string_view onText, offText;  // ids
    };
    virtual Ways AutoWays() const = 0;
    virtual const TargetStore& Target() const = 0;
    /// Null when there is none.
    virtual const NetDataUserBasic* Rival() const = 0;

    void ShowRival(std::string_view titleId);
    static void OpenTargets(const Ref<CompGUIPop_Revenge>& popup);
    /// The server has paid, or nobody could read its answer: the portal closes, and so does the matter for which he
    /// took revenge. If it hasn't, the next login brings the portal back.
    void CountAsPlayed() const;
    /// Until the player has seen his reward. What plays by itself goes on after 5 seconds.
    Routine CR_LeaveAfter(Ref<CompGUIPop_AttackReward> reward);

    CompBattleGameCamera_SkyAndGround& View() const;
    void CameraShake(float p_Multiply) const;
    static Ref<Effect> GetUnUsedParticle(const std::vector<Ref<Effect>>& emitters);
    /// Takes a free emitter, which plays this effect over a place on the field.
    Playing Burst(const std::vector<Ref<Effect>>& emitters, std::string_view effect, Vector3 place);

private:
    void OnAutoChanged(bool isWanted);
    void Go_Campaign() const;
    static Routine CR_HideAfter(Ref<Effect> emitter, Playing playing);

    Ref<::Label> m_attackName;
    Ref<CompGUIUserProfileItem> profileItem;
    Ref<GameObject> m_usingAutoAttack;
    Ref<Toggle> m_usingAutoBtn;

    bool m_usingAutoMode = true;  // what he wanted when he came

    FIELDS(CompBattleController_Plunder, m_attackName, profileItem, m_usingAutoAttack, m_usingAutoBtn);
};
