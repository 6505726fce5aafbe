/*
 * Holds small components that share little with each other. One is a single instance, made on
 * first request together with its host object. One looks through the frame's succeeded actions and
 * opens a popup when the reward box is full. The last two belong to a menu, where a click on an
 * item's button raises the event stored in that item.
 */
#include "client/game/main/SmallManagers.h"

#include "client/DOduradira/SharedWithServer/Define/ChangeInfo.h"
#include "client/game/kit/JDontDestroyOnload.h"
#include "client/game/main/JAction.h"
#include "client/ui/framework/Screen.h"
#include "engine/objects/PerWorld.h"

COMPONENT(CompSignalRManager);

static PerWorld<Ref<CompSignalRManager>> signalRManager;

Ref<CompSignalRManager> CompSignalRManager::Instance() {
    // Later calls end here; only a call that finds the slot empty builds a host and fills the
    // slot.
    if (*signalRManager) return *signalRManager;
    const Ref<GameObject> host = GameObject::Create("CompSignalRManager");
    host->AddComponent<JDontDestroyOnload>();
    return *signalRManager = host->AddComponent<CompSignalRManager>();
}

/// Tells the player that his reward box is full.
class CompRewardBoxManager : public Component {
public:
    // Must stay in the late phase: JAction empties its list at the end of the frame. Two changes
    // of this type in one frame ask for two popups.
    void OnLateFrame() override {
        for (const auto& action : JAction::Instance()->ActionItemList()) {
            for (const auto& change : action->changeInfoList) {
                if (std::dynamic_pointer_cast<const RewardBoxMaxCountChangeInfo>(change)) TellThatItIsFull();
            }
        }
    }

private:
    static void TellThatItIsFull() {
        JPop::Instance()->PopWindow({.title = Text("Str_UI_HalidomBox_PopFullInventoryTitle"),
                                     .message = Text("Str_UI_HalidomBox_PopFullInventoryDesc"),
                                     .confirmButtonText = Text("Str_Word_Confirm")});
    }
    FIELDS(CompRewardBoxManager);
};
COMPONENT(CompRewardBoxManager);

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
        // The event is read at the click and not copied here, so listeners that it gets later are
        // called too.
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
