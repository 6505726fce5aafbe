#pragma once

#include "client/data/player/goods/ItemInfo.h"
#include "client/net/eStatus.h"
#include "client/net/records/AssetInfo.h"
#include "client/net/records/DeckInfo.h"
#include "client/net/records/DragonInfo.h"
#include "client/net/records/EventPassInfo.h"
#include "client/net/records/Profile.h"
#include "client/net/records/SpecialProduct.h"
#include "client/net/records/User.h"
#include "engine/values/OrderedMap.h"

class PlayerData;
enum class PacketEnum;

// What all requests and answers are made of. Times are Unix milliseconds, unless a field says otherwise.

/// A request that needs other limits declares these again.
struct IRequest {
    static constexpr int32_t kNoTimeOut = INT32_MAX;
    static constexpr int32_t kTimeOut = 60;  // seconds
    static constexpr int32_t kRetryCnt = 3;  // attempts, the first included
};

struct ReqCommon : IRequest {
    int64_t uid = 0;  // filled in by the sender
    FIELDS(ReqCommon, uid);
};

/// A request that may follow merges, and so reports them first.
struct ReqCommonDragon : ReqCommon {
    std::vector<CombineInfo> dragonCombines;  // filled in by the sender
    FIELDS(ReqCommonDragon, dragonCombines);
};

struct ResBasic {
    static constexpr bool kIsAppliedWhenRefused = false;  // whether its executor runs for a status other than 0
    int32_t status = 0;
    std::string message;  // the first argument of the error's text
    int64_t serverTime = 0;

    eStatus GetResult() const { return static_cast<eStatus>(status); }
    const std::string& GetError() const { return message; }

    FIELDS(ResBasic, status, message, serverTime);
};

/// An answer that may carry changes of the player's data. Lists name only what has changed; an optional part replaces
/// the stored one when it is there, even when it is empty.
struct ResUpdateBasic : ResBasic {
    std::optional<User> user;
    std::vector<DragonInfo> dragonList;
    std::vector<AssetMoneyInfo> assetList;
    std::vector<AssetEnergyInfo> assetEnergyList;
    std::vector<Profile> attackerProfileList;  // read at login only
    std::vector<DragonEggInfo> dragonEggList;  // a count of 0 removes the egg
    std::vector<TamerInfo> tamerList;
    std::vector<ItemInfo> treasureList;
    std::vector<DeckInfo> deckList;
    std::optional<SpecialProducts> jumpingPackage, timeLimitPackage;
    SpecialProducts summonFestivalPackage;  // read at login only
    SpecialProducts normalPackage;          // read at login only
    int64_t jumpingPackageKey = 0;
    std::optional<Profile> profile;
    std::optional<OrderedMap<std::string, bool>> redDotInfo;
    std::optional<MultiEventPassRedDotInfoDtoEx> multiEventPassRedDotInfo;
    int32_t ranking = 0;
    int32_t symbolRank = -1;   // -1: no change
    int32_t symbolScore = -1;  // -1: no change
    int64_t score = 0;
    FIELDS(ResUpdateBasic, user, dragonList, assetList, assetEnergyList, attackerProfileList, dragonEggList, tamerList,
           treasureList, deckList, jumpingPackage, timeLimitPackage, summonFestivalPackage, normalPackage,
           jumpingPackageKey, profile, redDotInfo, multiEventPassRedDotInfo, ranking, symbolRank, symbolScore, score);
};

/// Applies that part, before the command's own executor and whatever the status. There is no player before the login.
void RequestExecutor_Basic(PlayerData* player, PacketEnum packet, const ResUpdateBasic& answer);
