/*
 * Goes through this frame's succeeded actions in the late phase and opens a popup for each change
 * that reports the box at its maximum. It relies on JAction's list, which holds an action only
 * until the end of its frame, so a change is met in one late phase and not again in the next.
 */
#include "client/game/main/CompRewardBoxManager.h"

#include "client/DOduradira/SharedWithServer/Define/ChangeInfo.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_relics.h"
#include "client/game/main/JAction.h"
#include "client/ui/framework/Screen.h"
#include "engine/objects/PerWorld.h"

COMPONENT(CompRewardBoxManager);

static PerWorld<Ref<CompRewardBoxManager>> rewardBoxManager;

Ref<CompRewardBoxManager> CompRewardBoxManager::Instance() { return *rewardBoxManager; }

void CompRewardBoxManager::OnAwake() { *rewardBoxManager = this; }

void CompRewardBoxManager::OnLateFrame() {
    // The next line dereferences the instance, so a frame without a JAction ends here.
    if (JAction::IsNull()) return;
    for (const auto& action : JAction::Instance()->ActionItemList()) {
        for (const auto& change : action->changeInfoList) {
            if (!std::dynamic_pointer_cast<const RewardBoxMaxCountChangeInfo>(change)) continue;
            JPop::Instance()->PopWindow({.title = Text(StringId::Str_UI_HalidomBox_PopFullInventoryTitle),
                                         .message = Text(StringId::Str_UI_HalidomBox_PopFullInventoryDesc),
                                         .confirmButtonText = Text(StringId::Str_Word_Confirm)});
        }
    }
}
