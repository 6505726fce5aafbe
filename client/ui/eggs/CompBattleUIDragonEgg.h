#pragma once

#include <string>
#include <tuple>

#include "client/battle/control/BattleListener.h"
#include "client/data/player/dragons/SubPlayerData_DragonEgg.h"
#include "client/net/records/PlunderLog.h"
#include "client/ui/framework/hud/Delivery.h"

class Canvas;
class CompElementGroup;
class CompGUIPopEggOpen;
class CompGUIPopEggResult;
class CompGUIPop_StealEggInfo;
class CompGUITabGroup;
class EggScrollViewToggle;
class Label;
enum class RarityId;
struct ResDragonEggOpen;

/// The basket with the player's eggs, beside the slot machine that gives them. Those that other players have stolen are
/// shown until he has seen who it was. The main controller's object has one.
class CompBattleUIDragonEgg : public BattleListener<BattleEventOrder::kFieldHelpers>,
                              public IBattleControllerEvent_OnAwake,
                              public IBattleControllerEvent_OnSetActiveUI,
                              public IBattleControllerEvent_OnStageStop {
public:
    /// In the next frame, however often it is asked for.
    void Reflash();
    /// The egg doesn't lie in the basket before that arrives.
    SharedDelivery KeepOut(std::string id);

    void OnBattleAwake() override;
    void OnSetActiveUI(bool active) override;
    void OnStageStop() override;
    void OnFrame() override;

private:
    Routine CR_Refresh();
    std::vector<DataDragonEgg> SortedEggs() const;

    void OnEggClicked(const DataDragonEgg& egg);
    void OnClickStealEgg(const DataDragonEgg& egg);
    void OnOpenDragonEgg(const DataDragonEgg& egg);
    Routine CR_Open(DataDragonEgg egg);
    Routine CR_Hatch(DataDragonEgg egg, ResDragonEggOpen hatched);
    static Routine CR_ShowOne(ResDragonEggOpen hatched);
    static Routine ShopResultUI(ResDragonEggOpen hatched);
    Routine CR_StealEgg(std::string id);

    Ref<Canvas> basketCanvas;
    Ref<EggScrollViewToggle> basket;
    Ref<CompElementGroup> dragonEggElementGroup;
    Ref<CompGUITabGroup> dragonEggTab;
    Ref<Label> titleText, dragonEggCountText;
    Ref<CompGUIPopEggOpen> eggOpenPopup;
    Ref<CompGUIPopEggResult> draonEggResultPopup;
    Ref<CompGUIPop_StealEggInfo> popupStealEggInfo;
    Ref<GameObject> emptyGroup;

    std::vector<PlunderLog> eggStealLogList;
    std::vector<std::string> _onTheirWay;
    RoutineHandle _refresh;
    DateTime _nextHatched = DateTime::kMax;
    std::tuple<std::string, bool, bool> _first;  // its id, whether it is stolen, and whether it has hatched

    FIELDS(CompBattleUIDragonEgg, basketCanvas, basket, dragonEggElementGroup, dragonEggTab, titleText,
           dragonEggCountText, eggOpenPopup, draonEggResultPopup, popupStealEggInfo, emptyGroup);
};
