#include "client/ui/events/CompGUIEventMenu.h"

#include <cmath>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/Util/JNoti.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/battle/field/CompBattleEggSpawn.h"
#include "client/data/player/account/NotiInfoId.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/events/SubTable_EventList.h"
#include "client/net/PacketEnum.h"
#include "client/net/Records.h"
#include "client/net/commands/StatusCommands.h"
#include "client/ui/battle/CompBattleUIMenu.h"
#include "client/ui/events/EventListItem.h"
#include "client/ui/events/EventUIUtil.h"
#include "client/ui/events/PopEventList.h"
#include "client/ui/framework/Screen.h"
#include "engine/Motion.h"
#include "engine/input/Pointer.h"

COMPONENT(CompGUIEventMenu);

namespace {

constexpr float kRestAfterSnap = 0.1f;

int32_t PositiveModulo(int32_t value, int32_t count) { return count > 0 ? (value % count + count) % count : 0; }

BigInt BaublesHeld() {
    return MyPlayerData().Get<SubPlayerData_Asset>().GetAssetValue(AssetId::Asset_ChristmasTreeCoin);
}

void PlaceAt(GameObject& object, float x) {
    const Vector3 place = object.LocalPosition();
    object.SetLocalPosition({x, place.y, place.z});
}

}  // namespace

void CompGUIEventMenu::OnEnable() {
    JGameServer::Instance()->AddListener(this);
    Listen(OnPollingStatusApplied(), &CompGUIEventMenu::CheckRefresh);
    isDragging = isHovering = false;
    _baubles = BaublesHeld();
    InitializeSlider();
}

void CompGUIEventMenu::OnDisable() {
    if (const auto server = JGameServer::Instance()) server->RemoveListener(this);
}

void CompGUIEventMenu::OnReceive(PacketEnum packet, const IRequest&, const ResBasic& answer) {
    if (packet == PacketEnum::GetStarRoadReward) CheckRefresh();
    const BigInt had = std::exchange(_baubles, BaublesHeld());
    if (packet != PacketEnum::RunSlot || answer.GetResult() != eStatus::Success) return;
    _flight.Stop();
    Hide(goods);
    // The tree takes only so many a day.
    const bool hasBauble = _baubles > had;
    if (tableList.empty() || (!hasBauble && !EventUIUtil::GetOpenEvent(EventItemType::TEAM_MATCH))) return;
    _flight = StartRoutine(CR_FlyGoods(hasBauble ? "icon/coin_bauble" : "shot/lantern"));
}

/// A bauble for the tree, or a lantern for the player's side, as soon as the reels have told the rest.
Routine CompGUIEventMenu::CR_FlyGoods(std::string picture) {
    constexpr float kFlight = 0.7f;
    const auto slot = CompBattleController_Main::Instance()->GetComponent<CompBattleEggSpawn>();
    while (slot && slot->IsRunningSlot()) co_await NextFrame();
    goods->picture = picture;
    goods->Object().SetPosition(machine->Position());
    Show(goods);
    co_await MoveTo(goods->Object(), {}, kFlight, {.ease = Ease::InQuad});
    Hide(goods);
}

/// A new order alone is no change.
void CompGUIEventMenu::CheckRefresh() {
    if (isDragging) return;  // the next poll catches up
    const auto idOf = [](const OpenEventUIInfo& event) { return event.tableItem->id; };
    const std::vector<OpenEventUIInfo> present = SubPlayerData_Event::CalcOpenEventList();
    const bool isKnown = std::ranges::all_of(present, [&](const OpenEventUIInfo& event) {
        return std::ranges::find(tableList, idOf(event), idOf) != tableList.end();
    });
    if (!isKnown || present.size() != tableList.size()) InitializeSlider();
}

/// The banner that is seen stays in front, if its event is still open.
void CompGUIEventMenu::InitializeSlider() {
    _slide.Stop();
    _snap.Stop();
    const Vector2 size = maskRect->Size();
    stepWidth = size.x + spacing;
    const int32_t shown = currentIndex < Count() ? tableList[size_t(currentIndex)].tableItem->id : -1;
    tableList = SubPlayerData_Event::CalcOpenEventList();
    const auto found = std::ranges::find_if(tableList, [shown](const auto& it) { return it.tableItem->id == shown; });
    currentSlideCount = found != tableList.end() ? int32_t(found - tableList.begin())
                                                 : std::clamp(currentIndex, 0, std::max(Count() - 1, 0));
    currentIndex = PositiveModulo(currentSlideCount, Count());

    imageRects.clear();
    Fill(compElementGroup, tableList, [&](EventListItem& banner, const OpenEventUIInfo& event, int32_t index) {
        banner.Set(*event.tableItem, false);
        banner.Object().SetLayout({.size = size});
        PlaceAt(banner.Object(), stepWidth * float(index));
        imageRects.push_back(&banner.Object());
    });
    PutStrip(-stepWidth * float(currentSlideCount));
    UpdateDots();
    StartAutoSlide();
    if (noti) noti->SetNotiId(tableList.empty() ? "" : NotiInfoId::EVENT_GROUP);
    Show(ofThePass, !tableList.empty());
}

void CompGUIEventMenu::UpdateDots() const {
    for (size_t i = 0; i < dotOffs.size(); ++i) {
        Show(dotOffs[i], int32_t(i) < Count());
        if (i < dotOns.size()) Show(dotOns[i], int32_t(i) < Count() && int32_t(i) == currentIndex);
    }
}

void CompGUIEventMenu::PutStrip(float x) {
    PlaceAt(*imageContainer, x);
    RepositionImages();
}

/// Those that have left the window on one side come back on the other.
void CompGUIEventMenu::RepositionImages() const {
    if (Count() < 2) return;
    const float total = stepWidth * float(Count());
    for (const Ref<GameObject>& banner : imageRects) {
        const float x = banner->LocalPosition().x, seen = x + StripX();
        if (std::abs(seen) > total / 2) PlaceAt(*banner, x - total * std::round(seen / total));
    }
}

// Moving

void CompGUIEventMenu::StartAutoSlide() {
    if (Count() < 2 || isDragging || isHovering) return;
    _slide.Stop();
    _slide = StartRoutine(AutoSlideRoutine());
}

Routine CompGUIEventMenu::AutoSlideRoutine() {
    while (true) {
        co_await Seconds(slideInterval);
        MoveToSlide(currentSlideCount + 1);
    }
}

void CompGUIEventMenu::MoveToSlide(int32_t slide) {
    currentSlideCount = slide;
    currentIndex = PositiveModulo(slide, Count());
    UpdateDots();
    _snap.Stop();
    _snap = StartRoutine(SnapAnimationRoutine(-stepWidth * float(slide)));
}

Routine CompGUIEventMenu::SnapAnimationRoutine(float targetX) {
    const float start = StripX();
    for (float elapsed = 0; elapsed < snapDuration; elapsed += Time::UnscaledDelta()) {
        const float way = elapsed / snapDuration;
        PutStrip(start + (targetX - start) * way * way * (3 - 2 * way));
        co_await NextFrame();
    }
    PutStrip(targetX);
}

// The finger

float CompGUIEventMenu::PlaceOf(const Pointer& pointer) const {
    return maskRect->ToLocal({pointer.place.x, pointer.place.y, 0}).x;
}

void CompGUIEventMenu::OnPointerEnter(const Pointer&) {
    isHovering = true;
    _slide.Stop();
}

void CompGUIEventMenu::OnPointerExit(const Pointer&) {
    isHovering = false;
    StartAutoSlide();
}

void CompGUIEventMenu::OnDragBegin(const Pointer& pointer) {
    hasDragged = isDragging = true;
    _slide.Stop();
    _snap.Stop();
    dragStartPointer = PlaceOf(pointer);
    dragStartStrip = StripX();
}

void CompGUIEventMenu::OnDrag(const Pointer& pointer) {
    if (Count() >= 2) PutStrip(dragStartStrip + PlaceOf(pointer) - dragStartPointer);
}

void CompGUIEventMenu::OnDragEnd(const Pointer&) {
    isDragging = false;
    if (Count() < 2) return;
    const float pulled = (StripX() - dragStartStrip) / stepWidth;
    const bool isSwipe = std::abs(pulled) >= swipeThresholdPercent;
    MoveToSlide(isSwipe ? currentSlideCount + (pulled < 0 ? 1 : -1) : int32_t(std::nearbyint(-StripX() / stepWidth)));
    StartRoutine([this]() -> Routine {
        co_await Seconds(snapDuration + kRestAfterSnap);
        StartAutoSlide();
    });
}

void CompGUIEventMenu::OnPointerClick(const Pointer&) {
    const auto menu = CompBattleUIMenu::OfMainMode();
    if (hasDragged || tableList.empty() || !menu || !menu->IsButtonClickEnable(eButtonLock::None)) return;
    menu->SetClickButton();
    ShowPopup<PopEventList>();
}
