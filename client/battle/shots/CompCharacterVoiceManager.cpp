#include "engine/Component.h"

/// Does nothing. Only templates name it.
class CompCharacterVoiceManager : public Component {
    FIELDS(CompCharacterVoiceManager);
};

COMPONENT(CompCharacterVoiceManager);
