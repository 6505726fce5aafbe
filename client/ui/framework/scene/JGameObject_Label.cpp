/*
 * Keeps a list per world of the enabled labels, which Find_List walks, and builds the message of a
 * guide arrow's target. OnEnable adds a label and OnDisable takes it out, so the raw pointers
 * stand only for labels that run.
 */
#include "client/ui/framework/scene/JGameObject_Label.h"

#include "client/DOduradira/JTableManager.h"
#include "client/data/tables/Table.h"
#include "client/data/tables/system/SubTable_String.h"
#include "engine/objects/PerWorld.h"
#include "engine/widgets/Button.h"

COMPONENT(JGameObject_Label);
COMPONENT(JGameObject_GuideArrowTarget);

namespace {

struct Labelled {
    std::vector<JGameObject_Label*> enabled;
    int64_t uidCounter = 0;
};
PerWorld<Labelled> labelled;

}  // namespace

std::span<JGameObject_Label* const> JGameObject_Label::Enabled() { return labelled->enabled; }

void JGameObject_Label::OnEnable() {
    // A label enabled again gets a new number and goes to the end, so the list stays sorted by
    // uid.
    _uid = labelled->uidCounter++;
    labelled->enabled.push_back(this);
}

void JGameObject_Label::OnDisable() {
    std::erase(labelled->enabled, this);
    _uid = kNoUid;
}

Ref<Button> JGameObject_GuideArrowTarget::GetButton() const { return GetComponent<Button>(); }

void JGameObject_GuideArrowTarget::OnStart() {
    if (showMessage) ApplyString();
}

void JGameObject_GuideArrowTarget::ApplyString() {
    const std::string text = JTableManager::Get_String(strId);
    // The format `Go: {0}` and the text `Shop` give `Go: Shop`.
    _message = useFormat ? Format(format, {text}) : text;
}

bool JGameObject_GuideArrowTarget::IsValidStrId(std::string_view id) const {
    // The manager is tested before the table is asked.
    return !showMessage || (!id.empty() && !JTableManager::IsNull() && Tables().Get<SubTable_String>().ContainsKey(id));
}
