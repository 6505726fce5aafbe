/*
 * Reads every template that AllTemplates yields and checks how its components switch between
 * looks. The states are flattened into Look records, which hold pairs of an object and a property
 * name, so that states of different kinds can be compared as plain sets. LooksOf gathers the looks
 * of one component, and CheckLooksBelow holds them against each other and against the other
 * components of the same template. The states are read as data and none of them is applied.
 */
#include "client/ui/framework/states/GUIState.h"

#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "tests/Game.h"
#include "tests/support/AllTemplates.h"

namespace {

using Property = std::pair<const GameObject*, std::string_view>;

/// One of the looks between which a component switches.
struct Look {
    std::string name;
    std::set<Property> sets;
    std::set<const GameObject*> hides;

    // Parts whose flag is off are left out, so a look answers only for the properties it really
    // writes.
    Look(std::string_view itsName, const GUIState& state) : name(itsName) {
        for (const auto& [object, isShown] : state.gameObjectStateItemArray) SetShown(object, isShown);
        for (const auto& item : state.rectTransformGUIStateItemArray) {
            if (item.positionElement.enabled) Set(item.rectTransform, "layout");
            if (item.rotationElement.enabled) Set(item.rectTransform, "rotation");
            if (item.scaleElement.enabled) Set(item.rectTransform, "scale");
        }
        for (const auto& item : state.graphicStateItemArray) {
            if (item.useColor) SetOf(item.graphic, "color");
            if (item.useSprite) SetOf(item.graphic, "picture");
            if (item.useFontSize) SetOf(item.graphic, "letterSize");
        }
        for (const auto& item : state.canvasGroupStateItemArray) SetOf(item.canvasGroup, "alpha");
        for (const auto& item : state.selectableStateItemArray) SetOf(item.selectable, "interactable");
        // The class name stands in place of a property, so two component states of one class on
        // the same object count as the same property.
        for (const auto& item : state.componentStateItemArray) SetOf(item.component, item.component->Class().Name());
    }

    void Set(const Ref<GameObject>& object, std::string_view property) {
        if (object) sets.emplace(object.Get(), property);
    }
    template <class T> void SetOf(const Ref<T>& component, std::string_view property) {
        if (component) sets.emplace(&component->Object(), property);
    }
    // An object in hides excuses the look from setting anything else on it, since nobody sees the
    // colour of a hidden object.
    void SetShown(const Ref<GameObject>& object, bool isShown) {
        Set(object, "shown");
        if (!isShown) hides.insert(object.Get());
    }
};

/// What one state of a group shows, the others hide.
std::vector<Look> LooksOf(const CompGUIStateGroup& group) {
    std::vector<Look> looks;
    for (const auto& item : group.items) looks.emplace_back(item.id, item.state);
    for (const auto& item : group.items) {
        for (const auto& [object, isShown] : item.state.gameObjectStateItemArray) {
            // What an item with showsAlone shows counts as hidden in each look that says nothing
            // of it. If state a shows x and state b leaves x out, b gains the pair x and "shown",
            // and x joins its hides. The look of a already has that pair from its constructor, so
            // it doesn't hide its own object.
            for (Look& look : looks) {
                if (item.showsAlone && isShown && !look.sets.contains({object.Get(), "shown"}))
                    look.SetShown(object, false);
            }
        }
    }
    return looks;
}

std::vector<Look> LooksOf(const Component& component) {
    if (const auto* group = dynamic_cast<const CompGUIStateGroup*>(&component)) return LooksOf(*group);
    std::vector<Look> looks;
    for (const Field& field : component.Class().Fields().fields) {
        if (field.type != &kType<GUIState>) continue;
        Look look(field.name, *static_cast<const GUIState*>(field.In(&component)));
        // A state that sets nothing is no look; kept, it would fail for leaving every property of
        // its siblings.
        if (!look.sets.empty()) looks.push_back(std::move(look));
    }
    return looks;
}

/// A prize of the pass is drawn as a whole each time, and the tiles of a reward only once.
bool HasItsOwnOrder(const Component& component) {
    return component.Class().Name() == "DragonPassItem" || component.Object().name == "looks";
}

void CheckLooksBelow(const GameObject& top) {
    std::map<Property, const Component*> setters;
    for (const Ref<Component>& component : top.GetComponentsInChildren<Component>(Search::AlsoInactive)) {
        // A component skipped here claims no property either, so another one may set the same
        // property without a failure.
        if (HasItsOwnOrder(*component)) continue;
        const std::vector<Look> looks = LooksOf(*component);
        std::set<Property> all;
        for (const Look& look : looks) all.insert(look.sets.begin(), look.sets.end());
        for (const Property& property : all) {
            const auto& [object, what] = property;
            const std::string place = fmt::format("{}: {}.{}", top.name, object->name, what);
            // try_emplace keeps the first component that set the property, so a second one differs
            // from it and both are named in the message.
            const Component* setter = setters.try_emplace(property, component.Get()).first->second;
            EXPECT_EQ(setter, component.Get())
                << place << " is set by " << setter->Object().name << " and " << component->Object().name;
            for (const Look& look : looks) {
                // A look that neither sets the property nor hides its object would keep whatever
                // the look before it left there.
                EXPECT_TRUE(look.sets.contains(property) || look.hides.contains(object))
                    << place << " is left by " << look.name;
            }
        }
    }
}

struct WrittenLooks : GameTest {};

TEST_F(WrittenLooks, DependOnNothingThatWasShownBefore) {
    for (const Ref<GameObject>& original : AllTemplates()) CheckLooksBelow(*original);
}

}  // namespace
