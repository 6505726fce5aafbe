#pragma once

#include "client/data/tables/system/eLanguage.h"
#include "engine/Component.h"
#include "engine/values/OrderedMap.h"

class CompGUISetting;
class CompGUIToggleItem;

/// The languages of the game, in each one's own words. Another one counts after a restart, which the player is asked
/// for.
class CompGUISettingLanguage : public Component {
public:
    void Init(Ref<CompGUISetting>) {}

    void OnAwake() override;

private:
    void OnValueChanged(Ref<CompGUIToggleItem> item);
    Routine CR_Change(Ref<CompGUIToggleItem> item);
    static void RestartGame();

    Ref<GameObject> templateItem;
    OrderedMap<std::string, Ref<CompGUIToggleItem>> toggleItem_Dic;  // by language
    Ref<CompGUIToggleItem> prevSelectedToggleItem;
    bool isChangeLanguageProcessing = false;

    FIELDS(CompGUISettingLanguage, templateItem);
};
