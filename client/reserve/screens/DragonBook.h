#pragma once

#include "engine/Component.h"

class CompElementGroup;
class CompGUIAttributeIcon;
class CompGUIPop_CharBookItem;
class Label;

/// All great dragons, element by element. One that is tapped shows its page.
class CompGUIPop_CharBook : public Component {
public:
    void Refresh();

    void OnEnable() override { Refresh(); }

private:
    void OnCharacterBookItemButtonClicked(Ref<CompGUIPop_CharBookItem> item);

    Ref<CompElementGroup> attributeElementGroup;  // of CompGUICharAttributeGroup

    FIELDS(CompGUIPop_CharBook, attributeElementGroup);
    ACTIONS(CompGUIPop_CharBook, OnCharacterBookItemButtonClicked);
};

/// Who has been caught.
class CompGUIPop_CatchConfirm : public Component {
public:
    void Refresh(std::string_view charId);

private:
    Ref<Label> charAttributeText;  // each part may be left out
    Ref<CompGUIAttributeIcon> attributeIcon;
    Ref<Label> charRarityText, charSubNameText;

    FIELDS(CompGUIPop_CatchConfirm, charAttributeText, attributeIcon, charRarityText, charSubNameText);
};
