#include "client/DOduradira/Pop/JPopWarning.h"

#include "engine/widgets/Label.h"

COMPONENT(JPopWarning);

void JPopWarning::Show(std::string text) {
    warningText->text = std::move(text);
    panel->SetActive(true);
}
