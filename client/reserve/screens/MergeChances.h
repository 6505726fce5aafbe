#pragma once

#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "client/ui/framework/Screen.h"

class CompGUIStateGroup;
struct NetDataServerCharacterCombineStats;
struct ReportInfo;

/// A dragon among those that a chart lists, in percent.
struct DragonChanceData {
    std::string charId;
    float chance = 0;
    FIELDS(DragonChanceData, charId, chance);
};

/// A dragon that merges may bring, and how often they have.
class CompCharacterChanceResultInfo : public Component {
public:
    std::string chartName, charId;
    float combineChancePer = 0;

    void Init();
    void Init(const ReportInfo& report);

private:
    Ref<Label> chartNameText, chancePerText, resultCountText, currentChancePerText;

    FIELDS(CompCharacterChanceResultInfo, chartNameText, chancePerText, resultCountText, currentChancePerText,
           chartName, combineChancePer, charId);
};

/// An older line, whose template says how it reads.
class CompDragonChanceResultInfo : public Component {
public:
    std::string chartName;
    int32_t combineCount = 0;
    float combineChancePer = 0, currentCombineChancePer = 0;

    void Refresh() const;

    void OnAwake() override { Refresh(); }

private:
    Ref<Label> chartNameText, chancePerText, resultCountText, currentChancePerText;
    std::string chanceFormat = "합성확률{0}%", currentChanceFormat = "현재합성확률{0}%";

    FIELDS(CompDragonChanceResultInfo, chartName, combineCount, combineChancePer, currentCombineChancePer,
           chartNameText, chancePerText, resultCountText, currentChancePerText, chanceFormat, currentChanceFormat);
};

/// The dragons of one grade, which fold away.
class CompCharacterChanceRarityTitle : public Component {
public:
    struct DataItem {
        RarityId rarityId = RarityId::None;
        std::string rarityName;
        float rarityChance = 0;  // percent
        std::vector<DragonChanceData> dragonChanceDataList;
        FIELDS(DataItem, rarityId, rarityName, rarityChance, dragonChanceDataList);
    };
    DataItem dataItem;

    void Init();
    void Init(const ReportInfo& report);
    void Refresh();
    void OnCategoryButtonClicked();

    Ref<CompGUIStateGroup> compGUIStateGroup;  // Pressed: open; Normal

private:
    void FillLines(const ReportInfo* report);

    Ref<Label> chancePerText, resultCountText, currentChancePerText, rarityNameText;
    Ref<CompElementGroup> compElementGroup;
    int64_t combineCount = 0;
    float currentCombineChancePer = 0;

    FIELDS(CompCharacterChanceRarityTitle, compGUIStateGroup, chancePerText, resultCountText, currentChancePerText,
           rarityNameText, compElementGroup, dataItem);
    ACTIONS(CompCharacterChanceRarityTitle, OnCategoryButtonClicked);
};

/// What merges of one sort may bring, grade by grade.
class CompCharacterChanceChartTitle : public Component {
public:
    struct DataItemSet {
        Ref<CompCharacterChanceRarityTitle> rarityItem;
        CompCharacterChanceRarityTitle::DataItem dataItem;
        FIELDS(DataItemSet, rarityItem, dataItem);
    };
    std::vector<DataItemSet> dataItemSetArray;
    int64_t combineTotalCount = 0;

    void Init() { Fill(nullptr); }
    void Init(const NetDataServerCharacterCombineStats& stats);
    void Refresh();
    void Clear();
    void OnCategoryButtonClicked();

    Ref<CompGUIStateGroup> compGUIStateGroup;  // Pressed: open; Normal

private:
    /// By the chances that the server rolls.
    void OverrideDataFromTable();
    void Fill(const ReportInfo* report);

    Ref<Label> combineCountText;

    FIELDS(CompCharacterChanceChartTitle, compGUIStateGroup, combineCountText, dataItemSetArray, combineTotalCount);
    ACTIONS(CompCharacterChanceChartTitle, OnCategoryButtonClicked);
};

/// The charts. What the player has folded away stays so until the program ends.
class CompGUICharacterChanceServerResult : public Component {
public:
    void Set();

    void OnDisable() override;

private:
    void SetToggleSetting();

    std::vector<Ref<CompCharacterChanceChartTitle>> compChartItemList;
    bool isToggleOption = false;

    FIELDS(CompGUICharacterChanceServerResult, compChartItemList, isToggleOption);
};
