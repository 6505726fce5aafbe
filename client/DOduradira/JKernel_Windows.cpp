/*
 * The windows through which the kernel speaks to the player: the notice that the game can't go on,
 * the question before leaving, and the cover during a reset. They are shown by the popup service,
 * which does not exist early in the start.
 */
#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "client/DOduradira/StartUpFailure.h"
#include "client/DOduradira/Text.h"
#include "client/DOduradira/Util/Device/FirebaseUtil.h"

// In debug mode the window shows the raw reason and confirming resets nothing, so the state stays
// as it was. Otherwise the player reads a general text and confirming starts the reset. Before the
// popup service exists, the start-up failure screen takes over.
void JKernel::GameCrash(std::string_view crashReason) {
    FirebaseUtil::AddCrashlyticsLog("JKernel.GameCrash호출! message : " + std::string(crashReason));
    if (JPop::IsNull()) return StartUpFailure::Show(crashReason);
    JPop::Instance()->PopWindow({
        .title = Text(StringId::Str_System_PopupTitleConfirm),
        .message = DebugMode() ? std::string(crashReason) : Text(StringId::Str_System_Server_Error_RestartGame),
        .confirmButtonText = Text(StringId::Str_System_Confirm),
        .onConfirm = DebugMode() ? Callback<>() : Callback<>(this, [this] { ResetAll(); }),
        .lifeTime = 120,
        .canNotCloseWithOtherPopWindow = true,
        .overPopLoading = true,
        .label = "GameCrash",
    });
}

void JKernel::AskToLeave(Callback<> onConfirm) {
    JPop::Instance()->PopWindow({
        .title = Text(StringId::Str_System_ExitGamePopupTitle),
        .message = Text(StringId::Str_System_ExitGamePopupMsg),
        .confirmButtonText = Text(StringId::Str_System_Confirm),
        .onConfirm = std::move(onConfirm),
        .subButtonText = Text(StringId::Str_System_Cancel),
        .overPopLoading = true,
    });
}

// Needs the popup service, so a reset calls it before anything is taken down.
void JKernel::CoverScreen() {
    JPop::Instance()->PopWaiting();
    JPop::Instance()->PopLoadingImmediately();
    JPop::Instance()->PopWindowClose();
    JPop::Instance()->ClosePopupAll();  // while the player and the services that they know are still there
}
