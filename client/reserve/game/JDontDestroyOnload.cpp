/*
 * Hands its object to the kernel once, on waking.
 */
#include "client/reserve/game/JDontDestroyOnload.h"

#include "client/DOduradira/JKernel.h"

COMPONENT(JDontDestroyOnload);

void JDontDestroyOnload::OnAwake() { JKernel::Instance()->DontDestroyOnLoad(Object()); }
