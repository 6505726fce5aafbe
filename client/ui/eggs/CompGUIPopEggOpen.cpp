#include "client/ui/eggs/CompGUIPopEggOpen.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/data/tables/summons/SubTable_DragonEgg.h"
#include "client/ui/eggs/CompGUIDragonEgg.h"
#include "client/ui/framework/Show.h"
#include "engine/Widgets.h"
#include "engine/values/Format.h"

COMPONENT(CompGUIPopEggOpen);

void CompGUIPopEggOpen::OnAwake() {
    CompGUIPop::OnAwake();
    for (const Ref<Button>& button : m_buttons) button->onClick.Add(this, &CompGUIPopEggOpen::OnOpenButtonClicked);
}

void CompGUIPopEggOpen::Open(const DataDragonEgg& egg, Callback<const DataDragonEgg&> onOpenEggAction) {
    if (!egg.data) return;
    Object().SetActive(true);
    m_data = egg;
    m_action = std::move(onOpenEggAction);
    m_eggImage->ShowNamed(JResources::LoadTexture(egg.data->resource, Object()));
    m_title->text = egg.data->Name();
    m_grade->text = ResourceManager::GetText_DragonEggGrade(egg.data->grade);
    m_count->text = m_openCount->text = TimesText(egg.count);
    if (m_hatchAssetImg) m_hatchAssetImg->picture = ResourceManager::GetSprite_AssetIcon(egg.data->hatching_Asset);
    Check();
}

void CompGUIPopEggOpen::OnFrame() {
    if (!m_data) return;
    m_time -= Time::Delta();
    if (m_time < 0) Check();
}

void CompGUIPopEggOpen::Check() {
    m_time = 1;
    const bool isHatching = !m_data->IsComplete();
    Show(m_state[0], !isHatching);
    Show(m_state[1], isHatching);
    CheckPrice();
    if (!isHatching) return;
    m_remindTime->text = ClockText(m_data->GetRemindTime());
    m_remindGauge->fill = HatchedShare(*m_data);
}

void CompGUIPopEggOpen::CheckPrice() {
    const auto left = int64_t(m_data->GetRemindTime().TotalMilliseconds());
    m_hatchAssetPrice->text = Format("{0:n0}", {m_data->data->Get_HatchingCost(left, m_data->count)});
}
