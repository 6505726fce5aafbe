#pragma once

// The small parts of tabs that lie within windows.

#include "engine/Component.h"

class CompGUIStateGroup;
class Label;

/// A tab of the third level, whose ground and button have the look of its kind.
class CompGUIThirdTab : public Component {
public:
    void Set() const;

private:
    std::string buttonUITypeName;
    Ref<CompGUIStateGroup> buttonUITypeBackStateGroup, buttonUITypeButtonStateGroup;

    FIELDS(CompGUIThirdTab, buttonUITypeName, buttonUITypeBackStateGroup, buttonUITypeButtonStateGroup);
};

class CompGUITab_DragonSearchItem : public Component {
public:
    /// Shows the name of an uncommon dragon's default skin, and nothing new for any other.
    void Set(std::string_view characterId) const;

private:
    Ref<Label> subNameText;

    FIELDS(CompGUITab_DragonSearchItem, subNameText);
};
