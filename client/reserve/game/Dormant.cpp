// Parts of the page that do nothing by themselves.

#include "engine/Component.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Toggle.h"

// Registers components that have no methods of their own: twelve come from this macro and have no
// fields, and three are written out because they hold widgets. The macro gives one name to the
// class, FIELDS and COMPONENT, so these cannot drift apart. It ends without a semicolon, which
// each use supplies.
#define DORMANT(name)               \
    class name : public Component { \
        FIELDS(name);               \
    };                              \
    COMPONENT(name)

DORMANT(CompGUISettingAutoSelectServer);
DORMANT(CompGUISettingBackground);
DORMANT(CompGUISettingBlockDragUncommon);
DORMANT(CompGUISettingCommonDragonAttack);
DORMANT(CompGUISettingEffectVolume);
DORMANT(CompGUISettingFrameRate);
DORMANT(CompGUISettingGoogleLogIn);
DORMANT(CompGUISettingGuildMiniChat);
DORMANT(CompGUISettingMusicVolume);
DORMANT(CompGUISettingServantModel);
DORMANT(CompGUISettingShadow);
DORMANT(CompGUISettingVoiceVolume);

#undef DORMANT

// Written out because the macro has no room for fields. Nothing here reads them or listens to the
// button.
class CompGUISettingGameCenterLogIn : public Component {
    Ref<GameObject> gameCenterLogIn;
    Ref<Button> gameCenterLogInButton;
    FIELDS(CompGUISettingGameCenterLogIn, gameCenterLogIn, gameCenterLogInButton);
};
COMPONENT(CompGUISettingGameCenterLogIn);

class CompGUISettingClearNoti : public Component {
    Ref<Button> clearButton;
    FIELDS(CompGUISettingClearNoti, clearButton);
};
COMPONENT(CompGUISettingClearNoti);

// Holds a list of toggles where the two above hold single widgets; no code here reacts to them.
class CompGUISettingCommonCharSpawnZOffset : public Component {
    std::vector<Ref<Toggle>> toggleList;
    FIELDS(CompGUISettingCommonCharSpawnZOffset, toggleList);
};
COMPONENT(CompGUISettingCommonCharSpawnZOffset);
