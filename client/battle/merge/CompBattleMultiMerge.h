#pragma once

#include "client/battle/actors/ActorRef.h"
#include "client/battle/control/BattleListener.h"

class Button;
class Canvas;
class Label;
struct ResDragonMerge;

/// The buttons that merge many common dragons of the last grade at once: those on the field, and those in the
/// inventory. The main controller's object has one.
class CompBattleMultiMerge : public BattleListener<BattleEventOrder::kFieldHelpers>,
                             public IBattleControllerEvent_OnCompActorCounting,
                             public IBattleControllerEvent_OnCompActorDespawn,
                             public IBattleControllerEvent_OnStageBeginPlay,
                             public IBattleControllerEvent_OnStageSuccess,
                             public IBattleControllerEvent_OnStageFail,
                             public IBattleControllerEvent_OnSetActiveUI {
public:
    /// So many on the field can merge. `checkAppear` leaves out those that are still coming.
    static int32_t GetFieldDragonCnt(bool checkAppear);

    void OnCompActorCounting() override { Refresh(true); }
    void OnCompActorDespawn(CompActor& actor) override;
    void OnStageBeginPlay() override { Refresh(false); }
    void OnStageSuccess(int32_t) override { Refresh(true); }
    void OnStageFail(int32_t) override { Refresh(true); }
    void OnSetActiveUI(bool active) override;
    void OnStart() override;

private:
    void Refresh(bool checkAppear);
    void CalcFieldDragon(bool checkAppear);
    void CalcInventoryDragon();

    void RequestFieldMerge();
    void AskForInventoryMerge();
    void RequestIventoryMerge(int32_t count);
    /// Neither a request nor a spin is under way. Says so if it is the spin.
    static bool CanMergeNow();
    Routine CR_Merge(int32_t count, bool isFieldMerge);
    static Routine CR_ShowResults(ResDragonMerge answer, bool isFieldMerge);

    Ref<Canvas> mergeCanvas;
    Ref<GameObject> inventoryMergeRoot, fieldMergeRoot;
    Ref<Button> inventoryMergeButton, fieldMergeButton;
    Ref<Label> inventoryDragonCntText, fielddragonCntText;

    int32_t checkCnt = 0;  // on the field, at the last look

    FIELDS(CompBattleMultiMerge, mergeCanvas, inventoryMergeRoot, inventoryMergeButton, inventoryDragonCntText,
           fieldMergeRoot, fieldMergeButton, fielddragonCntText);
    ACTIONS(CompBattleMultiMerge, RequestFieldMerge, AskForInventoryMerge);
};
