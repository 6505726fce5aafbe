#include "engine/Component.h"

/// Does nothing, for templates that name it.
class CompCharacterVoiceManager : public Component {
    FIELDS(CompCharacterVoiceManager);
};

COMPONENT(CompCharacterVoiceManager);
