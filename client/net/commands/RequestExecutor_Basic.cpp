/*
 * Applies the part that all ResUpdateBasic answers share: teams first, then stores, offers and
 * account, and finally the notices and the clock. The data steps need a player, but the steps
 * after them run without one. Absent parts mostly leave the old state alone, with the ranking as
 * the exception.
 */
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/Util/JNoti.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/CompCharStatManager.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/dragons/SubPlayerData_DragonEgg.h"
#include "client/data/player/dragons/SubPlayerData_DragonTreasure.h"
#include "client/data/player/dragons/SubPlayerData_GoddessCloth.h"
#include "client/data/player/events/SubPlayerData_EventPass.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/net/PacketEnum.h"
#include "client/net/Records.h"

namespace {

/// One that the player has saved himself is left to that command's own executor, which tells the battle if it differs.
void UpdateTeams(PlayerData& player, PacketEnum packet, const ResUpdateBasic& answer) {
    if (packet == PacketEnum::SaveDeck) return;
    for (const DeckInfo& deck : answer.deckList) {
        player.Get<SubPlayerData_Character>().Apply_Save_Team(deck, false, false);
    }
}

/// Listeners rely on this order.
void UpdateStores(PlayerData& player, const ResUpdateBasic& answer) {
    // Only the dragons are guarded against an empty list here; the asset, egg and treasure lists
    // go to their stores even when empty.
    if (!answer.dragonList.empty()) player.Get<SubPlayerData_Character>().UpdateDragon(answer.dragonList, false);
    player.Get<SubPlayerData_Asset>().UpdateAsset(answer.assetList);
    player.Get<SubPlayerData_Asset>().UpdateAsset(answer.assetEnergyList);
    player.Get<SubPlayerData_DragonEgg>().UpdateEggList(answer.dragonEggList);
    player.Get<SubPlayerData_DragonTreasure>().Apply_TreasureList(answer.treasureList);

    auto& gameInfo = player.Get<SubPlayerData_GameInfo>();
    if (answer.user) gameInfo.Apply_UserInfo(*answer.user);
    if (answer.redDotInfo) gameInfo.Apply_RedDot(*answer.redDotInfo);
    if (answer.multiEventPassRedDotInfo) {
        player.Get<SubPlayerData_EventPass>().Apply_MultiPassRedDotInfo(*answer.multiEventPassRedDotInfo);
    }
    gameInfo.SetRanking(answer.ranking);  // As designed: an answer without one takes it away
    player.Get<SubPlayerData_GoddessCloth>().Apply_TamerList(answer.tamerList, 0);
}

void UpdateOffers(PlayerData& player, PacketEnum packet, const ResUpdateBasic& answer) {
    if (answer.jumpingPackage) {
        // After a DragonMerge the package is stored but the flag is false; after other packets it
        // is true. The flag is thus set anew with each package.
        player.showJumpingPackage = packet != PacketEnum::DragonMerge;
        // Only ever set here, so clearing it is up to whoever uses it.
        if (packet == PacketEnum::DragonEggOpen) player.showJumpingOpenEgg = true;
        player.jumpingPackage = answer.jumpingPackage;
        // Replaced together with the package, so the key never belongs to an older one.
        player.jumpingPackageKey = answer.jumpingPackageKey;
    }
    if (answer.timeLimitPackage) player.timeLimitPackage = answer.timeLimitPackage;
    // Listeners are told once, after both offers are stored, and not at all if neither came.
    if (!answer.jumpingPackage && !answer.timeLimitPackage) return;
    player.Get<SubPlayerData_Shop>().OnOffersChanged.Raise();
}

void UpdateAccount(PlayerData& player, const ResUpdateBasic& answer) {
    // -1 marks a value the answer does not give, so 0 is a real score and is stored.
    if (answer.symbolScore != -1) player.symbolScore = answer.symbolScore;
    if (answer.symbolRank != -1) player.symbolRank = answer.symbolRank;
    if (answer.profile) {
        // Must be read before the profile is replaced, or leaving a clan could not be noticed. A
        // clanId going from 7 to 0 resets the clan's skills; going from 7 to 9 does not.
        const bool wasInClan = player.profile.clanId != 0;
        player.profile = *answer.profile;
        // The push that tells of it may have been lost.
        if (wasInClan && player.profile.clanId == 0) player.Get<SubPlayerData_ClanSkill>().Reset_ClanSkillInfo();
        player.Apply_Nickname(player.profile.nick);
    }
}

}  // namespace

void RequestExecutor_Basic(PlayerData* player, PacketEnum packet, const ResUpdateBasic& answer) {
    // Null is allowed: the data steps are skipped, while the notices and the server's time are
    // still handled.
    if (player) {
        UpdateTeams(*player, packet, answer);
        UpdateStores(*player, answer);
        UpdateOffers(*player, packet, answer);
        UpdateAccount(*player, answer);
    }
    // Runs after the stores have taken the answer, so the stats are worked out from the new
    // levels.
    if (packet == PacketEnum::TamerLevelUp || packet == PacketEnum::DrageonSkillLevelUp) {
        CompCharStatManager::ReflashDragonStat();
    }
    JNoti::Refresh();
    // The time is in milliseconds since the Unix epoch; 0 or less counts as not given and leaves
    // the clock alone.
    if (answer.serverTime > 0) JTimer::Instance()->Set_UTCTime(DateTime::FromUnixMilliseconds(answer.serverTime));
}
