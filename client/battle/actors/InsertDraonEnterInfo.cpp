/*
 * Fills in a request for a dragon whose place, a free one in the lower half, is chosen right here
 * and not when the dragon appears; the delay stays 0.
 */
#include "client/battle/actors/InsertDraonEnterInfo.h"

#include "client/battle/field/CompBattleGoodPartySpawn.h"

InsertDraonEnterInfo InsertDraonEnterInfo::AtRandomPlace(const DataCharacter* dragon, bool isEnterBattle,
                                                         bool isNewChar) {
    return {.dataCharacter = dragon,
            .spawnPosition = CompBattleGoodPartySpawn::GetFreePos(CompBattleGoodPartySpawn::kLowerHalf),
            .isEnterBattle = isEnterBattle,
            .isNewChar = isNewChar,
            .showPopAlwaysForUncommon = true,
            .showPopupIfPossible = true};
}
