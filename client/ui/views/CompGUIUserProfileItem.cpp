/*
 * Shows a player's nick, portrait, frame and flag, and opens the player's card on a tap. SetData
 * stores what it is given, draws the defaults, and lets Refresh replace them from the profile, so
 * without a profile the defaults remain. The _showing lease ties a portrait download to the
 * current binding and is ended before another portrait is chosen. The static helpers turn ids and
 * country codes into pictures, with defaults for unknown ones.
 */
#include "client/ui/views/CompGUIUserProfileItem.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/data/player/PlayerData.h"
#include "client/data/tables/people/SubTable_Profile.h"
#include "client/ui/framework/Show.h"
#include "client/ui/social/FacebookService.h"
#include "client/ui/social/PlayerCardData.h"
#include "engine/values/Unicode.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUIUserProfileItem);

void CompGUIUserProfileItem::OnAwake() {
    if (!btnShowPlayerCard) return;
    // Drops whatever was wired to the button before, so that a tap leads only to the handler added
    // next.
    btnShowPlayerCard->onClick.Clear();
    btnShowPlayerCard->onClick.Add(this, &CompGUIUserProfileItem::OnShowPlayerCard);
}

void CompGUIUserProfileItem::SetData(std::string_view nick, std::optional<Profile> shown, std::string_view worldId,
                                     bool isBot, Picture profileImg) {
    _nick = nick;
    profile = std::move(shown);
    _worldId = worldId;
    _isBot = isBot;
    ShowDefaults();
    Refresh(profileImg);
}

void CompGUIUserProfileItem::ShowDefaults() {
    // The item may be bound to another player while a photo is still loading. Ending the lease
    // keeps that photo from landing on the new one.
    _showing.End();
    if (txtNick) txtNick->text = _nick;
    if (imgProfile && !defaultProfileSprite.empty()) imgProfile->ShowNamed(defaultProfileSprite);
    if (imgFrame && !defaultFrameSprite.empty()) imgFrame->picture = defaultFrameSprite;
    if (imgCountry) imgCountry->picture = defaultCountrySprite;
    Hide(facebook);
}

void CompGUIUserProfileItem::Refresh(Picture profileImg) {
    if (!profile) return;
    // A nick passed to SetData goes before the profile's own.
    if (txtNick) txtNick->text = _nick.empty() ? profile->nick : _nick;
    Show(facebook, profile->currProfileId == FACEBOOK_PROFILE);
    if (imgProfile) ShowPortrait(profileImg);
    if (imgFrame) imgFrame->picture = GetFrame(profile->currFrameId, Object());
    if (imgCountry) imgCountry->picture = GetCountry(profile->country);
}

void CompGUIUserProfileItem::ShowPortrait(Picture profileImg) {
    _showing.End();
    // A picture already at hand wins over every other source, and nothing is loaded.
    if (profileImg) {
        imgProfile->picture = profileImg;
    } else if (profile->currProfileId != FACEBOOK_PROFILE) {
        imgProfile->ShowNamed(GetProfile(profile->currProfileId, Object()));
    } else if (profile->uid == 0 || profile->uid != MyPlayerData().uid) {
        // Another player's photo comes from the address in the profile. A uid of 0 counts as
        // another player, whatever the player's own uid is.
        SetProfileImageFromUrl(imgProfile, profile->profileUrl, Object(), _showing);
    } else if (!FacebookService::Instance()->SetProfileImg(*imgProfile)) {
        // Reached for the player's own profile when the service reports that it didn't set the
        // photo.
        imgProfile->ShowNamed(GetProfile(DEFAULT_PROFILE, Object()));
    }
}

PlayerCardData CompGUIUserProfileItem::Card() const {
    // The pictures are read back from the widgets, so the card starts with what is on screen now,
    // be it a default or a downloaded photo.
    return {.uid = profile ? profile->uid : 0,
            .isRanking = isRanking,
            .worldid = _worldId,
            .thumbPhoto = imgProfile ? imgProfile->picture : Picture(),
            .thumbSpr = imgProfile ? imgProfile->ShownName() : "",
            .frameSpr = imgFrame ? imgFrame->picture : "",
            .conturySpr = imgCountry ? imgCountry->picture : ""};
}

void CompGUIUserProfileItem::OnShowPlayerCard() {
    if (profile && !ignoreTouch && !_isBot) StartRoutine(CR_OpenPlayerCard(Card()));
}

std::string_view CompGUIUserProfileItem::GetSpriteName(int32_t id) {
    const SubTableItem_Profile* row = Tables().Get<SubTable_Profile>().Get_Item(id);
    // An unknown id gives an empty name, which GetFrame tests for before it falls back to the
    // default.
    return row ? row->icon : "";
}

std::string CompGUIUserProfileItem::GetProfile(int32_t id, Ref<GameObject> checkObj) {
    const std::string portrait = JResources::LoadTexture(GetSpriteName(id), checkObj);
    // The fallback depends on the loaded result, so it covers an unknown id as well as a portrait
    // that doesn't load. GetFrame falls back only when the name is empty.
    return portrait.empty() ? JResources::LoadTexture(GetSpriteName(DEFAULT_PROFILE), checkObj) : portrait;
}

std::string CompGUIUserProfileItem::GetFrame(int32_t id, Ref<GameObject> checkObj) {
    const std::string_view name = GetSpriteName(id);
    return JResources::LoadTexture(name.empty() ? GetSpriteName(DEFAULT_FRAME) : name, checkObj);
}

std::string CompGUIUserProfileItem::GetCountry(std::string_view country) {
    // The code is put in upper case to match the sprite names: "kr" becomes img_country_KR.
    const std::string flag = "img_country_" + ToUpper(country);
    return ResourceManager::Get_Sprite(ResourceManager::Get_HasSprite(flag) ? flag : COUNTRY_DEFAULT_ICON);
}

void CompGUIUserProfileItem::SetProfileImageFromUrl(Ref<RawImage> target, std::string_view url,
                                                    Ref<GameObject> checkObj, const Lease& showing) {
    // With no address the portrait stays as it is, which after SetData is the default.
    if (url.empty() || !target) return;
    const auto show = [target, checkObj](Picture photo) {
        // This runs when the download ends. By then the target may be gone or no longer running.
        if (!target || !target->IsRunning()) return;
        // No photo arrived, so the default portrait is shown in its place.
        if (!photo) return target->ShowNamed(GetProfile(DEFAULT_PROFILE, checkObj));
        target->picture = photo;
    };
    FacebookService::Instance()->DownloadTexture(url, {&showing, show});
}
