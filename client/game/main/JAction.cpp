/*
 * Runs an action on the player's data, records it with its result for crash reports, and keeps a
 * copy of each success until the frame ends. Components that read the list in their late phase
 * thus see what the frame's earlier actions did.
 */
#include "client/game/main/JAction.h"

#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/Util/Device/FirebaseUtil.h"
#include "client/data/player/actions/SubPlayerData_Action.h"
#include "engine/values/Format.h"

COMPONENT(JAction);

bool JAction::Run(ActionItem& action) { return Run(action, JTimer::Instance()->Get_UTCNow()); }

bool JAction::Run(ActionItem& action, DateTime utc) {
    const ActionResultType result = ChangePlayerData().Get<SubPlayerData_Action>().Run(action, utc);
    FirebaseUtil::AddCrashlyticsCustomKey(
        "LastActionItem", Format("ActionTypeName : {0}, Result : {1}", {action.ActionTypeName(), result}));

    if (result == ActionResultType::Error) JKernel::Instance()->ResetAll();
    if (result != ActionResultType::Success) return false;
    // Copied after the run, so that the copy holds what the run has written into the action.
    Instance()->_actionItemList.push_back(action.Class().Copy(action));
    return true;
}

void JAction::OnStart() { StartRoutine(CR_ClearEachFrame()); }

Routine JAction::CR_ClearEachFrame() {
    while (true) {
        co_await EndOfFrame();
        _actionItemList.clear();
    }
}
