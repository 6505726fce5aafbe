#pragma once

#include "client/ui/collection/CompGUICollectionCharItem.h"
#include "client/ui/dragon/CompGUIEvolutionSet.h"
#include "client/ui/framework/CompGUIWindow.h"
#include "client/ui/windows/CollectionFilterTypes.h"

class CompElementGroup;
class CompGUIPopCollectionFilter;
class CompGUIScrollPooling;
class JShow3DPrefab;

/// What all dragons of the collection give together.
class ComGUIPopCollectionAllEffect : public Component {
public:
    void Refresh();

private:
    Ref<Label> evolutionStatText;
    Ref<CompElementGroup> totalList;

    FIELDS(ComGUIPopCollectionAllEffect, evolutionStatText, totalList);
};

/// The album: all great dragons, and all looks that dragons have. Who is chosen stands beside the book.
class CompGUIWindow_Collection : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::Collection;

    enum class TabGroupType { CharacterCollection, SkinCollection };
    enum class CharacterCollectionSortingAlignType { NameAsec, NameDesc, StarAsex, StarDesc, Length };

    void Enter(bool isBack) override;
    void Exit() override;
    void BackWindow() override;
    void OnHudTabSelected(int32_t index) override;
    void Refresh();

    void OnAwake() override;
    void OnEnable() override;

private:
    void OpenTab();

    // What it shows
    void ShowDragons();
    void ShowLooks();
    void ShowDragon(std::string_view lineId);
    void ShowLook(const SubTableItem_CharacterSkin& look);
    void ShowModel(std::string_view path, bool isOwned);
    void OnClickDragon(Ref<CompGUIEvolutionSet> card) { ShowDragon(card->evolSetId); }
    void OnClickLook(Ref<CompGUICollectionCharItem> card) { ShowLook(*card->skin); }
    void OnClickDetail();

    // Order and filter
    void OnAlign(int32_t type);
    void OnCharacterFilter(CharacterCollectionFilterType type);
    void OnSkinFilter(SkinCollectionFilterType type);
    std::vector<std::string> CharacterCollectionToFilter(CharacterCollectionFilterType type) const;
    static void CharacterCollectionToAlign(std::vector<std::string>& lines, CharacterCollectionSortingAlignType type);

    // Its panels
    void OnFilterButtonClicked();
    void OnAllEffectButtonClicked();
    /// Whichever panel is open. False when none is.
    bool OnClosePopButtonClicked();

    Ref<CompGUIScrollPooling> evolutionElementGroup, skinElementGroup;
    Ref<JShow3DPrefab> model;  // of who is chosen, as all up to the button
    Ref<Label> titleText, descriptionText;
    Ref<Image> land;
    Ref<CompGUIStateGroup> landState;  // by element
    Ref<Button> detailButton;
    Ref<Label> countText;  // how many he owns
    Ref<ComGUIPopCollectionAllEffect> collectionAllEffectPop;
    Ref<CompGUIPopCollectionFilter> compGUIPopCollectionFilter;

    TabGroupType tabGroupType = TabGroupType::CharacterCollection;
    CharacterCollectionFilterType characterCollectionfilterType = {};
    SkinCollectionFilterType skinCollectionfilterType = {};
    CharacterCollectionSortingAlignType characterCollectionAlignDropType =
        CharacterCollectionSortingAlignType::StarAsex;
    std::string _lineId;  // of who is chosen

    FIELDS(CompGUIWindow_Collection, evolutionElementGroup, skinElementGroup, model, titleText, descriptionText, land,
           landState, detailButton, countText, collectionAllEffectPop, compGUIPopCollectionFilter);
    ACTIONS(CompGUIWindow_Collection, OnClickDragon, OnClickLook, OnClickDetail, OnFilterButtonClicked,
            OnAllEffectButtonClicked, OnClosePopButtonClicked);
};
