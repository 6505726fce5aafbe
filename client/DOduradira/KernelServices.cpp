/*
 * Makes the client's lasting services in a fixed order, and takes most of them through a reset. It
 * also connects the engine's layout and text hooks to the string table, so that engine code can
 * get captions and translations without knowing the tables.
 */
#include "client/DOduradira/KernelServices.h"

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JCamera.h"
#include "client/DOduradira/Services/JCurve.h"
#include "client/DOduradira/Services/JInGameGUICanvas.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/JStepController.h"
#include "client/DOduradira/Services/JSuddenPopTrigger.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/DOduradira/Services/JTween.h"
#include "client/data/tables/system/SubTable_String.h"
#include "client/game/kit/JFont.h"
#include "client/game/kit/JScreenCapture.h"
#include "client/game/main/JAction.h"
#include "client/net/JGameServer.h"
#include "client/platform/publisher/JAnalytics.h"
#include "client/platform/publisher/JLocalNotification.h"
#include "client/platform/publisher/JMarketPlatform.h"
#include "client/platform/publisher/JOrlixIAP.h"
#include "engine/layout/AutoLayout.h"
#include "engine/values/Strings.h"
#include "engine/widgets/Caption.h"

namespace {

// The comma fold runs from left to right, so the order of the type list is the order of creation.
template <class... Services> void CreateEach() { (Services::Create(), ...); }

template <class... Services> void ClearEach() {
    ((Services::IsNull() ? Services::DestroyImmediate() : Services::Instance()->Clear()), ...);
}

/// For windows that arrange themselves. Empty where the string table has nothing for this name.
std::string CaptionFromTable(std::string_view objectName) {
    // When CaptionFor gives "Daily Reward", the id is "Str_Caption_DailyReward".
    const std::string id = "Str_Caption_" + ReplaceAll(CaptionFor(objectName), " ", "");
    const auto* strings = FindTable<SubTable_String>();
    // The row is looked up first, so a name without one yields an empty caption and not whatever
    // Get_String returns for an unknown id.
    return strings && strings->Get_Item(id) ? JTableManager::Get_String(id) : "";
}

void TranslateId(std::string& text) {
    // Only a text with this prefix is taken for an id; any other is left as it was written.
    if (text.starts_with("Str_")) text = JTableManager::Get_String(text);
}

}  // namespace

void KernelServices::Create() {
    // Both hooks are set before the first service is made, so texts and layouts that arise during
    // creation can already use them.
    AutoLayout::captionSource = CaptionFromTable;
    translateId = TranslateId;
    CreateEach<JAction, JFont, JCurve, JTimer, JStepController, JPool, JTween, JTouchInput, JCamera, JInGameGUICanvas,
               JResources, JPop, JAudio, JLocalNotification, JScreenCapture, JGameServer, JAnalytics, JMarketPlatform,
               JOrlixIAP>();
}

void KernelServices::Clear() {
    // JResources comes after JPop and JAudio here, though Create makes it before them: JPop gives
    // its popups back through JResources.
    ClearEach<JSuddenPopTrigger, JFont, JCurve, JTimer, JStepController, JPool, JTween, JTouchInput, JCamera,
              JInGameGUICanvas, JPop, JAudio, JResources, JAnalytics, JMarketPlatform, JOrlixIAP>();
}
