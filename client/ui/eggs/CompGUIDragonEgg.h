#pragma once

#include "client/data/player/dragons/SubPlayerData_DragonEgg.h"
#include "engine/Component.h"

class Button;
class CompGUIStateGroup;
class Image;
class Label;
class RawImage;
class Stack;

/// How far it has hatched, from 0 to 1.
float HatchedShare(const DataDragonEgg& egg);

/// One kind of egg in the basket.
class CompGUIDragonEgg : public Component {
public:
    using OnClick = Callback<const DataDragonEgg&>;

    void Init(const DataDragonEgg& egg, OnClick onClick);

    void OnFrame() override { UpdateRemindTime(); }

private:
    void UpdateRemindTime();
    void OnOpenButton() { onClickEvent(*data); }

    Ref<RawImage> image;
    Ref<Label> grade, remindTime, countText, stateText;
    Ref<Button> openButton;
    Ref<Image> gauge;
    std::vector<Ref<GameObject>> states;  // hatched, hatching
    Ref<CompGUIStateGroup> stateGroup;    // Steal, Complete, Hatching
    OnClick onClickEvent;
    std::optional<DataDragonEgg> data;

    FIELDS(CompGUIDragonEgg, image, grade, remindTime, countText, stateText, openButton, gauge, states, stateGroup);
    ACTIONS(CompGUIDragonEgg, OnOpenButton);
};

/// The basket: three small eggs in a row, or open, larger ones on as many rows as they need.
class EggScrollViewToggle : public Component {
public:
    void ToggleScrollView();
    void Fold();
    /// An empty one is closed, and can't be opened.
    void SetEggs(int32_t count);

private:
    void ShowEggs() const;

    Ref<GameObject> viewport;
    Ref<Stack> board;
    Ref<GameObject> toggle;
    Ref<GameObject> expandedLook, collapsedLook;
    bool isExpanded = false;
    float collapsedHeight = 330, expandedHeight = 730;

    FIELDS(EggScrollViewToggle, viewport, board, toggle, expandedLook, collapsedLook, isExpanded, collapsedHeight,
           expandedHeight);
    ACTIONS(EggScrollViewToggle, ToggleScrollView);
};
