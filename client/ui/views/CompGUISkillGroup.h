#pragma once

#include "client/data/player/dragons/DataSkill.h"
#include "client/ui/framework/lists/CompElementGroup.h"
#include "client/ui/framework/widgets/LookHelpers.h"
#include "client/ui/views/ISet.h"
#include "engine/layout/LayoutRole.h"

class CompGUIStateGroup;
class Image;
class Label;

/// A row of skills. Unlike other rows it also binds the views below an element.
class CompGUISkillGroup : public Component {
public:
    using Elements = CompElementGroup::Elements;

    /// Each skill goes to the views of its element.
    Elements Set(std::span<const DataSkill* const> skills);
    /// Shows exactly as many as it has skills.
    Elements Get_SkillElement_List();
    /// Hands one datum, such as their dragon, to all elements.
    template <class T> void SpreadSet(const std::type_identity_t<T>& datum) {
        for (const Ref<GameObject>& element : Get_SkillElement_List()) HandTo<T>(*element, datum);
    }

private:
    template <class T> static void HandTo(GameObject& element, const std::type_identity_t<T>& datum) {
        for (const Ref<ISet<T>>& view : element.GetComponentsInChildren<ISet<T>>(Search::AlsoInactive))
            view->Set(datum);
    }

    Ref<CompElementGroup> skillElementGroup;
    std::vector<Ref<const DataSkill>> _dataSkill_List;

    FIELDS(CompGUISkillGroup, skillElementGroup);
};

/// The parts of a skill's button.
class CompGUISkillInfoItem : public Component, public HasLayoutRole {
public:
    Ref<const DataSkill> dataSkill;
    Ref<Image> skillIconImage;
    int32_t index = 0;  // among the skills of its line
    int32_t levelCount = 0;
    Ref<JGuiCircleSlider> skillLevelCircleSlider, limitSkillLevelCircleSlider;
    Ref<CompGUIStateGroup> teamApplySkillStateGroup;  // TeamApplySkill, Default

    LayoutRole RoleInLayout() const override { return LayoutRole::Tile; }

    FIELDS(CompGUISkillInfoItem, skillIconImage, index, levelCount, skillLevelCircleSlider, limitSkillLevelCircleSlider,
           teamApplySkillStateGroup);
};
