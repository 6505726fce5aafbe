#include <set>

#include "client/data/player/actions/Actions_Asset.h"
#include "client/data/player/actions/Actions_Battle.h"
#include "client/data/player/actions/Actions_Campaign.h"
#include "client/data/player/actions/Actions_Character.h"
#include "client/data/player/actions/Actions_Cheat.h"
#include "client/data/player/actions/Actions_Event.h"
#include "client/data/player/actions/Actions_Guild.h"
#include "client/data/player/actions/Actions_Player.h"
#include "client/data/player/actions/Actions_Quest.h"
#include "client/data/player/actions/Actions_Server.h"
#include "client/data/player/actions/Actions_Upgrade.h"
#include "client/data/player/actions/SubPlayerData_Action.h"
#include "tests/Game.h"

namespace {

using enum ActionResultType;

template <class... Actions> ActionList Blank() { return {std::shared_ptr<ActionItem>(new Actions)...}; }

// The whole catalogue, by what an action does whose fields nobody has filled.

ActionList Carriers() {
    return Blank<
        ActionItem_AdCharge, ActionItem_Asset_AssetOnTimeRefresh, ActionItem_Asset_EggBoostGem,
        ActionItem_Asset_EggBoostGemFree, ActionItem_Asset_EggBoostSuper, ActionItem_Attack_Start,
        ActionItem_BingoDungeon_End, ActionItem_BingoDungeon_Match, ActionItem_BingoDungeon_RefreshTeamPreset,
        ActionItem_BingoDungeon_Start, ActionItem_BuffOn, ActionItem_Campaign_RefreshRank,
        ActionItem_Character_AddCommon, ActionItem_Character_AwakeningLevelUp, ActionItem_Character_EnhanceServantSlot,
        ActionItem_Character_SaveTeam, ActionItem_Character_SetExtractable, ActionItem_Character_SwapServantSlot,
        ActionItem_ChronicleCharacterGet_SummonStart, ActionItem_Constellation_StarActive,
        ActionItem_DailyBoss_ChargeTicket, ActionItem_DealBoss_ChargeTicket, ActionItem_Dialogue_End,
        ActionItem_DragonEggOpen, ActionItem_DrawEventPickReward, ActionItem_EventDungeon_RefreshTeamPreset,
        ActionItem_EventDungeon_Reset, ActionItem_EventDungeon_Start, ActionItem_EventPuzzleTurn_ChargeAsset,
        ActionItem_EventPuzzle_MoveBlock, ActionItem_EventTerm_RefreshNoti, ActionItem_EveryHourRefresh,
        ActionItem_Exceed_LevelUp, ActionItem_Exceed_Refund, ActionItem_FriendlyPVP_CopyDeck,
        ActionItem_FriendlyPVP_Start, ActionItem_GoddessCloth_LevelUp, ActionItem_GoddessCloth_PutOn,
        ActionItem_GuildBoss_End, ActionItem_GuildBoss_Start, ActionItem_GuildConquest_End,
        ActionItem_GuildConquest_Start, ActionItem_Journey_ChargeTicket, ActionItem_Noti_Refresh,
        ActionItem_Pass_OnlinePassPointUp, ActionItem_Raid_Start, ActionItem_RankingPVP_ChargeTicket,
        ActionItem_RankingPVP_ConfirmSeasonResult, ActionItem_RankingPVP_CopyDeck, ActionItem_RankingPVP_Start,
        ActionItem_RewardBox_EventRewardBox, ActionItem_Roulette_Pick, ActionItem_SetUserSetting, ActionItem_ShowFakeAd,
        ActionItem_SlotGacha, ActionItem_SpecialMission_Refresh, ActionItem_SynopsisEnd, ActionItem_Weapon_Active,
        ActionItem_Weapon_LevelUp, ActionItem_WeeklyQuest_Reset, ActionItem_WorldBoss_Start,
        CheatActionItem_AssetCountable_Add, CheatActionItem_Character_AwakeningLevelUp,
        CheatActionItem_Character_ConstellationStarActive, CheatActionItem_Character_Remove,
        CheatActionItem_Content_UnlockAll, CheatActionItem_DialogueCheck, CheatActionItem_EggBoost,
        CheatActionItem_Error, CheatActionItem_GoddessCloth_AddLevel, CheatActionItem_Inbox_Add,
        CheatActionItem_LogIn_TimeAdd, CheatActionItem_SelectQuest, ServerActionItem_Attack, ServerActionItem_Event_Add,
        ServerActionItem_GuildConquest_GetRankResult, ServerActionItem_GuildConquest_Match,
        ServerActionItem_Guild_Boss_End, ServerActionItem_LogIn_RefreshConnection,
        ServerActionItem_RankingPVP_DailySeasonReset, ServerActionItem_SlotGacha>();
}

ActionList Refused() {
    return Blank<ActionItem_Campaign_ChapterSelect, ActionItem_Campaign_OfflineRepeatReward,
                 ActionItem_Campaign_RepeatRush, ActionItem_Campaign_Rush, CheatActionItem_Campaign_StageSuccess,
                 CheatActionItem_RepeatRushImmediate>();
}

ActionList Rules() {
    return Blank<ActionItem_Asset_EggBoostAd, ActionItem_FriendlyPVP_End, ActionItem_Friendship_Init, ActionItem_LogIn,
                 ActionItem_Quest_ShowCharInfomation, ActionItem_Quest_ShowCharTotalRefund, ActionItem_Quest_TakeReward,
                 ActionItem_ReviewRecommand, ActionItem_SpecialAlchemy_ForeCastReset, ActionItem_WeeklyReset,
                 CheatActionItem_AchievementGrowthGroupPointUp, CheatActionItem_Character_SkillLevelUpAll,
                 CheatActionItem_ConsumeAll, CheatActionItem_FakeCombineCharacter, CheatActionItem_FakeSortie,
                 ServerActionItem_ChangeCreatedJapanLaw, ServerActionItem_Nickname_ByAdmin>();
}

ActionList RulesForARecord() {
    return Blank<ActionItem_AchievementGrowth_GroupLevelUp, ActionItem_Character_EvolutionUp,
                 ActionItem_Character_SkillLevelUp, ActionItem_DailyPay_Pay, CheatActionItem_Character_LevelUp,
                 CheatActionItem_Character_SkillLevelUp>();
}

}  // namespace

TEST(ActionCatalogue, EveryActionRunsAndOnlyRulesChangeThePlayer) {
    const TestPlayer player(kRealTables);
    auto& store = player.Get<SubPlayerData_Action>();
    const auto runAll = [&](const ActionList& actions, ActionResultType result) {
        for (const auto& action : actions)
            EXPECT_EQ(store.Run(*action, Utc("2025-02-01 00:00")), result) << action->ActionTypeName();
    };
    const std::string before = player->Create_PlayerDataXmlString();
    runAll(Carriers(), Success);
    player->usedCheatActionCount = 0;
    runAll(Refused(), Fail);
    runAll(RulesForARecord(), Error);
    EXPECT_TRUE(player->Create_PlayerDataXmlString() == before);
    runAll(Rules(), Success);
}

TEST(ActionCatalogue, NumbersAreUniqueButForThoseThatNeverWere) {
    std::set<int64_t> numbers;
    std::set<std::string_view> others;
    for (const ActionList& actions : {Carriers(), Refused(), Rules(), RulesForARecord()}) {
        for (const auto& action : actions) {
            if (!action->HasActionNum() || !numbers.insert(action->GetActionNum()).second)
                others.insert(action->ActionTypeName());
        }
    }
    EXPECT_EQ(others, (std::set<std::string_view>{"ActionItem_DrawEventPickReward",
                                                  "ActionItem_RewardBox_EventRewardBox", "ServerActionItem_Attack"}));
    EXPECT_EQ(ActionItem_DrawEventPickReward().GetActionNum(), ActionItem_Dialogue_End().GetActionNum());
}
