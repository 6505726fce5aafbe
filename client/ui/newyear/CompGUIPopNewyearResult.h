/*
 * Declares the popup that tells how a pouch turned out. The caller gives Show a Question and a
 * callback; Show keeps the callback, and OnClickGoOn later calls it with true, so Show has to come
 * first.
 */
#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/data/player/goods/ItemInfo.h"
#include "client/ui/framework/Screen.h"
#include "engine/math/Color.h"

class Animator;
class CompGUI_Item;
class Image;

/// What a pouch held, or what is left of it.
class CompGUIPopNewyearResult : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::PopNewyearResult;
    struct Question {
        std::vector<ItemInfo> rewards;
        // False unless set, so a Question left at its defaults shows the bad outcome.
        bool isSuccess = false;
        Color cloth = {};  // of what is left
    };
    using Answer = bool;  // always true

    void Show(const Question& question, Callback<Answer> onClosed);

private:
    void OnClickGoOn() { _onClosed(true); }

    Ref<GameObject> good_obj, bad_obj;
    Ref<Animator> animator;  // Anim_NewyearResult_Good, Anim_NewyearResult_Bad
    Ref<Image> rags;
    std::vector<Ref<CompGUI_Item>> rewardItemList;
    Callback<Answer> _onClosed;

    FIELDS(CompGUIPopNewyearResult, good_obj, bad_obj, animator, rags, rewardItemList);
    ACTIONS(CompGUIPopNewyearResult, OnClickGoOn);
};
