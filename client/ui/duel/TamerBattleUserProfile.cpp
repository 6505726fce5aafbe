/*
 * Fills a keeper's profile card, for the player or for his opponent. The two public sources are
 * first brought into one Card, so that the drawing code does not need to know whether the values
 * came from the local player data or from the server's join message.
 */
#include "client/ui/duel/TamerBattleUserProfile.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/ui/framework/Show.h"
#include "client/ui/views/CompGUIUserProfileItem.h"
#include "engine/Widgets.h"
#include "engine/values/Format.h"

COMPONENT(TamerBattleUserProfile);

void TamerBattleUserProfile::Set(const ResTamerBattleInfo& own) {
    const PlayerData& player = MyPlayerData();
    const Profile& profile = player.profile;
    // Without a gameInfo from the server, a default record stands in for it.
    const TamerBattleInfo record = own.gameInfo.value_or(TamerBattleInfo());
    Set({profile.currFrameId, profile.currProfileId, profile.profileUrl, profile.country, profile.nick,
         player.Get<SubPlayerData_GameInfo>().TotalStarGauge(), record.winCount, record.loseCount});
}

void TamerBattleUserProfile::Set(const Network::Socket::ResTamerBattleJoin& opponent) {
    Set({opponent.curFrameId, opponent.curProfileId, opponent.profileUrl, opponent.country, opponent.nick,
         opponent.starRoad, opponent.winCount, opponent.loseCount});
}

void TamerBattleUserProfile::Set(const Card& card) {
    using Badge = CompGUIUserProfileItem;
    // Reset before the new portrait is chosen. It is handed on only for a photo loaded by URL, so
    // it stays empty for a named portrait.
    _showing = {};
    frameImg->picture = Badge::GetFrame(card.frame, Object());
    const bool hasPhoto = card.portrait == Badge::FACEBOOK_PROFILE;
    Show(facebook, hasPhoto);
    if (hasPhoto)
        Badge::SetProfileImageFromUrl(profileImg, card.photo, Object(), _showing);
    else
        profileImg->ShowNamed(Badge::GetProfile(card.portrait, Object()));
    countryImg->picture = Badge::GetCountry(card.country);
    txtNick->text = card.nick;
    txtStarRoad->text = FormatValue(card.stars);
    txtWinCount->text = FormatValue(card.wins);
    txtLoseCount->text = FormatValue(card.losses);
}

// Switches the win and loss counts alone; the name, the stars and the pictures stay as they are.
void TamerBattleUserProfile::ActiveRecord(bool isOn) {
    Show(txtWinCount, isOn);
    Show(txtLoseCount, isOn);
}
