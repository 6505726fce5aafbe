#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/net/records/DragonInfo.h"
#include "client/ui/framework/CompGUIPop.h"
#include "engine/values/OrderedMap.h"

class Button;
class CompGUIMergeResultItem;
class CompGUIStateGroup;
class Label;
class Stack;

/// Shows new great dragons card by card, and stops at each that the player has never had. Of many the best end up above
/// the rest.
class CompGUIPop_MergeResult : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::MergeResult;

    /// The second counts the awakening stones by line. `onFinished` runs when all are revealed, `onClose` once, however
    /// it closes.
    void Set(std::vector<DragonGachaResult> resultIds, OrderedMap<std::string, int32_t> awakenStoneInfo,
             Callback<> onFinished, Callback<> onClose);

    void OnDisable() override;

private:
    using Cards = std::vector<Ref<CompGUIMergeResultItem>>;

    bool AreMany() const { return resultDragons.size() > 21; }  // for the large cards
    void Init(const Cards& cards);
    Routine CR_Play(Cards cards);
    Routine CR_Finish();
    /// By grade, and equal ones as one.
    void ShowBestFirst();
    /// Shows the rest at once.
    void Skip();

    Cards item21, item60, best;
    Ref<Stack> item21Root, item60Root;
    Ref<CompGUIStateGroup> order;  // Won, BestFirst
    Ref<GameObject> closeRoot;     // with what closes it
    Ref<Button> skipBtn;
    float speed = 1;
    Ref<GameObject> awakenStoneObj;
    Ref<Label> awakenStoneText;

    std::vector<DragonGachaResult> resultDragons;
    OrderedMap<std::string, int32_t> awakenHistory;
    Callback<> _onFinished, _onClose;
    RoutineHandle _reveal;

    FIELDS(CompGUIPop_MergeResult, item21, item60, best, item21Root, item60Root, order, closeRoot, skipBtn, speed,
           awakenStoneObj, awakenStoneText);
    ACTIONS(CompGUIPop_MergeResult, Skip);
};
