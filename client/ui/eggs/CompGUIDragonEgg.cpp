#include "client/ui/eggs/CompGUIDragonEgg.h"

#include <algorithm>

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/Text.h"
#include "client/data/tables/summons/SubTable_DragonEgg.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/lists/CardBoard.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "engine/Widgets.h"
#include "engine/values/Format.h"

COMPONENT(CompGUIDragonEgg);
COMPONENT(EggScrollViewToggle);

float HatchedShare(const DataDragonEgg& egg) {
    const float whole = egg.data ? egg.data->time : 0;
    if (whole <= 0) return 1;
    return std::clamp(1 - float(egg.GetRemindTime().TotalSeconds()) / whole, 0.0f, 1.0f);
}

void CompGUIDragonEgg::Init(const DataDragonEgg& egg, OnClick onClick) {
    if (!egg.data) return;
    data = egg;
    onClickEvent = std::move(onClick);
    image->ShowNamed(JResources::LoadTexture(egg.data->resource, Object()));
    if (grade) grade->text = ResourceManager::GetText_DragonEggGrade(egg.data->grade);
    if (countText) countText->text = TimesText(egg.count);
    UpdateRemindTime();
}

void CompGUIDragonEgg::UpdateRemindTime() {
    if (!data) return;
    const bool isHatching = !data->IsSteal() && !data->IsComplete();
    stateGroup->Apply(data->IsSteal() ? "Steal" : isHatching ? "Hatching" : "Complete");
    Show(states[0], !isHatching);
    Show(states[1], isHatching);
    if (gauge) gauge->fill = isHatching ? HatchedShare(*data) : 1;
    if (isHatching)
        remindTime->text = ClockText(data->GetRemindTime());
    else
        stateText->text = Text(data->IsSteal() ? StringId::Str_UI_EggBox_StolenEgg : StringId::Str_Egg_HatchFree);
}

void EggScrollViewToggle::SetEggs(int32_t count) {
    isExpanded &= count > 0;
    Show(toggle, count > 0);
    ShowEggs();
}

void EggScrollViewToggle::ToggleScrollView() {
    isExpanded = !isExpanded;
    ShowEggs();
}

void EggScrollViewToggle::Fold() {
    if (isExpanded) ToggleScrollView();
}

void EggScrollViewToggle::ShowEggs() const {
    constexpr Vector2 kEgg{76, 88}, kLargeEgg{112, 128};
    const int32_t columns = isExpanded ? 2 : 3;
    SetCards(*board, columns, isExpanded ? kLargeEgg : kEgg);
    Layout layout = viewport->GetLayout();
    layout.size.y = isExpanded ? expandedHeight : collapsedHeight;
    viewport->SetLayout(layout);
    Show(expandedLook, isExpanded);
    Show(collapsedLook, !isExpanded);
}
