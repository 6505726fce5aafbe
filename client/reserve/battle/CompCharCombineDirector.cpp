#include "engine/Component.h"
#include "engine/view/Sprite.h"

/// Dresses the scene of a merge for the two dragons that it shows.
class CompCharCombineDirector : public Component {
public:
    struct RendererItem {
        Ref<Sprite> renderer;
        std::string material;  // its picture for them
        FIELDS(RendererItem, renderer, material);
    };
    struct StateItem {
        std::string charId0, charId1;  // in any order
        std::vector<RendererItem> rendererItemList;
        FIELDS(StateItem, charId0, charId1, rendererItemList);
    };

    void OnStart() override {
        for (const StateItem& state : stateItemList) {
            const bool isSame = state.charId0 == charId0 && state.charId1 == charId1;
            const bool isMirrored = state.charId0 == charId1 && state.charId1 == charId0;
            if (!isSame && !isMirrored) continue;
            for (const RendererItem& item : state.rendererItemList) item.renderer->picture = item.material;
        }
    }

private:
    std::string charId0, charId1;
    std::vector<StateItem> stateItemList;
    FIELDS(CompCharCombineDirector, charId0, charId1, stateItemList);
};
COMPONENT(CompCharCombineDirector);

/// Scenes may have one. It does nothing.
class CompBattleDragonDataRefresher : public Component {
    FIELDS(CompBattleDragonDataRefresher);
};
COMPONENT(CompBattleDragonDataRefresher);
