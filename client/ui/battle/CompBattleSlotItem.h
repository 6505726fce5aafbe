#pragma once

#include "client/DOduradira/SharedWithServer/Define/RewardTypes.h"
#include "engine/Component.h"
#include "engine/motion/Playing.h"

class Image;
class QVAnimationUI;

/// A reel of the slot machine: a strip of symbols that runs in rounds, until it is told on which one to stop.
class CompBattleSlotItem : public Component {
public:
    enum Fx { kStopFx, kWinFx, kJackpotFx };

    void Go();
    /// After the present round. Without an animation it just stands still there.
    void Stop(eSlotItem item, std::string animation, float duration, bool isPlayFX);
    /// The golden machine has symbols of its own.
    void SetLuckyChange(bool flag);

    /// The symbol and those that follow it in the list, which begins anew at its end.
    void SetImage(eSlotItem item, std::span<const std::string_view> spriteNames);
    void SetImage(std::string_view spriteName);
    void PlayFX(int32_t index);
    void SetHold();
    void Set(eSlotItem item) { selectItem = item; }
    eSlotItem Selected() const { return selectItem; }
    bool IsPlaying() const { return isPlaying; }

    void OnStart() override { SetHold(); }
    void OnDisable() override;

private:
    Routine CR_Spin();
    Routine CR_Stop(std::string animation, bool isPlayFX);
    void ShowSymbol();
    void HideFX() const;

    Ref<QVAnimationUI> animator;
    std::vector<Ref<Image>> images;
    std::vector<Ref<GameObject>> goFX;

    RoutineHandle spinRoutine;
    Playing _round;
    eSlotItem selectItem = eSlotItem::Dragon;
    bool isLuckyChange = false, isPlaying = false;

    FIELDS(CompBattleSlotItem, animator, images, goFX);
};
