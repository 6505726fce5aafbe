#pragma once

#include "client/data/player/goods/ItemInfo.h"
#include "client/ui/framework/Screen.h"

class Animator;
class CompGUI_Item;

/// What a pouch held, or what is left of it.
class CompGUIPopNewyearResult : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::PopNewyearResult;
    struct Question {
        std::vector<ItemInfo> rewards;
        bool isSuccess = false;
    };
    using Answer = bool;  // always true

    void Show(const Question& question, Callback<Answer> onClosed);

private:
    void OnClickGoOn() { _onClosed(true); }

    Ref<GameObject> good_obj, bad_obj;
    Ref<Animator> animator;  // Anim_NewyearResult_Good, Anim_NewyearResult_Bad
    std::vector<Ref<CompGUI_Item>> rewardItemList;
    Callback<Answer> _onClosed;

    FIELDS(CompGUIPopNewyearResult, good_obj, bad_obj, animator, rewardItemList);
    ACTIONS(CompGUIPopNewyearResult, OnClickGoOn);
};
