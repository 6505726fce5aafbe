#pragma once

#include "client/battle/actors/ActorRef.h"
#include "client/battle/control/BattleListener.h"
#include "engine/values/OrderedMap.h"

class Animator;
class Button;
class Canvas;
class CompElementGroup;
class CompGUIChainCombineButton;
class CompGUIChainCombineResult;

/// Offers to merge many common dragons of one grade at once, as soon as enough of them stand on the field. Those of the
/// last grade become great ones, which a board of closed cards shows. The main controller's object has one.
class CompChainCombineChar : public BattleListener<BattleEventOrder::kFieldHelpers>,
                             public IBattleControllerEvent_OnSetActiveUI {
public:
    /// While it merges, nothing else does.
    static bool IsCombining();

    /// An offer: twice as many dragons become so many new ones.
    struct CombineData {
        std::string charId;
        int32_t needCombineCount = 10;
        std::string stateId;  // the look of its button

        std::vector<ActorRef> compActorList;  // who could take part

        bool IsCombinable() const { return std::ssize(compActorList) >= 2 * needCombineCount; }
        FIELDS(CombineData, charId, needCombineCount, stateId);
    };

    /// Shows the largest offer of each line that the field allows.
    void Refresh();
    void SetButtonState(bool isOpen) { isButtonOpen = isOpen; }

    void OnSetActiveUI(bool active) override;
    void OnAwake() override;
    void OnEnable() override;
    void OnFrame() override;

private:
    struct ButtonBox {
        Ref<GameObject> go;
        Ref<Animator> animator;
        Ref<CompElementGroup> combineButtonGroup;
        FIELDS(ButtonBox, go, animator, combineButtonGroup);
    };
    using Counts = OrderedMap<int64_t, int32_t>;  // dragons by the number of their line

    void OnTipButtonClicked();
    void HideTipAtPress() const;
    void OnSkipButtonClicked();
    void OnCombineButtonClicked(const CombineData& offer);
    Routine CR_Combine(CombineData offer);
    Routine CR_CombineLastGrade(int32_t count);
    void CountDragons();
    void CollectDragons();

    bool forceRefresh = false;
    std::vector<CombineData> combineDataArray;
    Ref<Canvas> chainCanvas;
    ButtonBox buttonBox;
    Ref<CompGUIChainCombineResult> result;
    Ref<Button> tipButton, skipButton;
    Ref<GameObject> tipPanel;
    bool isButtonOpen = true;

    OrderedMap<int64_t, std::vector<CombineData*>> combineDataDic;  // by the number of their line
    Counts battleStateData, updatedBattleStateData;                 // at the last change, and now

    FIELDS(CompChainCombineChar, forceRefresh, combineDataArray, chainCanvas, buttonBox, result, tipButton, skipButton,
           tipPanel, isButtonOpen);
};
