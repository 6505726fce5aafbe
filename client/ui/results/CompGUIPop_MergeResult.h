#pragma once

#include "client/net/records/DragonInfo.h"
#include "client/ui/framework/CompGUIPop.h"
#include "engine/values/OrderedMap.h"

class Button;
class CompGUIMergeResultItem;
class Label;
class Stack;

/// Shows new great dragons card by card, and stops at each that the player has never had.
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

    void Init(const Cards& cards);
    Routine CR_Play(Cards cards);
    Routine CR_Finish();
    /// Shows the rest at once.
    void Skip();

    Cards item21, item60;
    Ref<Stack> item21Root;
    Ref<GameObject> item60Root;
    Ref<GameObject> closeRoot;  // with what closes it
    Ref<Button> skipBtn;
    float speed = 1;
    Ref<GameObject> awakenStoneObj;
    Ref<Label> awakenStoneText;

    std::vector<DragonGachaResult> resultDragons;
    OrderedMap<std::string, int32_t> awakenHistory;
    Callback<> _onFinished, _onClose;
    RoutineHandle _reveal;

    FIELDS(CompGUIPop_MergeResult, item21, item60, item21Root, item60Root, closeRoot, skipBtn, speed, awakenStoneObj,
           awakenStoneText);
    ACTIONS(CompGUIPop_MergeResult, Skip);
};
