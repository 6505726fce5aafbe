#pragma once

// All that the source of a view needs.

#include "client/ui/views/DataEvents.h"
#include "client/ui/views/ISet.h"
#include "engine/Component.h"
#include "engine/values/Format.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

/// Shows one fact of one record. It takes the record by ISet, keeps what it needs of it, and hears of changes from the
/// listener on its object. It draws when it is bound, when it is told, and each time it begins to run.
class CompGUIView : public Component {
public:
    /// From what it has kept. Before any Set it draws nothing, or its empty look.
    virtual void Refresh() = 0;

    /// Those that run, in the order in which they began to.
    static std::vector<Ref<CompGUIView>> EnabledView_List();
    /// Also those that begin to run meanwhile.
    static void RefreshAll();

    // Who overrides these calls them, too.
    void OnEnable() override;
    void OnDisable() override;

    FIELDS(CompGUIView);
};
