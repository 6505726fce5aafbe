#pragma once

#include "client/reserve/framework/CircularScrollingList.h"

class Image;
class Label;

/// The wheel of the campaign's worlds. A tap brings a world to the front, and one on that in front chooses it.
class JUI_DragWheelButton : public Component, public IListBank {
public:
    static constexpr std::array<std::string_view, 5> WORLD_IDs{"Campaign_Neutral", "Campaign_Fire", "Campaign_Water",
                                                               "Campaign_Tree", "Campaign_Chaos"};
    struct ItemInfo {
        std::string id;
        bool isLock = false;
        std::string termsText, bestStageText;
        FIELDS(ItemInfo, id, isLock, termsText, bestStageText);
    };

    std::vector<ItemInfo> itemInfo_List;  // who changes it while the wheel is shown refreshes the list
    Ref<CircularScrollingList> circularScrollingList;
    Event<int32_t, std::string> OnButtonClicked;  // the chosen world's index and id

    int32_t SelectedIndex() const { return _selectedIndex; }
    int32_t GetContentCount() const override { return int32_t(itemInfo_List.size()); }
    std::any GetListContent(int32_t index) const override { return &itemInfo_List.at(size_t(index)); }

    void OnAwake() override;
    void OnEnable() override { Select(0); }

private:
    /// What is seen while one world is in front.
    struct EffectList {
        std::vector<Ref<GameObject>> activeObj;
        std::vector<Ref<GameObject>> particleParent_List;  // the effects at and below these play
        FIELDS(EffectList, activeObj, particleParent_List);
    };

    void OnClickButton();
    void OnBoxClick(Ref<ListBox> box);
    void OnFocusingBoxChanged(Ref<ListBox> box);
    void Select(int32_t index);
    void ShowEffect() const;

    std::vector<EffectList> effect_list;  // by the world's index
    int32_t _selectedIndex = 0;

    FIELDS(JUI_DragWheelButton, circularScrollingList, itemInfo_List, effect_list, OnButtonClicked);
    ACTIONS(JUI_DragWheelButton, OnClickButton);
};

/// One world on the wheel.
class JUI_WorldSelecorMapItem : public ListBox {
public:
    static std::string GetImgName(std::string_view id, bool isLow);

    const std::string& GetID() const { return _itemID; }
    void SetFocus(int32_t changedID);

private:
    struct TextPanel {
        Ref<GameObject> mainPanel, lockImg;
        Ref<Label> termText, maxStage;
        FIELDS(TextPanel, mainPanel, lockImg, termText, maxStage);
    };

    void OnInitialized() override;
    void UpdateDisplayContent(const std::any& content) override;
    void MarkForGuideArrow(std::string_view label);

    Ref<Image> highImg, lowImg;         // in front, and anywhere else
    std::vector<TextPanel> textPanels;  // by the world's index
    std::string _itemID;

    FIELDS(JUI_WorldSelecorMapItem, highImg, lowImg, textPanels);
};
