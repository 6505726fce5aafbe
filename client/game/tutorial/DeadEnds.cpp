/*
 * Tells whether a tutorial quest can no longer be fulfilled with what the player has. kQuests
 * gives each quest it covers a test that is true while the quest can still be done. IsDeadEnd
 * looks up the test, makes sure through IsAtRest that nothing is under way, and only then asks it.
 * A quest without an entry is never a dead end.
 */
#include "client/game/tutorial/DeadEnds.h"

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/battle/field/CompBattleEggSpawn.h"
#include "client/battle/merge/ClientCommonCombine.h"
#include "client/battle/merge/CompBattleDragonCombine.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/dragons/SubPlayerData_DragonEgg.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/system/SubTable_Contents.h"
#include "client/data/tables/system/SubTable_Tutorial.h"
#include "client/net/JGameServer.h"
#include "client/ui/framework/CompGUIPop.h"
#include "client/ui/framework/CompGUIWindowManager.h"

namespace {

using Step = SubTableItem_Tutorial;

const SubPlayerData_Character& Dragons() { return MyPlayerData().Get<SubPlayerData_Character>(); }

bool HasEgg(const Step&) { return !MyPlayerData().Get<SubPlayerData_DragonEgg>().eggList.empty(); }

bool HasSpin(const Step&) {
    const auto slot = CompBattleController_Main::Instance()->GetComponent<CompBattleEggSpawn>();
    // Without a slot machine component there is nothing to judge by, and the quest counts as
    // possible.
    return !slot || slot->IsRunSlotEnable();
}

/// What he has fought once needs no lesson, and may be too hard for him by now.
template <const char* kTicket, const char*... kWorlds> bool HasFirstFight(const Step&) {
    const auto& progress = MyPlayerData().Get<SubPlayerData_GameInfo>();
    // True if one of the worlds has a cleared stage. With none cleared and one ticket the quest
    // can be done; with one cleared it can't, however many tickets there are.
    const bool hasFought = (... || (progress.GetMaxClearStage(kWorlds) > 0));
    return !hasFought && MyPlayerData().Get<SubPlayerData_Asset>().GetAssetValue(kTicket) > 0;
}

bool IsContentClosed(const Step& step) {
    const std::string_view id = Tables().Get<SubTable_Contents>().GetContentsId(step.questValue);
    // The quest is to open this content, so once it is open nothing is left to do.
    return !MyPlayerData().Get<SubPlayerData_GameInfo>().IsOpenContent(id);
}

bool HasTwins(const Step&) {
    return std::ranges::any_of(Dragons().Get_DataCharacter_List(CharacterType::Common), [](const auto* line) {
        // Two of one kind are needed to merge. The last grade is left out here and has its own
        // test, HasGreatTwins.
        return line->count >= 2 && line->evolSetId != ClientCommonCombine::kLastGrade;
    });
}

bool HasGreatTwins(const Step&) { return Dragons().Get_DataEvolutionSet(ClientCommonCombine::kLastGrade)->count >= 2; }

/// The dragon that the lesson is about. The paw leads to no other.
bool CanRaise(const Step& step) {
    const auto* line =
        step.actionValue.empty() ? nullptr : Dragons().Get_DataEvolutionSetByNum(step.actionValue.front());
    // A step that names no dragon, or one that isn't found, passes as possible. Otherwise the
    // player must own the dragon and be able to raise it now.
    return !line || (line->isHave && line->IsEnableLevelUp());
}

constexpr struct {
    eTutorialQuest quest;
    bool (*canBeDone)(const Step&);
} kQuests[] = {
    {eTutorialQuest::Spin, HasSpin},
    {eTutorialQuest::CommonMerge, HasTwins},
    {eTutorialQuest::UnCommonMerge, HasGreatTwins},
    {eTutorialQuest::DragonLevelUp, CanRaise},
    {eTutorialQuest::EggOpen, HasEgg},
    {eTutorialQuest::ContentsOpen, IsContentClosed},
    {eTutorialQuest::DailyDungeonClear,
     HasFirstFight<AssetId::Asset_DailyBossTicket, WorldId::DailyBoss_Neutral, WorldId::DailyBoss_Fire,
                   WorldId::DailyBoss_Water, WorldId::DailyBoss_Tree>},
    {eTutorialQuest::DealBossDungeonClear, HasFirstFight<AssetId::Asset_DealBossTicket, WorldId::DealBoss>},
    {eTutorialQuest::RankPvpClear, HasFirstFight<AssetId::Asset_RankingPVPTicket, WorldId::RankingPVP>},
};

/// On the bare field, with nothing on its way to him.
bool IsAtRest() {
    // An answer from the server may still bring what is lacking.
    if (JGameServer::IsNull() || JGameServer::Instance()->IsWait()) return false;
    const auto battle = CompBattleController_Main::Instance();
    const auto windows = CompGUIWindowManager::Instance();
    // A spin, a merge, a popup or a window may each change what the player has, so judgement waits
    // for all of them.
    return battle && battle->IsPlaying() && !battle->IsRunnigSlotMachine() && !CompBattleDragonCombine::IsCombining() &&
           !CompGUIPop::IsActivePop() && !(windows && windows->IsShow());
}

}  // namespace

bool IsDeadEnd(const SubTableItem_Tutorial& step) {
    const auto* quest = std::ranges::find(kQuests, step.quest, &std::remove_reference_t<decltype(*kQuests)>::quest);
    // The order matters: HasSpin uses the battle controller without a check, and IsAtRest has made
    // sure that it exists.
    return quest != std::end(kQuests) && IsAtRest() && !quest->canBeDone(step);
}
