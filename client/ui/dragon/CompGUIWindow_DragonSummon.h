/*
 * Declares a summon window that binds no widgets and gets its data from outside through SetData,
 * together with a refresh flag.
 */
#pragma once

#include "client/net/commands/SummonCommands.h"
#include "client/ui/framework/CompGUIWindow.h"

/// Summons of dragons.
class CompGUIWindow_DragonSummon : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::DragonSummon;

    void SetData(const ResDragonSummonInfo& summons, bool isRefresh);

    FIELDS(CompGUIWindow_DragonSummon);
};
