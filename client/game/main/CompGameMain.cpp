#include "client/game/main/CompGameMain.h"

COMPONENT(CompGameMain);

namespace {

Ref<CompGameMain> instance;

}  // namespace

Ref<CompGameMain> CompGameMain::Instance() { return instance; }

void CompGameMain::OnAwake() { instance = this; }
