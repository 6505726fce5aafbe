#pragma once

#include "client/reserve/screens/MergeChances.h"
#include "client/reserve/views/ContentRows.h"

// Charts whose numbers stand in their templates.

/// A chance, which may be shared evenly among the lines below it.
class CompGUIChanceItem : public Component {
public:
    std::string chanceName;
    float chanceValue = 0;  // percent
    int32_t childCount = 0;

    /// With all that lies below it.
    void Refresh();
    std::vector<Ref<CompGUIChanceItem>> GetChilds(int32_t count) { return LinesBelow<CompGUIChanceItem>(count); }
    std::vector<Ref<CompGUIRouletteChanceItem>> GetRouletteChilds(int32_t count) {
        return LinesBelow<CompGUIRouletteChanceItem>(count);
    }

    void OnAwake() override { Refresh(); }

private:
    /// Exactly so many.
    template <class Line> std::vector<Ref<Line>> LinesBelow(int32_t count) {
        childCount = count;
        return childGroup ? childGroup->Get_Element_List<Line>(count, true, true) : std::vector<Ref<Line>>();
    }

    bool controlChild = false;
    Ref<Label> chanceNameText, chanceValueText;
    Ref<CompElementGroup> childGroup;
    std::string chanceFormat = "{0:f1}%";

    FIELDS(CompGUIChanceItem, chanceName, chanceValue, childCount, controlChild, chanceNameText, chanceValueText,
           childGroup, chanceFormat);
};

/// The dragons of a grade. Those without a fixed chance share what that leaves.
class CompGUIDragonChanceChartPerRarity : public Component {
public:
    std::vector<DragonChanceData> dragonChanceDataArray, fixedDragonChanceDataArray;

    void Refresh();

    void OnAwake() override { Refresh(); }

private:
    void Distribute();

    std::string rarityName = "희귀";  // as designers see it until they name it
    float rarityChance = 75;          // percent
    bool distributeToDragonChance = true;
    Ref<Label> rarityNameText, rarityChanceText;
    Ref<CompElementGroup> itemGroup;  // each element has a NameText and a ChanceText
    std::string rarityChanceFormat = "{0:f1}%", dragonChanceFormat = "{0:f2}%";

    FIELDS(CompGUIDragonChanceChartPerRarity, dragonChanceDataArray, fixedDragonChanceDataArray, rarityName,
           rarityChance, distributeToDragonChance, rarityNameText, rarityChanceText, itemGroup, rarityChanceFormat,
           dragonChanceFormat);
};

class CompGUIEventDragonChanceItem : public Component {
public:
    /// What an event changes. The chances are fractions.
    struct Data {
        std::string tag, charName;  // the first is its state
        double oldChance = 0, newChance = 0;
        FIELDS(Data, tag, charName, oldChance, newChance);
    };
    void Set(const Data& data);

private:
    Ref<CompGUIStateGroup> stateGroup;
    Ref<Label> charNameText, oldChanceText, newChanceText;

    FIELDS(CompGUIEventDragonChanceItem, stateGroup, charNameText, oldChanceText, newChanceText);
};

/// How an event changes the chances of dragons.
class CompGUIEventDragonChance : public Component {
public:
    void Refresh();

    void OnStart() override { Refresh(); }

private:
    Ref<CompElementGroup> itemGroup;
    std::vector<CompGUIEventDragonChanceItem::Data> dragonChanceDataList;

    FIELDS(CompGUIEventDragonChance, itemGroup, dragonChanceDataList);
};

/// A chance for each number of stars.
class CompGUIEssenceChance : public Component {
public:
    void Refresh();

    void OnAwake() override;

private:
    std::vector<int32_t> starArray;
    Ref<CompElementGroup> chanceItemGroup;
    bool overrideOnAwake = true;

    FIELDS(CompGUIEssenceChance, starArray, chanceItemGroup, overrideOnAwake);
};
