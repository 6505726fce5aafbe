// What an ability does, and the elements. A skill and a hold effect are taken for the ability that they carry.

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/Util/Game/LocalizedFormatter.h"
#include "client/data/player/dragons/DataHoldEffect.h"
#include "client/data/player/dragons/DataSkill.h"
#include "client/data/tables/dragons/SubTable_Attribute.h"
#include "client/ui/framework/lists/CompElementGroup.h"
#include "client/ui/framework/states/GUIState.h"
#include "client/ui/views/AbilityView.h"
#include "client/ui/views/CompGUIView.h"

namespace {

// Writes the name of an ability, either as it is or, with useFormat, as the argument of
// localizedFormatter.
class CompGUIViewAbilityName : public AbilityView, public IDataEventSkill_LevelUp {
    void Draw(const DataAbility& ability) override {
        abilityNameText->text = useFormat ? localizedFormatter.LocalizedFormat(ability.StrName()) : ability.StrName();
    }
    // Takes the skill that the event names as a new binding, without comparing it with the one
    // shown before.
    void OnSkillLevelUp(const DataSkill* skill) override { Set(skill); }

    Ref<Label> abilityNameText;
    bool useFormat = false;
    LocalizedFormatter localizedFormatter;
    FIELDS(CompGUIViewAbilityName, abilityNameText, useFormat, localizedFormatter);
};
COMPONENT(CompGUIViewAbilityName);

/// Words of its template, whatever it is bound to.
class CompGUIViewAbilityDesc : public CompGUIView, public ISet<const DataAbility*>, public ISet<const DataSkill*> {
    // Both overloads ignore their argument and only cause a redraw, so null is as good as a bound
    // ability or skill.
    void Set(const DataAbility*) override { Refresh(); }
    void Set(const DataSkill*) override { Refresh(); }
    void Refresh() override { abilityDescText->text = abilityDesc; }

    Ref<Label> abilityDescText;
    std::string abilityDesc;
    FIELDS(CompGUIViewAbilityDesc, abilityDescText, abilityDesc);
};
COMPONENT(CompGUIViewAbilityDesc);

// Elements

/// Keeps the id of an element, and draws from its row.
class AttributeView : public CompGUIView, public ISet<const SubTableItem_Attribute*> {
public:
    // Null is ignored, so the element set before stays and remains drawn. Only the id is kept, not
    // the pointer, so each Refresh looks the row up anew and doesn't depend on the row that was
    // passed in.
    void Set(const SubTableItem_Attribute* row) override {
        if (!row) return;
        _attributeId = row->attributeId;
        Refresh();
    }
    void Refresh() override {
        // Before the first Set the id is empty, and the table isn't asked. When no row is found,
        // whatever was drawn last stays.
        const auto* row = _attributeId.empty() ? nullptr : Tables().Get<SubTable_Attribute>().Get_Item(_attributeId);
        if (row) Draw(*row);
    }

private:
    // Called by Refresh with a row that was found, so the views below need no null check of their
    // own.
    virtual void Draw(const SubTableItem_Attribute& row) = 0;

    std::string _attributeId;
};

class CompGUIViewAttributeState : public AttributeView {
    // An entry may name an element and leave out its state, which has the same effect as having no
    // entry.
    struct OptionalState {
        std::string attributeId;
        std::optional<GUIState> state;
        FIELDS(OptionalState, attributeId, state);
    };

    void Draw(const SubTableItem_Attribute& row) override {
        // The search ends at the first entry with this id. If that one has no state, fallbackState
        // applies, even if a later entry for the same element has one.
        const auto first = std::ranges::find(optionalStateArray, row.attributeId, &OptionalState::attributeId);
        (first != optionalStateArray.end() && first->state ? *first->state : fallbackState).Apply();
    }

    GUIState fallbackState;
    std::vector<OptionalState> optionalStateArray;  // the first of an element counts
    FIELDS(CompGUIViewAttributeState, fallbackState, optionalStateArray);
};
COMPONENT(CompGUIViewAttributeState);

class CompGUIViewAttributeBg : public AttributeView {
    void Draw(const SubTableItem_Attribute& row) override {
        // A row without a sprite name leaves the picture that is already there. The image itself
        // must be set in the template, unlike the icon and the name below, which are skipped when
        // they are missing.
        if (!row.bgSpriteName.empty()) bgImage->picture = ResourceManager::Get_Sprite(row.bgSpriteName);
    }

    Ref<Image> bgImage;
    FIELDS(CompGUIViewAttributeBg, bgImage);
};
COMPONENT(CompGUIViewAttributeBg);

class CompGUIViewAttributeIcon : public AttributeView {
    void Draw(const SubTableItem_Attribute& row) override {
        if (iconImage && !row.iconSpriteName.empty())
            iconImage->picture = ResourceManager::Get_Sprite(row.iconSpriteName);
    }

    Ref<Image> iconImage;
    FIELDS(CompGUIViewAttributeIcon, iconImage);
};
COMPONENT(CompGUIViewAttributeIcon);

class CompGUIViewAttributeName : public AttributeView {
    void Draw(const SubTableItem_Attribute& row) override {
        if (nameText) nameText->text = row.AttributeName1();
    }

    Ref<Label> nameText;
    FIELDS(CompGUIViewAttributeName, nameText);
};
COMPONENT(CompGUIViewAttributeName);

/// All elements.
class CompGUIViewAttributeGroup : public CompGUIView {
    void Refresh() override {
        const std::span rows = Tables().Get<SubTable_Attribute>().Rows();
        // Asks for one element per row, so that element i shows row i.
        const auto elements = elementGroup->Get_Element_List(int32_t(rows.size()), false, true);
        // The loop is bounded by the elements, so there must not be more of them than rows. The
        // pointer goes straight into the table's rows, which an AttributeView can take because it
        // copies the id out during Set.
        for (size_t i = 0; i < elements.size(); ++i) HandTo<const SubTableItem_Attribute*>(*elements[i], &rows[i]);
    }

    Ref<CompElementGroup> elementGroup;
    FIELDS(CompGUIViewAttributeGroup, elementGroup);
};
COMPONENT(CompGUIViewAttributeGroup);

}  // namespace
