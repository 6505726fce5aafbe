#pragma once

// What frames a fight between two players.

#include "client/data/player/goods/ItemInfo.h"
#include "engine/Component.h"

class Animator;
class CompElementGroup;
class CompGUIBattleScore;
class CompGUIRankingPVPTimer;
class CompGUIStateGroup;
class CompGUIViewCharIcon;
class CompGUI_ItemGroup;
class Image;
class JShow3DPrefab;
class Label;
class PartyMember;
struct NetDataPVPDeck;
struct RankingUserInfo;

using PartyMemberList = std::vector<std::shared_ptr<PartyMember>>;

/// Both teams face each other before the fight.
class CompBattleUIRankingPVP_StartInfo : public Component {
public:
    void Init(const NetDataPVPDeck& good, const NetDataPVPDeck& evil) const;

private:
    struct Side {
        Ref<Label> txtName, txtLeague;
        Ref<CompGUIStateGroup> gradeStateGroup;        // by group of leagues
        std::vector<Ref<CompGUIViewCharIcon>> thumbs;  // more dragons than these are left out
        std::vector<Ref<JShow3DPrefab>> posing;
        FIELDS(Side, txtName, txtLeague, gradeStateGroup, thumbs, posing);

        void Show(const NetDataPVPDeck& deck) const;
    };
    Side player, enemy;

    FIELDS(CompBattleUIRankingPVP_StartInfo, player, enemy);
};

/// After a friendly match: who has won, and who has done how much on either side.
class CompBattleUIFriendPVP_Result : public Component {
public:
    void Init(bool isWin, PartyMemberList playerMembers, PartyMemberList enemyMembers) const;

private:
    void OnClickClose() { Object().SetActive(false); }

    Ref<CompGUIStateGroup> compGUIStateGroup;  // Win, Lose
    Ref<CompElementGroup> playerRankings, enemyRankings;

    FIELDS(CompBattleUIFriendPVP_Result, compGUIStateGroup, playerRankings, enemyRankings);
    ACTIONS(CompBattleUIFriendPVP_Result, OnClickClose);
};

/// The result of a match of the league, with what it has changed.
class CompBattleUIRankingPVP_Result : public CompBattleUIFriendPVP_Result {
public:
    void ShowStanding(int64_t scoreBefore, const RankingUserInfo& now, const std::vector<ItemInfo>& rewards,
                      bool isAchieveReward) const;

    Ref<CompGUIRankingPVPTimer> timer;

private:
    Ref<Label> txtLeague, txtStartScore, txtTargetScore;  // the last two: where this league begins, and the next
    Ref<CompGUIBattleScore> score;
    Ref<Image> imgStartTrophy, imgStartNum, imgNextTrophy, imgNextNum;  // of this league and of the next
    Ref<Image> imgProgressBar;
    Ref<GameObject> rewardObject;
    Ref<CompGUIStateGroup> compRewardStateGroup;  // TierUp, Default
    Ref<Image> imgCurrentTrophy, imgCurrentNum;   // beside what a new league has brought
    Ref<CompGUI_ItemGroup> rewardGroup, achieveRewardGroup;

    FIELDS(CompBattleUIRankingPVP_Result, timer, txtLeague, txtStartScore, txtTargetScore, score, imgStartTrophy,
           imgStartNum, imgNextTrophy, imgNextNum, imgProgressBar, rewardObject, compRewardStateGroup, imgCurrentTrophy,
           imgCurrentNum, rewardGroup, achieveRewardGroup);
};

/// The names of both players after a practice fight; that of the loser plays "Lose".
class CompGUIPVPResult : public Component {
public:
    Ref<Animator> goodPlayerNameAnimator, evilPlayerNameAnimator;
    Ref<Label> goodPlayerNameText, evilPlayerNameText;

    FIELDS(CompGUIPVPResult, goodPlayerNameAnimator, evilPlayerNameAnimator, goodPlayerNameText, evilPlayerNameText);
};
