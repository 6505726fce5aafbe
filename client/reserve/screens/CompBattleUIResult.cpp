#include "client/reserve/screens/CompBattleUIResult.h"

#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/ui/results/CompGUIStageResult.h"

COMPONENT(CompBattleUIResultFail);
COMPONENT(CompBattleUIResultFail_Boss);
COMPONENT(CompBattleUIResultFail_Campaign);
COMPONENT(CompBattleUIResultSuccess);
COMPONENT(CompBattleUIResultSuccess_Boss);
COMPONENT(CompBattleUIResultSuccess_Campaign);

namespace {

template <class Panel> Ref<Panel> LoadPanel(std::string_view name, GameObject& parent) {
    return JResources::Instance()->Load(name, parent)->GetComponentInChildren<Panel>(Search::AlsoInactive);
}

template <class Panel> void DestroyPanel(const Ref<Panel>& panel) {
    if (panel) Destroy(panel->Object());
}

float StageSeconds() { return float(CompBattleController::Instance()->MultipliedStageClearDuration()) * 0.1f; }

}  // namespace

void CompBattleUIResultFail_Boss::OnBattleAwake() {
    _compGUIStageResultFail =
        LoadPanel<CompGUIStageResultFail>(ResourceManager::GetPrefabPath_GUIStageFailResult(), Object());
}
void CompBattleUIResultFail_Boss::OnDestroy() { DestroyPanel(_compGUIStageResultFail); }

void CompBattleUIResultFail_Boss::Show(std::string_view message, int32_t) {
    _compGUIStageResultFail->Set_Message(message);
    _compGUIStageResultFail->Set_Time(StageSeconds());
    _compGUIStageResultFail->Show();
}
void CompBattleUIResultFail_Boss::Hide() { _compGUIStageResultFail->Hide(); }

void CompBattleUIResultSuccess_Boss::OnBattleAwake() {
    _compGUIStageResultSuccess =
        LoadPanel<CompGUIStageResultSuccess>(ResourceManager::GetPrefabPath_GUIStageClearResult(), Object());
}
void CompBattleUIResultSuccess_Boss::OnDestroy() { DestroyPanel(_compGUIStageResultSuccess); }

void CompBattleUIResultSuccess_Boss::Show(const ActionItem*) {
    _compGUIStageResultSuccess->Set_Time(StageSeconds());
    _compGUIStageResultSuccess->Show();
}
void CompBattleUIResultSuccess_Boss::Hide() { _compGUIStageResultSuccess->Hide(); }
