#pragma once

#include "engine/base/Registry.h"
#include "engine/objects/GameObject.h"

/// A value of an enumeration that a template chooses by its name.
struct EnumSelector {
    struct Choice {
        virtual ~Choice() = default;
        virtual const EnumNames& Names() const = 0;
    };
    template <NamedEnum Enum> struct ChoiceOf : Choice {
        const EnumNames& Names() const override { return NamesOf(Enum{}); }
    };
    /// `static const EnumSelector::Offer<LayerType> kLayerType("LayerType");` lets it be chosen.
    template <NamedEnum Enum> using Offer = Registry<Choice>::Add<ChoiceOf<Enum>>;

    int32_t enumValue = 0;
    Ref<GameObject> engineObject;
    std::string enumTypeName;
    int32_t menuIndex = 0;

    /// Null when none of that name is offered.
    const EnumNames* Get_EnumType() const {
        const std::unique_ptr<Choice> choice = Registry<Choice>::Make(enumTypeName);
        return choice ? &choice->Names() : nullptr;
    }

    FIELDS(EnumSelector, enumValue, engineObject, enumTypeName, menuIndex);
};
