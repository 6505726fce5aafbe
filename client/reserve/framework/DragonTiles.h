#pragma once

#include "client/ui/views/ISet.h"
#include "engine/Component.h"
#include "engine/layout/LayoutRole.h"

class CompElementGroup;
class DataCharacter;
class Image;
class Label;

/// A plainer card of one of the player's dragons, which draws as soon as it is set.
class CompGUICharacter : public Component, public ISet<const DataCharacter*>, public HasLayoutRole {
public:
    /// With null it stays as it was drawn.
    void Set(const DataCharacter* dragon) override;
    Ref<const DataCharacter> Character() const { return _dragon; }

    LayoutRole RoleInLayout() const override { return LayoutRole::Tile; }

private:
    Ref<Image> bgImage, iconImage, starImage;
    Ref<Label> countText;
    bool isBig = false;
    Ref<const DataCharacter> _dragon;

    FIELDS(CompGUICharacter, bgImage, iconImage, starImage, countText, isBig);
};

/// A row of dragons. Its elements may be any views of a dragon's table row, or of the player's record.
class CompGUICharGroup : public Component {
public:
    bool usePlayerData = false;  // else the rows; null for an id that has none

    void Set(std::vector<std::string> charIds);
    void Set(std::string charId) { Set(std::vector{std::move(charId)}); }
    void Refresh();
    const std::optional<std::vector<std::string>>& CharId_List() const { return _charIdList; }

private:
    Ref<CompElementGroup> charIconGroup;
    std::optional<std::vector<std::string>> _charIdList;

    FIELDS(CompGUICharGroup, charIconGroup, usePlayerData);
};

/// Shows whether the player has a dragon. Say Collect, then Refresh.
class CompGUICharIconState : public Component {
public:
    enum class StateType { Have, Had, Empty, Lock };  // Collect never chooses the last

    std::string charId;
    StateType state = StateType::Have;

    void Collect(std::string id);
    void Refresh() const;

private:
    struct StateItem {
        std::vector<Ref<GameObject>> gameObject_Array;
        FIELDS(StateItem, gameObject_Array);
    };

    std::vector<StateItem> stateItemArray{4};  // by StateType

    FIELDS(CompGUICharIconState, stateItemArray);
};
