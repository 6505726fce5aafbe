/*
 * Holds a single choice of world and draws the campaign part and the ruins from it. Select changes
 * that choice, and ChangeMode acts on it. The widgets come from the template through FIELDS, and
 * their buttons do nothing until OnAwake has run.
 */
#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/ui/framework/CompGUIPop.h"

class CompGUIStateGroup;
class Image;
class Label;

/// Where the player's dragons fight while nobody leads them: in the campaign or in one of the four ancient ruins.
class CompGUIPopModeChange : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::ModeChange;
    // One ruin with its own widgets. They are used without a null test, so the template has to
    // fill in each of them.
    struct AncientRuinInfo {
        std::string worldId;
        Ref<Label> stepText, gpsText;
        Ref<Image> chipIcon;
        Ref<Button> button, rankingButton;
        Ref<GameObject> selectedObj;
        FIELDS(AncientRuinInfo, worldId, stepText, chipIcon, gpsText, button, rankingButton, selectedObj);
    };

    void Open() override;
    void OnAwake() override;

private:
    void Select(std::string worldId);
    void ShowCampaign() const;
    void ShowRuin(const AncientRuinInfo& ruin) const;

    void ChangeMode();
    // By value, because the routine waits and its caller's string may be gone by then.
    Routine CR_EnterRuin(std::string worldId);

    // Open sets it to the running world, so a value from the template lasts only until then.
    std::string selectedWorldId;
    Ref<Label> campaignStageText, campaignStarPointText, campaignGpsText, ancientRuinStarPointText;
    std::vector<Ref<GameObject>> chapterBGList;  // by map
    Ref<CompGUIStateGroup> attributeState;       // by element
    Ref<GameObject> selectedCampaign;
    Ref<Button> campaignBtn, campaignRankingBtn, ancientRankingBtn, buttonModeChange;
    std::vector<AncientRuinInfo> ancientRuins;

    FIELDS(CompGUIPopModeChange, selectedWorldId, campaignStageText, campaignStarPointText, campaignGpsText,
           ancientRuinStarPointText, chapterBGList, attributeState, selectedCampaign, campaignBtn, campaignRankingBtn,
           ancientRankingBtn, buttonModeChange, ancientRuins);
};
