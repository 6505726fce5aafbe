#include "client/ui/eggs/CompBattleUIDragonEgg.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/Util/Scene/GameObjectExtension.h"
#include "client/DOduradira/Util/WaitForSignal.h"
#include "client/battle/control/BattleHold.h"
#include "client/battle/field/CompBattleGoodPartySpawn.h"
#include "client/battle/merge/MergedDragons.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/summons/SubTable_DragonEgg.h"
#include "client/game/tutorial/CompTutorialGuideSetter.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DragonCommands.h"
#include "client/ui/dragon/NewDragons.h"
#include "client/ui/dragon/UnseenGains.h"
#include "client/ui/eggs/CompGUIDragonEgg.h"
#include "client/ui/eggs/CompGUIPopEggOpen.h"
#include "client/ui/eggs/CompGUIPopEggResult.h"
#include "client/ui/eggs/CompGUIPop_StealEggInfo.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "client/ui/results/CompGUIPopDragonMateryResult.h"
#include "client/ui/results/CompGUIPop_MergeResult.h"

COMPONENT(CompBattleUIDragonEgg);

namespace {

int32_t LessonResult() {
    return TutorialManager::GetQuest() == eTutorialQuest::EggOpen ? TutorialManager::GetActionRandomIdx() : 0;
}

void EnterHatched(const DragonGachaResult& result) {
    const DataEvolutionSet* line = MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(result.evoSetId);
    if (!line) return;
    const Vector3 place = CompBattleGoodPartySpawn::GetFreePos(CompBattleGoodPartySpawn::kLowerHalf);
    EnterNewborn(line->MajorDataCharacter(), place, result.isEnter, result.isNew);
}

}  // namespace

void CompBattleUIDragonEgg::OnBattleAwake() {
    MyPlayerData().Get<SubPlayerData_DragonEgg>().OnDragonEggChanged.Add(this, &CompBattleUIDragonEgg::Reflash);
    if (titleText) titleText->text = Text(StringId::Str_Egg_Box);
    if (!dragonEggTab) return Reflash();
    dragonEggTab->onSelect.Add(this, [this](int32_t) { Reflash(); });
    dragonEggTab->Select_Tab(0);
}

void CompBattleUIDragonEgg::OnSetActiveUI(bool active) { Show(basketCanvas, active); }

/// The result takes the open basket's place.
void CompBattleUIDragonEgg::OnStageStop() { basket->Fold(); }

/// What has hatched comes forward.
void CompBattleUIDragonEgg::OnFrame() {
    if (JTimer::Instance()->Get_UTCNow() >= _nextHatched) Reflash();
}

// The list

void CompBattleUIDragonEgg::Reflash() {
    if (!_refresh && dragonEggElementGroup) _refresh = StartRoutine(CR_Refresh());
}

SharedDelivery CompBattleUIDragonEgg::KeepOut(std::string id) {
    _onTheirWay.push_back(id);
    return std::make_shared<Delivery>(Callback<>(this, [this, id = std::move(id)] {
        std::erase(_onTheirWay, id);
        Reflash();
    }));
}

Routine CompBattleUIDragonEgg::CR_Refresh() {
    co_await NextFrame();
    eggStealLogList = MyPlayerData().Get<SubPlayerData_GameInfo>().GetPlunderEggData();
    const std::vector<DataDragonEgg> eggs = SortedEggs();
    _nextHatched = DateTime::kMax;
    for (const DataDragonEgg& egg : eggs) {
        if (!egg.IsComplete()) _nextHatched = std::min(_nextHatched, egg.endTime);
    }
    const auto rows = dragonEggElementGroup->Get_Element_List<CompGUIDragonEgg>(int32_t(eggs.size()), false, true);
    for (size_t i = 0; i < rows.size(); ++i) {
        rows[i]->Init(eggs[i], {this, &CompBattleUIDragonEgg::OnEggClicked});
        const auto setter = AddComponentOnly<CompTutorialGuideSetter>(rows[i]->Object());
        setter->SetTutorialKey(i == 0 ? "dragonegg" : "");
        const auto look = std::tuple(eggs[i].id, eggs[i].IsSteal(), eggs[i].IsComplete());
        if (i == 0 && std::exchange(_first, look) != look) setter->Renew();
    }

    const auto owned = std::ranges::count(eggs, false, &DataDragonEgg::IsSteal);
    Show(emptyGroup, owned == 0);
    basket->SetEggs(int32_t(eggs.size()));
    if (dragonEggCountText) dragonEggCountText->text = Format("({0})", {owned});
}

/// As their table orders them; of equal ones first the stolen, then the hatched.
std::vector<DataDragonEgg> CompBattleUIDragonEgg::SortedEggs() const {
    std::vector<DataDragonEgg> eggs;
    for (const PlunderLog& log : eggStealLogList) {
        eggs.push_back(DataDragonEgg::Of(*log.GetReasonDetailInfo().stolenEgg, *MyPlayerData().table));
        eggs.back().stealProfile = log.attackerProfile.value_or(Profile());
    }
    for (const auto& [id, egg] : MyPlayerData().Get<SubPlayerData_DragonEgg>().eggList) {
        if (std::ranges::count(_onTheirWay, id) == 0) eggs.push_back(egg);
    }
    std::erase_if(eggs, [](const DataDragonEgg& egg) { return !egg.data; });
    const auto rank = [](const DataDragonEgg& egg) {
        return std::tuple(-egg.data->order, !egg.IsSteal(), !egg.IsComplete(), std::string_view(egg.id));
    };
    std::ranges::sort(eggs, {}, rank);
    return eggs;
}

void CompBattleUIDragonEgg::OnEggClicked(const DataDragonEgg& egg) {
    if (egg.IsSteal()) return OnClickStealEgg(egg);
    if (egg.IsComplete()) return OnOpenDragonEgg(egg);
    eggOpenPopup->Open(egg, {this, &CompBattleUIDragonEgg::OnOpenDragonEgg});
}

// Hatching

void CompBattleUIDragonEgg::OnOpenDragonEgg(const DataDragonEgg& egg) {
    const auto campaign = CompBattleController_Main::Instance();
    if (Battle()->StageStatus() == StageStatusType::Stop || (campaign && campaign->IsDeparting())) return;
    DataDragonEgg opened = egg;  // it may be the popup's own
    eggOpenPopup->Close();
    CompGUIAssetItem::RefreshAll();
    StartRoutine(CR_Open(std::move(opened)));
}

Routine CompBattleUIDragonEgg::CR_Open(DataDragonEgg egg) {
    {
        const BattleHold hold("Egg_" + egg.id,
                              BattleHold::kTutorialTrigger | BattleHold::kStageChange | BattleHold::kAutoCombine);
        const auto answer = co_await UnseenGains::Ask<PacketEnum::DragonEggOpen>(
            ReqDragonEggOpen{.id = egg.id, .tutorialIdx = LessonResult()});
        if (answer) co_await CR_Hatch(std::move(egg), *answer);
    }
    Reflash();
    CompGUIAssetItem::RefreshAll();
}

Routine CompBattleUIDragonEgg::CR_Hatch(DataDragonEgg egg, ResDragonEggOpen hatched) {
    UnseenGains::Keep(hatched.dragonOpenList, hatched.awakenStoneHistory);
    TutorialManager::SetNextStepPause(true);
    TutorialManager::ClearQuest(eTutorialQuest::EggOpen, 1);
    const RarityId highest = HighestRarity(hatched.dragonOpenList);
    const bool isOne = egg.count == 1;
    co_await draonEggResultPopup->Open(std::move(egg), highest);
    Hide(draonEggResultPopup);
    JAudio::Instance()->PlaySFX(SoundId::hatch);
    if (hatched.dragonOpenList.empty())
        co_await JPop::Instance()->CR_PopFaderFadeOut();
    else
        co_await (isOne ? CR_ShowOne(std::move(hatched)) : ShopResultUI(std::move(hatched)));
    UnseenGains::Forget();
    AskForReviewOf(highest, eReviewType::LegendDragon_Egg);
    co_await CompGUIPopDragonMateryResult::CR_ShowChange();
    TutorialManager::SetNextStepPause(false);
}

/// It is on the field already when the player closes its popup. One that only shines there for a moment, since it goes
/// home, waits for him.
Routine CompBattleUIDragonEgg::CR_ShowOne(ResDragonEggOpen hatched) {
    const DragonGachaResult result = hatched.dragonOpenList.front();
    const RoutineHandle presented = JPop::Instance()->StartRoutine(CR_ShowNewDragon(
        result, hatched.awakenStoneHistory.ValueOr(result.evoSetId), Text(StringId::Str_UI_Etc_PopupGetDragon)));
    if (result.isEnter) EnterHatched(result);
    co_await JPop::Instance()->CR_PopFaderFadeOut();
    co_await presented;
    if (!result.isEnter) EnterHatched(result);
}

Routine CompBattleUIDragonEgg::ShopResultUI(ResDragonEggOpen hatched) {
    WaitForSignal closed;
    const auto pop = ShowPopup<CompGUIPop_MergeResult>();
    if (pop) pop->Set(hatched.dragonOpenList, hatched.awakenStoneHistory, {}, {&closed, &WaitForSignal::TrueSignal});
    co_await JPop::Instance()->CR_PopFaderFadeOut();
    if (pop) co_await closed.Wait();
    for (const DragonGachaResult& result : hatched.dragonOpenList) EnterHatched(result);
}

// Thieves

void CompBattleUIDragonEgg::OnClickStealEgg(const DataDragonEgg& egg) {
    if (!Battle()->IsPlaying()) return;
    CompGUIAssetItem::RefreshAll();
    StartRoutine(CR_StealEgg(egg.id));
}

Routine CompBattleUIDragonEgg::CR_StealEgg(std::string id) {
    co_await NextFrame();
    const std::vector<PlunderLog> thefts = eggStealLogList;
    const auto answer = co_await Ask<PacketEnum::DragonEggOpen>(
        ReqDragonEggOpen{.id = std::move(id), .tutorialIdx = LessonResult(), .fakeEgg = true});
    if (answer) {
        Show(popupStealEggInfo);
        co_await popupStealEggInfo->Show(thefts);
        Hide(popupStealEggInfo);
    }
    Reflash();
}
