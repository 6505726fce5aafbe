#pragma once

#include "client/DOduradira/Services/ResourceManager.h"
#include "engine/Component.h"

class CompElementGroup;
struct SubTableItem_Character;
struct SubTableItem_Formation;

/// How the places of a formation lie, and who would stand there.
class CompGUIFormation : public Component {
public:
    void Set(const SubTableItem_Formation& row);
    void Refresh();
    int32_t SlotCount() const { return guiFormationData.SlotCount(); }
    /// (0, 0, 0) beyond its places.
    Vector3 Get_Position(int32_t index) const;
    /// Null for an empty place.
    const SubTableItem_Character* Get_SubTableItem(int32_t index) const;
    /// Takes the places as somebody has moved them.
    void Save();

private:
    void ShowCharacter(GameObject& element, int32_t index) const;

    GUIFormationData guiFormationData{.positionArray = {}};
    Ref<CompElementGroup> slotGroup, charGroup;
    bool usePlayerData = false;  // the player's dragons, else the tables'
    std::vector<std::string> charIdArray;

    FIELDS(CompGUIFormation, guiFormationData, slotGroup, charGroup, usePlayerData, charIdArray);
};

/// Leafs through the formations of one size.
class CompGUIFormationSelector : public Component {
public:
    /// Empty when none is offered.
    std::string CurrentFormationId() const;
    static std::vector<std::string> FormationIds();
    void SetCurrentIndex(std::string_view formationId);
    void SetFormationIdArray(int32_t slotCount);
    void Refresh();
    void Prev() { Show(currentIndex - 1); }
    void Next() { Show(currentIndex + 1); }

private:
    void Show(int32_t index);

    Ref<CompElementGroup> compIndexGroup;
    Ref<GameObject> selectedIndexGo;
    Ref<CompGUIFormation> compGUIFormation;
    std::vector<std::string> formationIdArray;
    int32_t currentIndex = 0;

    FIELDS(CompGUIFormationSelector, compIndexGroup, selectedIndexGo, compGUIFormation, formationIdArray, currentIndex);
    ACTIONS(CompGUIFormationSelector, Prev, Next);
};
