/*
 * When it awakes, passes its own object to JKernel's DontDestroyOnLoad.
 */
#include "client/game/kit/JDontDestroyOnload.h"

#include "client/DOduradira/JKernel.h"

COMPONENT(JDontDestroyOnload);

void JDontDestroyOnload::OnAwake() { JKernel::Instance()->DontDestroyOnLoad(Object()); }
