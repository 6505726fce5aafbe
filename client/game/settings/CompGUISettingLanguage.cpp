/*
 * Lists the languages of a table as toggles and changes the game's language, which needs a
 * restart. OnAwake makes one entry for each row and marks the current language. A tap on another
 * entry starts CR_Change, which asks first and then either stores the language and restarts, or
 * puts the old mark back. The entry marked last is remembered, so that one language stays marked
 * and a cancel can return to it.
 */
#include "client/game/settings/CompGUISettingLanguage.h"

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/Text.h"
#include "client/battle/control/CompBattleController.h"
#include "client/data/tables/Table.h"
#include "client/data/tables/system/SubTable_Language.h"
#include "client/game/kit/JIdentity.h"
#include "client/game/settings/UserSettings.h"
#include "client/platform/publisher/sdk/Configuration.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/Waits.h"
#include "client/ui/framework/widgets/CompGUIToggleItem.h"

COMPONENT(CompGUISettingLanguage);

void CompGUISettingLanguage::OnAwake() {
    for (const SubTableItem_Language& row : Tables().Get<SubTable_Language>()) {
        const Ref<GameObject> entry = Instantiate(templateItem, templateItem->Parent());
        // The id has to be the name of an eLanguage: the current language is looked up by that
        // name, and CR_Change turns it back into the enum.
        entry->GetComponent<JIdentity>()->id = row.languageId;
        const Ref<CompGUIToggleItem> item = entry->GetComponent<CompGUIToggleItem>();
        item->toggleName = row.strName;
        item->onValueChanged.Add(this, &CompGUISettingLanguage::OnValueChanged);
        toggleItem_Dic[row.languageId] = item;
        entry->SetActive(true);
    }
    // The template is only the pattern for the copies, and is hidden once they are made.
    Hide(templateItem);

    const eLanguage current = UserSettings::languageType.Value();
    const Ref<CompGUIToggleItem>* found = toggleItem_Dic.Find(NameOf(current));
    // A current language without a row falls back to English. If that is missing as well, no entry
    // is marked.
    if (!found) found = toggleItem_Dic.Find(NameOf(eLanguage::English));
    prevSelectedToggleItem = found ? *found : nullptr;
    for (const auto& [id, item] : toggleItem_Dic) item->SetIsOn(item == prevSelectedToggleItem);
}

void CompGUISettingLanguage::OnValueChanged(Ref<CompGUIToggleItem> item) {
    if (!item) return;
    // A tap on the current language would switch it off, so it is put on again.
    if (item == prevSelectedToggleItem) return item->SetIsOn(true);
    // While the question is open, a tap on another entry is undone by flipping it back, and no
    // second question starts.
    if (isChangeLanguageProcessing) return item->SetIsOn(!item->IsOn());
    if (item->IsOn()) StartRoutine(CR_Change(item));
}

Routine CompGUISettingLanguage::CR_Change(Ref<CompGUIToggleItem> item) {
    isChangeLanguageProcessing = true;
    // The mark moves to the new entry before the player has answered; a cancel below moves it
    // back.
    if (prevSelectedToggleItem) prevSelectedToggleItem->SetIsOn(false);
    if (co_await Confirm({.title = Text(StringId::Str_UI_Etc_RestartPopupTitle),
                          .message = Text(StringId::Str_UI_Etc_RestartPopupMsg),
                          .confirmButtonText = Text(StringId::Str_Word_Confirm),
                          .subButtonText = Text(StringId::Str_Word_Cancel)})) {
        const eLanguage language =
            FromName<eLanguage>(item->GetComponent<JIdentity>()->id).value_or(static_cast<eLanguage>(0));
        // Stored before the restart, so that the new start already reads it.
        UserSettings::languageType.SetValue(language);
        if (!DOduradiraConfig::isEditor()) Configuration::updateGameLanguage(NameOf(language));
        RestartGame();
    } else {
        item->SetIsOn(false);
        if (prevSelectedToggleItem) prevSelectedToggleItem->SetIsOn(true);
    }
    isChangeLanguageProcessing = false;
}

/// On the title there is no battle to stop first.
void CompGUISettingLanguage::RestartGame() {
    const auto restart = [] { JKernel::Instance()->ResetAll(); };
    // In a battle the restart is handed to PauseGame as a callback instead of being called here
    // directly.
    if (const auto battle = CompBattleController::Instance())
        battle->PauseGame(true, restart);
    else
        restart();
}
