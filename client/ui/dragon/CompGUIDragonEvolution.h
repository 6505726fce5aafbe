/*
 * Page that shows what the next star of a dragon brings and how many copies it takes, and asks the
 * server for it.
 */
#pragma once

#include "client/ui/dragon/CompGUIDragonDetailBasic.h"

class Button;
class CompGUIAssetGroup;

/// The next star of a dragon, for copies of it.
class CompGUIDragonEvolution : public CompGUIDragonDetailBasic {
public:
    DragonDock DockType() const override { return DragonDock::Evolution; }
    void Set() override;

private:
    struct OpenInfo {
        Ref<GameObject> root;
        Ref<Label> text;
        FIELDS(OpenInfo, root, text);
    };
    struct EvolutionInfo {
        Ref<Image> icon;
        Ref<Label> needCntText, haveCntText;
        FIELDS(EvolutionInfo, icon, needCntText, haveCntText);
    };

    void ShowGains();
    void ShowCopies();
    // Waits for the server's answer, so the dragon on display may change before it ends.
    Routine OnClickEvolution();

    Ref<Image> beforeStarImg, afterStarImg;
    // Set writes entries 0 and 1 unchecked, so there must be at least two.
    std::vector<StatInfo> statInfos;  // attack, health
    // Slots for the gains of the next stage; gains beyond their number are not shown.
    std::vector<OpenInfo> openInfos;
    Ref<CompGUIAssetGroup> costAssetGroup;  // a star costs nothing but copies
    Ref<Button> enchantBtn;
    EvolutionInfo evolutionInfo;

    FIELDS(CompGUIDragonEvolution, beforeStarImg, afterStarImg, statInfos, openInfos, costAssetGroup, enchantBtn,
           evolutionInfo);
    ACTIONS(CompGUIDragonEvolution, OnClickEvolution);
};
