/*
 * Three small stores, of which only alchemy has code: a reset that keeps both transform counts.
 */
#include "client/data/player/account/SmallStores.h"

STORE(SubPlayerData_Alchemy);
STORE(SubPlayerData_GameOption);
STORE(SubPlayerData_Stage);

void SubPlayerData_Alchemy::SpecialAlchemyReset() {
    forecastAssetInfoList.clear();
    specialAlchemyId.clear();
    specialAlchemySubAssetId.clear();
}
