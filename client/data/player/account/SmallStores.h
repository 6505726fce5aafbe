#pragma once

#include "client/data/player/PlayerData.h"

/// What the server switches on and off while the game runs.
class SubPlayerData_GameOption : public SubPlayerData {
public:
    bool ShowCardPackLink = false;  // in the popup of the QR code, and only in Korea
    FIELDS(SubPlayerData_GameOption, ShowCardPackLink);
};

struct DataAlchemyForecastAsset {
    std::string assetId;
    int64_t count = 0;
    FIELDS(DataAlchemyForecastAsset, assetId, count);
};

class SubPlayerData_Alchemy : public SubPlayerData {
public:
    void SpecialAlchemyReset();

    int64_t normalTransformCount = 0, specialTransformCount = 0;
    std::string specialAlchemyId, specialAlchemySubAssetId;
    std::vector<DataAlchemyForecastAsset> forecastAssetInfoList;
    FIELDS(SubPlayerData_Alchemy, normalTransformCount, specialTransformCount, specialAlchemyId,
           specialAlchemySubAssetId, forecastAssetInfoList);
};

class SubPlayerData_Stage : public SubPlayerData {
public:
    int32_t campaign = 0;
    FIELDS(SubPlayerData_Stage, campaign);
};
