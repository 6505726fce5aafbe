#pragma once

#include "engine/Component.h"
#include "engine/draw/Picture.h"

struct Profile;

/// A player's badge: picture, frame, flag and name.
class CompGUIUserProfileItem : public Component {
public:
    void SetData(std::string_view nick, const Profile& profile, std::string_view worldId, bool isBot,
                 Picture profileImg);

    FIELDS(CompGUIUserProfileItem);
};
