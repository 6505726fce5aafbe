#pragma once

#include "client/ui/framework/CompGUIWindow.h"
#include "client/ui/windows/CollectionFilterTypes.h"

class CompElementGroup;
class CompGUIPopCollectionFilter;
class CompGUIScrollPooling;
class Label;

/// What all dragons of a collection give together.
class ComGUIPopCollectionAllEffect : public Component {
public:
    void Refresh();

private:
    Ref<Label> evolutionStatText;

    FIELDS(ComGUIPopCollectionAllEffect, evolutionStatText);
};

/// The player's dragons and outfits as a collection. No button leads here yet.
class CompGUIWindow_Collection : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::Collection;

    enum class TabGroupType { CharacterCollection, SkinCollection };
    enum class CharacterCollectionSortingAlignType { NameAsec, NameDesc, StarAsex, StarDesc, Length };
    enum class SkinCollectionSortingAlignType { NameAsec, NameDesc, Length };

    void Enter(bool isBack) override;
    void Exit() override;
    void BackWindow() override;
    void OnHudTabSelected(int32_t index) override;
    void Refresh();

    void OnAwake() override;
    void OnEnable() override;

private:
    void OpenTab();
    void OnFilterButtonClicked();
    void OnAllEffectButtonClicked();
    /// Whichever panel is open. False when none is.
    bool OnClosePopButtonClicked();
    void OnAlign(int32_t type);
    void OnCharacterFilter(CharacterCollectionFilterType type);
    void OnSkinFilter(SkinCollectionFilterType type);
    std::vector<std::string> CharacterCollectionToFilter(CharacterCollectionFilterType type) const;
    static void CharacterCollectionToAlign(std::vector<std::string>& lines, CharacterCollectionSortingAlignType type);

    TabGroupType tabGroupType = TabGroupType::CharacterCollection;
    Ref<CompGUIScrollPooling> evolutionElementGroup;
    Ref<GameObject> skinElementGroup;
    Ref<GameObject> evolutionCollectionPop, skinCollectionPop;
    Ref<ComGUIPopCollectionAllEffect> collectionAllEffectPop;
    Ref<CompGUIPopCollectionFilter> compGUIPopCollectionFilter;
    CharacterCollectionFilterType characterCollectionfilterType = {};
    SkinCollectionFilterType skinCollectionfilterType = {};
    CharacterCollectionSortingAlignType characterCollectionAlignDropType =
        CharacterCollectionSortingAlignType::StarAsex;
    SkinCollectionSortingAlignType skinCollectionAlignDropType = SkinCollectionSortingAlignType::NameAsec;

    FIELDS(CompGUIWindow_Collection, evolutionElementGroup, skinElementGroup, evolutionCollectionPop, skinCollectionPop,
           collectionAllEffectPop, compGUIPopCollectionFilter);
    ACTIONS(CompGUIWindow_Collection, OnFilterButtonClicked, OnAllEffectButtonClicked, OnClosePopButtonClicked);
};
