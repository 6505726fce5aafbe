#pragma once

#include "client/ui/framework/CompGUIWindow.h"

class DataEvolutionSet;

/// One dragon at full size: the window DragonDetail, and DragonBookDetail too.
class CompGUIWindow_DragonDetailNew : public CompGUIWindow {
public:
    enum class DockType { Info, Enchant, Evolution, Awaken, Treasure };

    struct InitData {
        DockType scrollToDockType = DockType::Info;
        WindowId experienceHistoryWindowId = WindowId::Empty;  // where the player comes from
        bool enterFromChainCombine = false;
        std::vector<Ref<const DataEvolutionSet>> detailDragonList;  // to leaf through
    };

    /// Before it is shown.
    void Init(InitData data, std::string_view characterId);
    void Enter(bool isBack) override;

    FIELDS(CompGUIWindow_DragonDetailNew);
};
