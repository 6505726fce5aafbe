#pragma once

#include "engine/Component.h"
#include "engine/motion/Playing.h"

class Animator;
class Button;
class Image;
class Label;
class RawImage;
struct RaidBoxInfo;
struct ResRaidResult;
struct ResUserAttack;

/// What an attack or a raid has brought, counted up. The player has it already. It lies in the scene of the battle.
class CompGUIPop_AttackReward : public Component {
public:
    struct GemRewardGroup {
        Ref<GameObject> root;
        Ref<Label> valueText;
        Ref<GameObject> fx;
        FIELDS(GemRewardGroup, root, valueText, fx);
    };
    struct GoldRewardGroup {
        Ref<GameObject> root;
        Ref<Image> image;
        Ref<Label> valueText;
        Ref<GameObject> fx;
        FIELDS(GoldRewardGroup, root, image, valueText, fx);
    };
    struct DragonRewardGroup {
        Ref<GameObject> root;
        Ref<RawImage> image;
        Ref<Label> gradeText, nameText, valueText;
        Ref<GameObject> fx;
        std::vector<Ref<GameObject>> gradeFX;  // up to the second grade, the third, the fourth
        FIELDS(DragonRewardGroup, root, image, gradeText, nameText, valueText, fx, gradeFX);
    };

    void Show(const ResUserAttack& answer);
    void Show(const ResRaidResult& answer);

    void OnGetReward() { Object().SetActive(false); }
    void OnShare() { Object().SetActive(false); }

    void OnAwake() override;

private:
    struct Gains {
        int32_t tickets = 1;
        float goldBonus = 1, result = 0;
        int64_t gold = 0;
        int32_t gems = 0;
    };
    struct Formats {
        std::string_view goldBonus, result;
    };

    void Begin(size_t title, std::string_view outcome, const Gains& start, bool hasGems);
    void ShowEgg(const RaidBoxInfo& reward);
    Routine CR_Count(Gains start, Gains goal, Formats formats);
    template <class T> void Count(const Ref<Label>& label, T from, T to, std::string_view format);

    Ref<Button> m_rewardBtn;
    Ref<Label> m_rewardButtonText;
    std::vector<Ref<GameObject>> m_titleList;  // of attacks, then of raids: each time the poorest first
    Ref<Label> m_usingTicketCnt, m_goldBonus, m_attackResult, m_attackTitle;
    Ref<Animator> m_animator;
    std::vector<Ref<GameObject>> m_rewardRootList;  // the third: of a raid's relic
    GemRewardGroup m_gemReward;
    GoldRewardGroup m_goldReward;
    DragonRewardGroup m_dragonEggReward;
    Ref<GameObject> extras;  // holds the gems and the egg

    RoutineHandle _counting;
    std::vector<Playing> _counts;

    FIELDS(CompGUIPop_AttackReward, m_rewardBtn, m_rewardButtonText, m_titleList, m_usingTicketCnt, m_goldBonus,
           m_attackResult, m_attackTitle, m_animator, m_rewardRootList, m_gemReward, m_goldReward, m_dragonEggReward,
           extras);
    ACTIONS(CompGUIPop_AttackReward, OnGetReward, OnShare);
};
