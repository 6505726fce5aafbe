#pragma once

#include "engine/Component.h"

class Animator;
class Canvas;
class Image;
class Label;
class ScrollView;

/// A row of a JPopSelectionList. Its animator has the flag "IsSelect".
class JPopSelectionItem : public Component {
public:
    Ref<Label> nameText;
    Ref<Animator> animator;
    Ref<Image> image;
    Callback<> action;

    FIELDS(JPopSelectionItem, nameText, animator, image);
};

/// Lets the player choose one row and confirm it. It works whatever locks the interface, and locks the world.
class JPopSelectionList : public Component {
public:
    struct DataItem {
        std::string name;
        Callback<> action;   // when it is confirmed
        std::string sprite;  // may be empty
    };

    /// With an index outside of the list, no row is selected.
    void Show(std::string title, int32_t defaultIndex, const std::vector<DataItem>& dataItemList);
    void Hide();

    void OnAwake() override;
    void OnDisable() override { Hide(); }

private:
    void OnConfirmButtonClicked();
    void OnSelectionItemClicked(Ref<JPopSelectionItem> item);

    Ref<Canvas> canvas;
    Ref<Label> titleText;
    Ref<GameObject> compItemContainer;
    Ref<JPopSelectionItem> compItemTemplate;
    Ref<ScrollView> compScrollSlider;

    std::vector<Ref<JPopSelectionItem>> _items;
    Ref<JPopSelectionItem> _selectedItem;

    FIELDS(JPopSelectionList, canvas, titleText, compItemContainer, compItemTemplate, compScrollSlider);
    ACTIONS(JPopSelectionList, OnConfirmButtonClicked, OnSelectionItemClicked);
};
