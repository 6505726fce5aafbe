#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/ui/framework/CompGUIPop.h"

class CompElementGroup;
class CompGUITabGroup;
class Label;
struct SubTableItem_DragonEgg;

/// A tab of the chances. It makes its lines when it is first shown.
class GachaRateBasicItem : public Component {
public:
    void Show();

protected:
    /// The legendary dragons, the epic ones and the rare ones, each with a title.
    struct Grades {
        std::vector<Ref<Label>> gradeTitle;
        std::vector<Ref<CompElementGroup>> elementGroupList;
        FIELDS(Grades, gradeTitle, elementGroupList);
    };

private:
    virtual void Set() = 0;

    bool isInit = false;
    FIELDS(GachaRateBasicItem);
};

class GachaRateMergeItem : public GachaRateBasicItem {
    void Set() override;

    Grades grades;
    FIELDS(GachaRateMergeItem, grades);
};

class GachaRateSummonItem : public GachaRateBasicItem {
    void Set() override;

    Grades grades;
    FIELDS(GachaRateSummonItem, grades);
};

/// What may hatch from one egg.
class GachaRateEggInfo : public Component {
public:
    void Set(const SubTableItem_DragonEgg* egg);

private:
    Ref<Label> eggName;
    std::vector<Ref<Label>> gradeTitle;  // as in Grades
    std::vector<Ref<CompElementGroup>> elementGroupList;

    FIELDS(GachaRateEggInfo, eggName, gradeTitle, elementGroupList);
};

class GachaRateDragonEggItem : public GachaRateBasicItem {
    void Set() override;

    Ref<CompElementGroup> elementGroupList;
    FIELDS(GachaRateDragonEggItem, elementGroupList);
};

/// How likely merges, eggs and summons bring each dragon.
class CompGUIPop_GachaRate : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::DragonRate;

    enum class eTab { Merge, Egg, Summon };

    void Open() override;

private:
    void OnTabSelected(int32_t index);

    Ref<CompGUITabGroup> tabGroup;
    std::vector<Ref<GachaRateBasicItem>> tabItems;  // by eTab

    FIELDS(CompGUIPop_GachaRate, tabGroup, tabItems);
    ACTIONS(CompGUIPop_GachaRate, OnTabSelected);
};
