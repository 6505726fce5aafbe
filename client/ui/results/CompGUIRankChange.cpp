/*
 * Celebrates that the player has passed another one: both profiles and both ranks are filled in, a
 * sound plays and one of two clips is chosen at random. Show starts the routine, and the object
 * goes off by itself when the clip has ended.
 */
#include "client/ui/results/CompGUIRankChange.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Util/RandomUtil.h"
#include "client/data/player/PlayerData.h"
#include "client/ui/views/CompGUIUserProfileItem.h"
#include "engine/Motion.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUIRankChange);

void CompGUIRankChange::Show(const Profile& overtaken, int32_t rankBefore, int32_t rankNow) {
    Object().SetActive(true);
    // An earlier run would otherwise switch the object off in the middle of the new one.
    StopRoutines("CR_Show");
    StartRoutine(CR_Show(overtaken, rankBefore, rankNow));
}

Routine CompGUIRankChange::CR_Show(Profile overtaken, int32_t rankBefore, int32_t rankNow) {
    beforeRankText->text = OrdinalText(rankBefore);
    afterRankText->text = OrdinalText(rankNow);
    JAudio::Instance()->PlaySFX(SoundId::star);
    const Profile& own = MyPlayerData().profile;
    myProfileItem->SetData(own.nick, own);
    beforeRankerProfileItem->SetData(overtaken.nick, overtaken);
    co_await animator->Play(RandomUtil::Rand(0, 1) == 0 ? "RankUp_1" : "RankUp_2");
    Object().SetActive(false);
}
