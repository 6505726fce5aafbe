/*
 * Runs one card of a merge's result from egg to dragon. Init must come first: it shows the idle
 * egg and stores the stone count that both ways of opening read. CR_Play opens it with clip and
 * sound by rarity, while Reveal jumps to the opened look. The flags tell the stage: both false in
 * the egg, only _isPlay while it opens, both true once the dragon can be seen.
 */
#include "client/ui/results/CompGUIMergeResultItem.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/ui/dragon/CompGUIEvolutionSet.h"
#include "client/ui/framework/Show.h"
#include "engine/Motion.h"
#include "engine/values/Format.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUIMergeResultItem);

namespace {

constexpr char Ready[] = "Anim_Result_Idle";
constexpr float kSeenAt = 0.7f;  // of its clip

struct Opening {
    std::string_view clip;
    int32_t sound = 0;  // 0: silent
};

Opening OpeningOf(RarityId rarity) {
    switch (rarity) {
        case RarityId::Rare: return {"Anim_Result_Rare", SoundId::result_rare};
        case RarityId::Epic: return {"Anim_Result_Hero", SoundId::result_epic};
        case RarityId::Legendary: return {"Anim_Result_Legendary", SoundId::result_legendary};
        // Other rarities share the clip of Rare but stay silent. Reveal takes its clip from here
        // by asking for None.
        default: return {"Anim_Result_Rare"};
    }
}

}  // namespace

void CompGUIMergeResultItem::Init(const DataEvolutionSet& line, bool isNew, int32_t count, int32_t awakenStoneCount) {
    item->Set(line, "", true);
    Show(isNewObj, isNew);
    _isPlay = _isFinished = false;
    // The stones stay hidden until the dragon is seen, and after that appear only if there are
    // some.
    Hide(awakenStoneObj);
    countText->text = TimesText(count);
    awakenStoneCnt = awakenStoneCount;
    awakenStoneText->text = TimesText(awakenStoneCount);
    animator->Play(Ready, {.blend = 0});
}

Routine CompGUIMergeResultItem::CR_Play(RarityId rarity, float speed) {
    _isPlay = true;
    _isFinished = false;
    const Opening opening = OpeningOf(rarity);
    if (opening.sound) JAudio::Instance()->PlaySFX(opening.sound);
    animator->Play(opening.clip, {.speed = speed});
    // A clip of 2 seconds at speed 2 lasts 1 second, so the wait is 0.7 seconds. The speed must be
    // above 0. The rest of the clip plays on after the routine has ended.
    co_await Seconds(animator->Length(opening.clip) / speed * kSeenAt);
    Show(awakenStoneObj, awakenStoneCnt > 0);
    _isFinished = true;
}

void CompGUIMergeResultItem::Reveal() {
    // Starting at 1 shows the clip's end at once. If CR_Play has already begun, its clip is left
    // to run on.
    if (!_isPlay) animator->Play(OpeningOf(RarityId::None).clip, {.from = 1});
    Show(awakenStoneObj, awakenStoneCnt > 0);
    _isPlay = _isFinished = true;
}
