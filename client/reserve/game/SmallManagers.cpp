/*
 * Finds or makes a CompSignalRManager through a per-world slot, and defines two components of a
 * menu. A manager enters the slot in its own OnAwake, while Instance reads the slot and builds a
 * host object when it is empty. A click on a menu item is passed on as that item's action.
 */
#include "client/reserve/game/SmallManagers.h"

#include "client/reserve/game/JDontDestroyOnload.h"
#include "client/ui/framework/Screen.h"
#include "engine/objects/PerWorld.h"

COMPONENT(CompSignalRManager);
static PerWorld<Ref<CompSignalRManager>> signalRManager;

// The channel

void CompSignalRManager::OnAwake() {
    // The first to wake keeps the slot; a later one leaves it alone.
    if (!*signalRManager) *signalRManager = this;
}

Ref<CompSignalRManager> CompSignalRManager::Instance() {
    if (*signalRManager) return *signalRManager;
    const Ref<GameObject> host = GameObject::Create("CompSignalRManager");
    host->AddComponent<JDontDestroyOnload>();
    return host->AddComponent<CompSignalRManager>();
}

// The menu of a test build: a scene gives it its items

class JCheaterCategory : public Component {
    Ref<GameObject> itemParent;
    Ref<Label> nameText;
    FIELDS(JCheaterCategory, itemParent, nameText);
};
COMPONENT(JCheaterCategory);

class JCheaterItem : public Component {
public:
    void OnStart() override {
        button->onClick.Add(this, [this] { action.Raise(); });
    }

private:
    Ref<Label> nameText;
    Ref<Button> button;
    Ref<Image> iconImage;
    Ref<JCheaterCategory> category;
    int32_t priority = 0, keyCode = 0;
    Event<> action;
    std::string label;
    FIELDS(JCheaterItem, nameText, button, iconImage, category, priority, keyCode, action, label);
};
COMPONENT(JCheaterItem);
