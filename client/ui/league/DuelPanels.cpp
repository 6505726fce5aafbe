/*
 * Fills the panels shown before and after a fight between two players. They hold no data of their
 * own: the caller hands in decks, members or scores, and the league's names, marks and pictures
 * are looked up in the tables. The start panel draws both sides by the same code. The league's
 * result inherits Init, for the winner and the damage, from the friendly one and adds
 * ShowStanding, a separate call for the score, the league and the rewards.
 */
#include "client/ui/league/DuelPanels.h"

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/data/tables/battles/SubTable_RankingPVPLeague.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/game/kit/JShow3DPrefab.h"
#include "client/net/records/NetDataPVPDeck.h"
#include "client/net/records/RankingUserInfo.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/lists/Fill.h"
#include "client/ui/league/LeagueWidgets.h"
#include "client/ui/league/Leagues.h"
#include "client/ui/league/ScoreResults.h"
#include "client/ui/results/CompGUIPartyMemberDamageRanking.h"
#include "client/ui/views/CompGUIViewCharIcon.h"
#include "client/ui/views/CompGUI_Item.h"
#include "engine/Figure.h"
#include "engine/Motion.h"
#include "engine/values/Format.h"

COMPONENT(CompBattleUIRankingPVP_StartInfo);
COMPONENT(CompBattleUIFriendPVP_Result);
COMPONENT(CompBattleUIRankingPVP_Result);
COMPONENT(CompGUIPVPResult);

namespace {

using LeagueTable = SubTable_RankingPVPLeague;

/// Those whom the tables know.
std::vector<const SubTableItem_Character*> TeamOf(const NetDataPVPDeck& deck) {
    std::vector<const SubTableItem_Character*> team;
    for (const NetDataCharacter& dragon : deck.Get_NetDataCharacterList()) {
        // A dragon without a row is skipped, not left as a gap, so those after it move up a place
        // and the team may be shorter than the deck.
        if (const auto* row = Tables().Get<SubTable_Character>().Get_Item(dragon.GetCharacterID())) team.push_back(row);
    }
    return team;
}

void ShowLeague(const Ref<Image>& trophy, const Ref<Image>& tier, RankingPVPLeagueType league) {
    Draw(trophy, TrophyOf(LeagueTable::ExtractLeaguePrefix(NameOf(league))));
    // A negative offset means a league without stages. Its tier is hidden, since TierOf would
    // otherwise give it the picture of a I.
    const bool hasTier = LeagueTable::GetLeagueStageOffset(league) >= 0;
    Show(tier, hasTier);
    if (hasTier) Draw(tier, TierOf(league));
}

/// Young dragons fill their place as grown ones do.
void StandTall(const JShow3DPrefab& viewer) {
    constexpr float kGrownHeight = 185;
    const Ref<GameObject> model = viewer.MainGo();
    const Ref<Figure> figure = model ? model->GetComponentInChildren<Figure>() : nullptr;
    // A figure 92.5 high is drawn at twice the viewer's scale, as 185 / 92.5 is 2. A height of
    // zero is left out because it would divide by zero, and a viewer without a model is left
    // alone.
    if (figure && figure->Height() > 0) model->SetLocalScale(viewer.localScale * (kGrownHeight / figure->Height()));
}

}  // namespace

void CompBattleUIRankingPVP_StartInfo::Init(const NetDataPVPDeck& good, const NetDataPVPDeck& evil) const {
    player.Show(good);
    enemy.Show(evil);
}

void CompBattleUIRankingPVP_StartInfo::Side::Show(const NetDataPVPDeck& deck) const {
    // A deck without user data gets a default one, so the name is overwritten all the same.
    const NetDataUserBasic user = deck.userBasic.value_or(NetDataUserBasic());
    const std::string_view league = Tables().Get<LeagueTable>().GetGradeName(deck.rankingScore);
    Write(txtName, user.nickname);
    Write(txtLeague, NameOfLeagueGroup(league));
    Apply(gradeStateGroup, league);
    const auto team = TeamOf(deck);
    Fill(thumbs, team, &CompGUIViewCharIcon::SetThumbNail);
    Fill(posing, team, [](JShow3DPrefab& viewer, const SubTableItem_Character* row) {
        // The model has to be there before it can be measured, so Init comes before StandTall.
        viewer.Init(row->HighModelResourcePath());
        StandTall(viewer);
    });
}

void CompBattleUIFriendPVP_Result::Init(bool isWin, PartyMemberList playerMembers, PartyMemberList enemyMembers) const {
    Object().SetActive(true);
    Apply(compGUIStateGroup, isWin ? "Win" : "Lose");
    JAudio::Instance()->PlaySFX(isWin ? SoundId::win : SoundId::lose);
    // Both lists are moved on from here and may not be read afterwards.
    ShowDamage(playerRankings, std::move(playerMembers));
    ShowDamage(enemyRankings, std::move(enemyMembers));
}

void CompBattleUIRankingPVP_Result::ShowStanding(int64_t scoreBefore, const RankingUserInfo& now,
                                                 const std::vector<ItemInfo>& rewards, bool isAchieveReward) const {
    const auto& leagues = Tables().Get<LeagueTable>();
    // Holds the present league and the next. If it is empty, the lowest league, BronzeIII, stands
    // in for both; if both are equal there is nothing ahead, so the bar is full and the target is
    // blank.
    const auto ways = leagues.GetCurrentAndNextLeagueType(now.score);
    const RankingPVPLeagueType league = ways.empty() ? RankingPVPLeagueType::BronzeIII : ways.front();
    ShowLeague(imgStartTrophy, imgStartNum, league);
    ShowLeague(imgNextTrophy, imgNextNum, ways.empty() ? league : ways.back());
    Write(txtLeague, NameOfLeague(league));
    const bool isHighest = !ways.empty() && ways.front() == ways.back();
    if (imgProgressBar) imgProgressBar->fill = isHighest ? 1 : leagues.GetFillAmount(now.score);
    // The lower mark comes from the league's own row, or is 0 where the table has none.
    const auto* row = leagues.Find(&SubTableItem_RankingPVPLeague::leagueType, league);
    Write(txtStartScore, FormatValue(row ? row->minPoint : 0, "N0"));
    Write(txtTargetScore, isHighest ? "" : FormatValue(leagues.GetTargetPoint(now.score), "N0"));
    if (score) score->Play(scoreBefore, now.score);

    Show(rewardObject, !rewards.empty());
    // What follows concerns the rewards alone and keeps its former content while rewardObject is
    // hidden.
    if (rewards.empty()) return;
    Apply(compRewardStateGroup, isAchieveReward ? "TierUp" : "Default");
    ShowLeague(imgCurrentTrophy, imgCurrentNum, league);
    // Both groups get the same items whichever state has been applied, and either may be unset.
    for (const Ref<CompGUI_ItemGroup>& group : {rewardGroup, achieveRewardGroup}) {
        if (group) group->Set(rewards);
    }
}
