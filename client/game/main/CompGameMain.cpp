#include "client/game/main/CompGameMain.h"

#include "client/DOduradira/Pop/JPop.h"

COMPONENT(CompGameMain);

namespace {

Ref<CompGameMain> instance;

}  // namespace

Ref<CompGameMain> CompGameMain::Instance() { return instance; }

void CompGameMain::OnAwake() { instance = this; }

void CompGameMain::OnStart() { JPop::Instance()->PopLoadingClose(); }
