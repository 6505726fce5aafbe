#include "engine/objects/Component.h"

namespace {

/// A card with a title, on which one small component shows what it does.
class PlayableStand : public Component {
    FIELDS(PlayableStand);
};
COMPONENT(PlayableStand);

}  // namespace
