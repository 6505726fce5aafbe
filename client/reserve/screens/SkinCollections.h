#pragma once

#include "engine/Component.h"

class CompElementGroup;
class CompGUIStateGroup;
class Label;

// The looks of dragons. There are none to change into yet, so all but the first are frames that close.

/// Those of one line.
class CompGUIPopDetailSkinCollection : public Component {
public:
    void Initialize(std::vector<std::string> skinIds) { skinIdList = std::move(skinIds); }
    void RemoveSkinItems();
    void OnCloseWindowButtonClicked();
    void Close() { Object().SetActive(false); }
    static void GetPopMessage(std::string_view stringId);

    void OnEnable() override;
    void OnDisable() override;

private:
    void OnBackButtonClicked() { OnCloseWindowButtonClicked(); }

    Ref<CompElementGroup> container;
    Ref<Label> nameText, tipText, descriptionText;
    Ref<CompGUIStateGroup> haveStateGroup;
    std::vector<std::string> skinIdList;

    FIELDS(CompGUIPopDetailSkinCollection, container, nameText, tipText, descriptionText, haveStateGroup);
    ACTIONS(CompGUIPopDetailSkinCollection, OnCloseWindowButtonClicked);
};

/// What a complete set gives.
class CompGUIPopSkinCollectionDetail : public Component {
public:
    void Init(std::string_view skinCollectionId);
    void OnClosePopButtonClicked() { Object().SetActive(false); }

private:
    Ref<CompElementGroup> charElementGroup;
    Ref<Label> nameText, tipText, descriptionText, statText;

    FIELDS(CompGUIPopSkinCollectionDetail, charElementGroup, nameText, tipText, descriptionText, statText);
    ACTIONS(CompGUIPopSkinCollectionDetail, OnClosePopButtonClicked);
};
