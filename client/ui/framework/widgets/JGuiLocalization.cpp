/*
 * Looks up the text for an id in the string table, sets it into a format if asked, and writes it
 * to its object's label; the button's caption is tried only where there is no label.
 */
#include "client/ui/framework/widgets/JGuiLocalization.h"

#include "client/DOduradira/JTableManager.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"

COMPONENT(JGuiLocalization);

std::string JGuiLocalization::Get_String() const {
    const std::string text = JTableManager::Get_String(strId);
    return useFormat ? Format(format, {text}) : text;
}

void JGuiLocalization::Apply() {
    if (const Ref<Label> label = GetComponent<Label>()) {
        label->text = Get_String();
    } else if (const Ref<Button> button = GetComponent<Button>()) {
        button->caption = Get_String();
    }
}
