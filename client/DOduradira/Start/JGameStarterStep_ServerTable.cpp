/*
 * Prepares the downloaded content, then the tables, then the store, each stage needing the one
 * before. The download size decides whether the player is asked; his refusal resets the game.
 * While CR_DownLoadBundle waits for the download, a second routine changes the message beside the
 * gauge. The step ends when the store reports itself initialized.
 */
#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "client/DOduradira/Start/JGameStarter.h"
#include "client/DOduradira/Text.h"
#include "client/DOduradira/Util/Extensions/ListExtension.h"
#include "client/data/tables/Table.h"
#include "client/platform/publisher/JOrlixIAP.h"

/// Downloads what is missing, if the player agrees, makes all tables the root, and lets the store restore what was paid
/// for.
class JGameStarterStep_ServerTable : public JGameStarterStepBase {
    static constexpr float kSecondsOfMessage = 3;

    Routine CR_Do_Step() override {
        const Ref<JResources> resources = JResources::Instance();
        jGameStarter->UpdateDownLoadState(Text(StringId::Str_Title_PatchMsg_1));
        co_await resources->Initialize(false, DOduradiraConfig::Instance().cdnNum);

        // After a failed Initialize nothing is offered for download; the check further down
        // reports the failure.
        if (const int64_t size = resources->GetTotalDownloadSize(); size > 0 && !resources->HasFailed()) {
            // Makes way for the question; CR_DownLoadBundle shows the waiting window again when
            // the download is over.
            JPop::Instance()->PopWaitingClose();
            std::optional<bool> answer;
            // The callback writes into a local of this routine, which stays alive because the
            // routine waits below until there is an answer.
            jGameStarter->Show_LoadingPopup(size, {this, [&answer](bool isConfirmed) { answer = isConfirmed; }});
            co_await Until([&] { return answer.has_value(); });
            if (!*answer) co_return JKernel::Instance()->ResetAll();
            co_await CR_DownLoadBundle();
        }
        // Covers a failure of Initialize and of the download alike, before a table is read.
        if (resources->HasFailed()) co_return ShowConnectFailure("Content is missing");

        const auto table = std::make_shared<Table>();
        co_await JTableManager::LoadTableAync(table);
        // Done after loading has finished, so that nobody reaches a half-filled table through the
        // root.
        JTableManager::SetRootTable(table);

        // A store that can't be reached shows its own window, which leads to a reset.
        JOrlixIAP::Instance()->OnTableInitialized();
        co_await Until(JOrlixIAP::IsInitialized);
        End_Step();
    }

    Routine CR_DownLoadBundle() {
        const RoutineHandle messages = StartRoutine(CR_RotateMessages());
        co_await JResources::Instance()->Download({jGameStarter, &JGameStarter::UpdateLoadingGauge});
        // The messages never end by themselves. Without this they would go on writing over the
        // texts of later steps.
        messages.Stop();
        JPop::Instance()->PopWaiting();
    }

    /// Each of them once, in any order, before one comes again.
    Routine CR_RotateMessages() {
        for (;;) {
            // Filled anew for each round, because SelectRandomDequeue takes out what it picks.
            // Four messages of 3 seconds make a round of 12; the last of one round may also be the
            // first of the next.
            std::vector<std::string_view> messages{StringId::Str_Title_LoadingMsg_1, StringId::Str_Title_LoadingMsg_2,
                                                   StringId::Str_Title_LoadingMsg_3, StringId::Str_Title_LoadingMsg_4};
            while (!messages.empty()) {
                jGameStarter->UpdateDownLoadState(Text(SelectRandomDequeue(messages)));
                co_await Seconds(kSecondsOfMessage);
            }
        }
    }

    FIELDS(JGameStarterStep_ServerTable);
};
COMPONENT(JGameStarterStep_ServerTable);
