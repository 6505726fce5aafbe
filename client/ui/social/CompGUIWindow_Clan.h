#pragma once

#include "client/ui/framework/CompGUIWindow.h"

/// The pages of the clan.
class CompGUIWindow_Clan : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::Clan;
    enum class TabType { Main, Join, Create, Skill, Raid, None = 99 };

    TabType ResolveTab = TabType::None;  // that it opens with, once

    void Enter(bool isBack) override;

    FIELDS(CompGUIWindow_Clan);
};
