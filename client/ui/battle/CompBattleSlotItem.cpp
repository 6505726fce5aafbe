/*
 * Runs one reel: a looping clip with blurred symbols, then a closing clip that leaves the chosen
 * symbol sharp. Go starts the loop and Stop replaces it with a routine that first waits for the
 * round under way, so the strip doesn't break off in the middle. Both routines share one handle,
 * which keeps them from driving the animator together. What is drawn depends on the selected item
 * and on whether the machine is the lucky one, and both are read at the moment of drawing.
 */
#include "client/ui/battle/CompBattleSlotItem.h"

#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/game/motion/QVAnimationUI.h"
#include "client/ui/framework/Show.h"
#include "engine/Motion.h"
#include "engine/widgets/Image.h"

COMPONENT(CompBattleSlotItem);

namespace {

using Symbols = std::array<std::string_view, 6>;  // from eSlotItem::Dragon on

constexpr Symbols SPRITE_NORMAL_LIST{"UI_Common_icon_Slot_Dragon_0",   "UI_Common_icon_Slot_Gold_0",
                                     "UI_Common_icon_Slot_SpinEnergy", "UI_Common_icon_Slot_Raid",
                                     "UI_Common_icon_Slot_Shield",     "UI_Common_icon_Slot_Egg"};
constexpr Symbols SPRITE_BLUR_LIST{"UI_Common_icon_Slot_Dragon_0_Blur",   "UI_Common_icon_Slot_Gold_0_Blur",
                                   "UI_Common_icon_Slot_SpinEnergy_Blur", "UI_Common_icon_Slot_Raid_Blur",
                                   "UI_Common_icon_Slot_Shield_Blur",     "UI_Common_icon_Slot_Egg_Blur"};
// The positions match those of the plain list, so an item keeps its index when the machine
// changes. Pictures may repeat: the first and the fourth are both the gem.
constexpr Symbols SPRITE_NORMAL_LUCKY{"UI_Common_icon_Slot_Gem",    "UI_Common_icon_Slot_SpeedTicket",
                                      "UI_Common_icon_Slot_Rare",   "UI_Common_icon_Slot_Gem",
                                      "UI_Common_icon_Slot_Shield", "UI_Common_icon_Slot_Rare"};
constexpr Symbols SPRITE_BLUR_LIST_LUCKY{"UI_Common_icon_Slot_Gem_Blur",         "UI_Common_icon_Slot_SpeedTicket_Blur",
                                         "UI_Common_icon_Slot_Rare_Blur",        "UI_Common_icon_Slot_Gem_Blur",
                                         "UI_Common_icon_Slot_SpeedTicket_Blur", "UI_Common_icon_Slot_Rare_Blur"};
constexpr char SPRITE_ETC[] = "icon/reel_gift";  // what has no symbol of its own

constexpr char LOOP[] = "idle", HOLD[] = "hold";

}  // namespace

void CompBattleSlotItem::SetImage(eSlotItem item, std::span<const std::string_view> spriteNames) {
    for (size_t k = 0; k < images.size(); ++k) {
        // Items count from 1 and the list from 0, hence the -1. With six names, item 6 gives index
        // 5 to the first image and (6 + 1 - 1) % 6 = 0 to the second, so the strip runs on from
        // the list's start. The list must not be empty.
        const size_t symbol = (size_t(item) + k - 1) % spriteNames.size();
        images[k]->picture = ResourceManager::Get_Sprite(spriteNames[symbol]);
    }
}

void CompBattleSlotItem::SetImage(std::string_view spriteName) {
    if (!images.empty()) images.front()->picture = ResourceManager::Get_Sprite(spriteName);
}

void CompBattleSlotItem::ShowSymbol() {
    SetImage(selectItem, isLuckyChange ? SPRITE_NORMAL_LUCKY : SPRITE_NORMAL_LIST);
    // Comes after the whole strip is set, because it replaces only the first image.
    if (selectItem == eSlotItem::Etc) SetImage(SPRITE_ETC);
}

void CompBattleSlotItem::SetHold() {
    isPlaying = false;
    HideFX();
    animator->Play(HOLD);
    SetImage(selectItem, SPRITE_NORMAL_LIST);
}

void CompBattleSlotItem::Go() {
    spinRoutine.Stop();
    isPlaying = true;
    HideFX();
    spinRoutine = StartRoutine(CR_Spin());
}

/// Each round is a clip of its own, so that one can be the last.
Routine CompBattleSlotItem::CR_Spin() {
    const auto blur = [this](std::string_view) {
        SetImage(selectItem, isLuckyChange ? SPRITE_BLUR_LIST_LUCKY : SPRITE_BLUR_LIST);
    };
    while (true) {
        // Kept in a field so that CR_Stop can still wait for this clip once the loop itself has
        // been stopped.
        _round = animator->Play(LOOP, {.onNotication = {this, blur}, .blendTime = 0});
        // If the clip didn't play through, waiting a frame keeps the loop from turning endlessly
        // within one.
        if (!co_await _round) co_await NextFrame();
    }
}

void CompBattleSlotItem::Stop(eSlotItem item, std::string animation, float, bool isPlayFX) {
    spinRoutine.Stop();
    selectItem = item;
    spinRoutine = StartRoutine(CR_Stop(std::move(animation), isPlayFX));
}

Routine CompBattleSlotItem::CR_Stop(std::string animation, bool isPlayFX) {
    // The caller has already stopped the loop, so no further round follows this one.
    co_await _round;
    if (animation.empty()) {
        ShowSymbol();
        co_await animator->Play(HOLD);
    } else {
        // The clip's notification picks the moment when the sharp symbol appears. It is set again
        // afterwards, so it is right even if the clip sent none.
        co_await animator->Play(animation, {.onNotication = {this, [this](std::string_view) { ShowSymbol(); }}});
        ShowSymbol();
    }
    JAudio::Instance()->StopSFX(SoundId::reel_spin);
    if (isPlaying) {  // the three that only show another symbol would be one loud bang
        JAudio::Instance()->PlaySFX(SoundId::reel_stop);
        JAudio::Instance()->PlaySFX(SoundId::coin);
    }
    if (isPlayFX) PlayFX(kStopFx);
    // Cleared last, so IsPlaying stays true until the closing clip is over.
    isPlaying = false;
}

void CompBattleSlotItem::SetLuckyChange(bool flag) {
    isLuckyChange = flag;
    // Redraws the reel from the other list by stopping it on the first symbol. A reel that wasn't
    // spinning does this without the stop sounds.
    Stop(eSlotItem::Dragon, "", 0, false);
}

void CompBattleSlotItem::PlayFX(int32_t index) {
    if (index < 0 || index >= std::ssize(goFX)) return;
    // Hiding it first lets an effect that is still showing start over.
    Show(goFX[size_t(index)], false);
    Show(goFX[size_t(index)]);
    if (index != kWinFx || images.empty()) return;
    constexpr Vector3 kSwollen{1.1f, 1.1f, 1};
    ScaleTo(images.front()->Object(), kSwollen, 0.15f, {.times = 4, .swings = true});
}

void CompBattleSlotItem::HideFX() const { Hide(goFX); }

/// Whoever waits for it goes on.
void CompBattleSlotItem::OnDisable() {
    // CR_Spin never clears this, so a reel switched off in mid-spin would otherwise go on counting
    // as playing.
    isPlaying = false;
    HideFX();
}
