/*
 * Gathers the steps that need little or no work of their own. Two bases supply the ending, at once
 * or one frame later, and the steps that merely keep their place in the start-up lists inherit it
 * unchanged. The others start something and end without waiting for its outcome. Every step has to
 * reach End_Step, because the runner waits until its status is no longer Processing.
 */
#include "client/DOduradira/Start/SmallSteps.h"

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/Start/JGameStarter.h"
#include "client/platform/publisher/JLocalNotification.h"
#include "client/platform/publisher/JOrlixIAP.h"

COMPONENT(StepOfNoTime);
COMPONENT(StepOfOneFrame);

// The co_return makes this a coroutine although it has nothing to wait for.
Routine StepOfNoTime::CR_Do_Step() { co_return End_Step(); }

// Protected in its class, unlike that of StepOfNoTime, because JGameStarterStep_SelectServer calls
// it by name.
Routine StepOfOneFrame::CR_Do_Step() {
    co_await NextFrame();
    End_Step();
}

/// The player does not choose the server; this only fetches whether he wants to be notified.
class JGameStarterStep_SelectServer : public StepOfOneFrame {
    Routine CR_Do_Step() override {
        // This override is a plain function that hands on the base's routine: the fetch is started
        // when it is called, and the frame of waiting is not prolonged by it.
        JLocalNotification::Instance()->Get_PushFromOrlix();
        return StepOfOneFrame::CR_Do_Step();
    }
    FIELDS(JGameStarterStep_SelectServer);
};
COMPONENT(JGameStarterStep_SelectServer);

/// Does not wait for the store.
class JGameStarterStep_OrlixIAP_Init : public JGameStarterStepBase {
    Routine CR_Do_Step() override {
        // The editor goes without the store connection. The callback is left empty here, as
        // JGameStarterStep_ServerTable later waits for JOrlixIAP::IsInitialized.
        if (!DOduradiraConfig::isEditor()) JOrlixIAP::Instance()->OrlixMarketConnect(true, {});
        co_return End_Step();
    }
    FIELDS(JGameStarterStep_OrlixIAP_Init);
};
COMPONENT(JGameStarterStep_OrlixIAP_Init);

// Has the title logo shown and ends at once, so whatever the logo does afterwards runs beside the
// next steps.
class JGameStarterStep_TitleLogoShow : public JGameStarterStepBase {
    Routine CR_Do_Step() override {
        jGameStarter->Show_TitleLogo();
        co_return End_Step();
    }
    FIELDS(JGameStarterStep_TitleLogoShow);
};
COMPONENT(JGameStarterStep_TitleLogoShow);

// Those that only hold a place in the lists

// clang-format off
class JGameStarterStep_CheckNetwork : public StepOfOneFrame { FIELDS(JGameStarterStep_CheckNetwork); };
class JGameStarterStep_BannedWordFileUpdate : public StepOfOneFrame { FIELDS(JGameStarterStep_BannedWordFileUpdate); };
class JGameStarterStep_DOduradiraXmlInit : public StepOfOneFrame { FIELDS(JGameStarterStep_DOduradiraXmlInit); };
// The private routine of StepOfNoTime is still inherited as the override; deriving classes just
// can't call it by name.
class JGameStarterStep_InitChat : public StepOfNoTime { FIELDS(JGameStarterStep_InitChat); };
class JGameStarterStep_AfterLogIn : public StepOfNoTime { FIELDS(JGameStarterStep_AfterLogIn); };
class JGameStarterStep_SetUserSettings : public StepOfNoTime { FIELDS(JGameStarterStep_SetUserSettings); };
class JGameStarterStep_TitleMusicStart : public StepOfNoTime { FIELDS(JGameStarterStep_TitleMusicStart); };
// clang-format on

COMPONENT(JGameStarterStep_CheckNetwork);
COMPONENT(JGameStarterStep_BannedWordFileUpdate);
COMPONENT(JGameStarterStep_DOduradiraXmlInit);
COMPONENT(JGameStarterStep_InitChat);
COMPONENT(JGameStarterStep_AfterLogIn);
COMPONENT(JGameStarterStep_SetUserSettings);
COMPONENT(JGameStarterStep_TitleMusicStart);
