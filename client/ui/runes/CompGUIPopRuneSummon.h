#pragma once

#include "client/ui/framework/Parts.h"
#include "client/ui/runes/CompGUIRuneSystemBasic.h"

class CompGUIRuneSummonGauge;
struct ResRuneSummon;

/// The well that runes rise from: one or many at once, for tickets or else for gems. While the festival lasts gems pay
/// less, and some summons of each day are free.
class CompGUIPopRuneSummon : public CompGUIRuneSystemBasic {
public:
    static constexpr int32_t MIN_SUMMON_COUNT = 10;  // of many at once
    static constexpr int64_t AssetRuneSummonTicketId = 10026, kAssetGemId = 10001;

    void Open() override;
    void OnRuneAction(RuneActionType action, ActionPhase phase) override;

    void RefreshAfterSummon();
    void OpenSummonResultPopup(const ResRuneSummon& answer);
    bool IsRuneSummonFestivalActive() const;
    /// For one, at this moment.
    int32_t GemCost() const;

private:
    /// What pays for so many: its price, and what it would be without the festival.
    struct Price {
        std::string_view assetId;
        int32_t cost = 0, normalCost = 0;
    };
    struct PriceTag {
        Ref<Image> imgCost, imgNormalCost;
        Ref<Label> txtCost, txtNormalCost;
        Ref<GameObject> normalCost_obj;
    };

    Price PriceOf(int32_t count) const;
    void ShowPrice(const PriceTag& tag, int32_t count) const;
    int32_t CountToNextLevel() const;
    void ShowFestival(bool isFestival);
    void ShowFestivalTexts() const;
    void ShowFreeSummon() const;
    Routine CR_Summon(int64_t itemId);

    void OnClose();
    void OnSummon();
    void OnSummonMulti();
    void OnFreeSummon();
    void OnInfo();

    Ref<CompGUIRuneSummonGauge> runeSummonGauge;
    Ref<Image> imgCost, imgCostMulti, imgNormalCost, imgNormalCostMulti;
    Ref<Label> txtCost, txtCostMulti, txtNormalCost, txtNormalCostMulti;
    Ref<GameObject> normalCost_obj, normalCostMulti_obj;
    Ref<Label> txtFestivalRatio, txtRemainFestivalTime, txtFreeCount;
    Ref<CompGUIStateGroup> festivalStateGroup;  // Festival, Normal
    Ref<GameObject> normal_obj, free_obj;

    FIELDS(CompGUIPopRuneSummon, runeSummonGauge, imgCost, imgCostMulti, imgNormalCost, imgNormalCostMulti, txtCost,
           txtCostMulti, txtNormalCost, txtNormalCostMulti, normalCost_obj, normalCostMulti_obj, txtFestivalRatio,
           txtRemainFestivalTime, txtFreeCount, festivalStateGroup, normal_obj, free_obj);
    ACTIONS(CompGUIPopRuneSummon, OnClose, OnSummon, OnSummonMulti, OnFreeSummon, OnInfo);
};
