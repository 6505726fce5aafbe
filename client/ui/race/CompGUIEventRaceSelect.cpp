#include "client/ui/race/CompGUIEventRaceSelect.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_events.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/game/motion/QVAnimationUI.h"
#include "client/net/PacketEnum.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/views/PopAlarm.h"
#include "engine/Motion.h"
#include "engine/values/Numbers.h"

COMPONENT(EventRaceSelectItem);
COMPONENT(CompGUIEventRaceSelect);
COMPONENT(EventRaceSelectBetting);

namespace {

constexpr float kRisen = 14;  // units by which the picked one stands out

void Refuse(std::string_view reason) { Toast(Text(reason), ToastLook::Fail); }

int32_t CoinsHeld() {
    return Saturate<int32_t>(
        MyPlayerData().Get<SubPlayerData_Asset>().GetAssetValue(AssetId::Asset_ChristmasEventCoin));
}

}  // namespace

// A runner

void EventRaceSelectItem::Set(int32_t index, CompGUIEventRaceSelect& select,
                              const HorseBettingInfoForResponse& horseInfo) {
    id = CompGUIWindow_EventRace::kFirstRacer + index;
    manager = select;
    txtName->text = CompGUIWindow_EventRace::NameOf(id);
    const std::string key = PrintValue(id);
    Write(txtWinRatio, PercentText(horseInfo.horseProbs.ValueOr(key)));
    UpdateBettingCount(horseInfo.userBettingCounts.ValueOr(key));
}

const std::string& EventRaceSelectItem::Name() const { return txtName->text; }

void EventRaceSelectItem::Select() {
    stateGroup->Apply("select");
    MoveTo(Object(), {0, kRisen, 0}, 0.15f);
    racer->Play("happy", {.loop = true});
}

void EventRaceSelectItem::DeSelect() {
    stateGroup->Apply("none");
    MoveTo(Object(), {}, 0.15f);
    racer->Play("idle", {.loop = true});
}

void EventRaceSelectItem::UpdateBettingCount(int32_t count) { Write(txtBettingCount, FormatValue(count)); }

void EventRaceSelectItem::OnClickSelect() {
    if (manager) manager->Pick(*this);
}

// The page

void CompGUIEventRaceSelect::Open(const std::any& param) {
    const auto* answer = std::any_cast<ResEventRaceHorseInfo>(&param);
    if (!answer) return;
    horseInfo = answer->horseInfo.value_or(HorseBettingInfoForResponse());
    Refresh();
}

void CompGUIEventRaceSelect::Refresh() {
    currentSelectItem = nullptr;
    for (size_t i = 0; i < items.size(); ++i) {
        items[i]->Set(int32_t(i), *this, horseInfo);
        items[i]->DeSelect();
    }
    const auto backed =
        std::ranges::find_if(items, [this](const auto& item) { return item->id == horseInfo.myHorseId; });
    if (backed != items.end()) {
        currentSelectItem = *backed;
        currentSelectItem->Select();
    }
    ShowBacking();
}

/// Nothing can be won before the stake.
void CompGUIEventRaceSelect::ShowBacking() {
    txtCanGetPoint->text = TimesText(CompGUIWindow_EventRace::PointsOfWin(horseInfo.myBettingCoinCount));
    Show(prospect, horseInfo.myHorseId != 0);
}

void CompGUIEventRaceSelect::Pick(EventRaceSelectItem& item) {
    if (currentSelectItem.Get() == &item) return;
    if (horseInfo.myHorseId != 0) return Refuse(StringId::Str_UI_Event_Christmas_CantModifyRacer);
    if (currentSelectItem) currentSelectItem->DeSelect();
    currentSelectItem = item;
    item.Select();
}

void CompGUIEventRaceSelect::OnBetting() {
    if (horseInfo.myHorseId != 0) return Refuse(StringId::Str_UI_Event_Christmas_CantModifyRacer);
    if (!currentSelectItem) return Refuse(StringId::Str_UI_Event_Christmas_SelectFirst);
    if (CoinsHeld() <= 0) return Refuse(StringId::Str_UI_Event_Christmas_NotenoughRacecoin);
    manager->OpenPopup(CompGUIWindow_EventRace::ePopup::Betting,
                       EventRaceSelectBetting::OpenParam{this, currentSelectItem});
}

void CompGUIEventRaceSelect::UpdateItems(const ResEventRaceBetting& response) {
    horseInfo.myHorseId = response.bettingHorseId;
    horseInfo.myBettingCoinCount = response.bettingPoint;
    ShowBacking();
    for (const Ref<EventRaceSelectItem>& item : items) {
        const std::string* told = response.horseBettingCountList.Find(PrintValue(item->id));
        int32_t count = 0;
        if (told && ParseValue(*told, count)) item->UpdateBettingCount(count);
    }
}

// The stake

void EventRaceSelectBetting::Open(const std::any& param) {
    const auto* opened = std::any_cast<OpenParam>(&param);
    if (!opened) return;
    select = opened->select;
    currentSelectItem = opened->selectItem;
    maxBettingCoin = CoinsHeld();
    SetBettingAmount(0);
}

void EventRaceSelectBetting::SetBettingAmount(int64_t amount) {
    bettingCoin = int32_t(std::clamp<int64_t>(amount, 0, maxBettingCoin));
    txtBettingAmount->text = FormatValue(bettingCoin);
    bet->interactable = bettingCoin > 0;
}

Routine EventRaceSelectBetting::OnBetting() {
    if (!currentSelectItem || bettingCoin < 1 || !manager->eventInfo.eventInfo) co_return;
    const int32_t coins = bettingCoin;
    const std::string question =
        Text(StringId::Str_UI_Event_Christmas_CantModifyBetting, currentSelectItem->Name(), coins);
    if (!co_await Ask<PopAlarm>({.contentText = question})) co_return;
    const EventSeasonInfo info = *manager->eventInfo.eventInfo;
    const auto answer = co_await Ask<PacketEnum::EventRaceBetting>({.eventId = info.eventId,
                                                                    .seasonId = info.seasonId,
                                                                    .groupId = info.groupId,
                                                                    .cycleId = info.cycleId,
                                                                    .horseId = currentSelectItem->id,
                                                                    .bettingCoin = coins});
    if (!answer) co_return;
    select->UpdateItems(*answer);
    manager->OpenPopup(CompGUIWindow_EventRace::ePopup::None);
}
