#pragma once

#include "client/net/commands/ChallengeCommands.h"
#include "client/net/push/Packets.h"
#include "engine/Component.h"

class Image;
class Label;
class RawImage;

/// The card of a duellist.
class TamerBattleUserProfile : public Component {
public:
    void Set(const ResTamerBattleInfo& own);
    void Set(const Network::Socket::ResTamerBattleJoin& opponent);
    /// Whether it tells how often he has won and lost.
    void ActiveRecord(bool isOn);

private:
    struct Card {
        int32_t frame = 0, portrait = 0;
        std::string photo, country, nick;
        int32_t stars = 0, wins = 0, losses = 0;
    };
    void Set(const Card& card);

    Ref<Image> frameImg, countryImg;
    Ref<RawImage> profileImg;
    Ref<GameObject> facebook;
    Ref<Label> txtNick, txtStarRoad, txtWinCount, txtLoseCount;
    Lease _showing;

    FIELDS(TamerBattleUserProfile, frameImg, countryImg, profileImg, facebook, txtNick, txtStarRoad, txtWinCount,
           txtLoseCount);
};
