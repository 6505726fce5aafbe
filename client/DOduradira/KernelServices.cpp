#include "client/DOduradira/KernelServices.h"

#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/game/main/JAction.h"
#include "client/net/JGameServer.h"
#include "client/platform/publisher/JAnalytics.h"
#include "client/platform/publisher/JLocalNotification.h"
#include "client/platform/publisher/JMarketPlatform.h"
#include "client/platform/publisher/JOrlixIAP.h"

namespace {

template <class... Services> void CreateEach() { (Services::Create(), ...); }

template <class... Services> void ClearEach() {
    ((Services::IsNull() ? Services::DestroyImmediate() : Services::Instance()->Clear()), ...);
}

}  // namespace

void KernelServices::Create() {
    CreateEach<JAction, JTimer, JPool, JResources, JAudio, JLocalNotification, JGameServer, JAnalytics, JMarketPlatform,
               JOrlixIAP>();
}

void KernelServices::Clear() { ClearEach<JTimer, JPool, JAudio, JResources, JAnalytics, JMarketPlatform, JOrlixIAP>(); }
