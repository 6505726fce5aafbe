/*
 * Fills the popup for either outcome: isSuccess picks the object shown and the animation, while
 * the rewards are filled in both cases. The callback is kept for the button.
 */
#include "client/ui/newyear/CompGUIPopNewyearResult.h"

#include "client/ui/views/CompGUI_Item.h"
#include "engine/Motion.h"
#include "engine/widgets/Image.h"

COMPONENT(CompGUIPopNewyearResult);

void CompGUIPopNewyearResult::Show(const Question& question, Callback<Answer> onClosed) {
    _onClosed = std::move(onClosed);
    ::Show(good_obj, question.isSuccess);
    ::Show(bad_obj, !question.isSuccess);
    if (rags) rags->color = question.cloth;
    Fill(rewardItemList, question.rewards);
    if (animator) animator->Play(question.isSuccess ? "Anim_NewyearResult_Good" : "Anim_NewyearResult_Bad");
}
