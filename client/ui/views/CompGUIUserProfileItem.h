#pragma once

#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/net/records/Profile.h"
#include "engine/Component.h"
#include "engine/draw/Picture.h"
#include "engine/layout/LayoutRole.h"

class Button;
class Image;
class Label;
class RawImage;
struct PlayerCardData;

/// A player's badge on a square tile of any size: portrait, frame, flag and name. A tap opens his card.
class CompGUIUserProfileItem : public Component, public HasLayoutRole {
public:
    static constexpr int32_t DEFAULT_PROFILE = 60100, DEFAULT_FRAME = Profile::kFirstFrame;
    static constexpr int32_t FACEBOOK_PROFILE = Profile::kOwnPhoto;  // has no row
    static constexpr char FACEBOOK_DEFAULT_ICON[] = "UI_Common_facebook_1", COUNTRY_DEFAULT_ICON[] = "img_country_ETC";

    std::optional<Profile> profile;  // without one it shows its defaults, and a tap does nothing
    Ref<Label> txtNick;

    /// An empty `nick` stands for that of the profile. A `profileImg` takes the place of the portrait.
    void SetData(std::string_view nick, std::optional<Profile> shown, std::string_view worldId = WorldId::Campaign,
                 bool isBot = false, Picture profileImg = {});
    void Refresh(Picture profileImg = {});
    /// Whom it shows, and with which pictures.
    PlayerCardData Card() const;
    void OnShowPlayerCard();

    /// Of a portrait or a frame; empty without a row.
    static std::string_view GetSpriteName(int32_t id);
    // Each of these three gives the default for what it can't find.
    static std::string GetProfile(int32_t id, Ref<GameObject> checkObj);
    static std::string GetFrame(int32_t id, Ref<GameObject> checkObj);
    static std::string GetCountry(std::string_view country);
    /// Shows the photo, or else the default portrait, when the download ends, unless the target is hidden then. End
    /// `showing` when the target is given to another player.
    static void SetProfileImageFromUrl(Ref<RawImage> target, std::string_view url, Ref<GameObject> checkObj,
                                       const Lease& showing);

    LayoutRole RoleInLayout() const override { return LayoutRole::Tile; }
    void OnAwake() override;

private:
    void ShowDefaults();
    void ShowPortrait(Picture profileImg);

    Ref<RawImage> imgProfile;
    Ref<Image> imgFrame, imgCountry;
    Ref<GameObject> facebook;  // marks a photo
    std::string defaultProfileSprite, defaultFrameSprite, defaultCountrySprite;
    Ref<Button> btnShowPlayerCard;
    bool ignoreTouch = false, isRanking = false;

    std::string _nick, _worldId = WorldId::Campaign;
    bool _isBot = false;
    Lease _showing;

    FIELDS(CompGUIUserProfileItem, txtNick, imgProfile, imgFrame, imgCountry, facebook, defaultProfileSprite,
           defaultFrameSprite, defaultCountrySprite, btnShowPlayerCard, ignoreTouch, isRanking);
};
