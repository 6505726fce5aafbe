#include <algorithm>

#include "engine/objects/ObjectTree.h"
#include "engine/templates/Library.h"
#include "engine/templates/Quotes.h"
#include "engine/templates/Templates.h"
#include "engine/templates/Values.h"
#include "engine/values/Strings.h"

namespace detail::templates {

namespace {

using Kind = Type::Kind;

const Component* FirstWithField(const GameObject& object, std::string_view name) {
    for (const auto& component : object.OwnedComponents()) {
        if (component->Class().Fields().Find(name)) return component.get();
    }
    return nullptr;
}

/// `step`, with the number of `one` if several of `all` have its name.
template <class T, class NameOf>
std::string Numbered(std::string step, const T& one, std::span<const std::unique_ptr<T>> all, NameOf nameOf) {
    size_t count = 0, number = 0;
    for (const auto& other : all) {
        if (other.get() == &one) number = count;
        if (nameOf(*other) == nameOf(one)) ++count;
    }
    return count == 1 ? step : fmt::format("{}.{}", step, number);
}

std::string StepTo(const Component& component) {
    const auto nameOf = [](const Component& one) { return one.Class().Name(); };
    return Numbered(std::string(nameOf(component)), component, component.Object().OwnedComponents(), nameOf);
}

/// In quotes if it could be read as anything else.
std::string StepTo(const GameObject& child, const GameObject& parent) {
    const std::string& name = child.name;
    const auto knows = [&](const auto& one) { return one->Class().Name() == name || one->Class().FindAction(name); };
    const bool isClear = IsPlainName(name) && name != kNone && !Step{name}.Number() && !FirstWithField(parent, name) &&
                         std::ranges::none_of(parent.OwnedComponents(), knows);
    const auto nameOf = [](const GameObject& one) -> std::string_view { return one.name; };
    return Numbered(isClear ? name : Quote(name), child, parent.OwnedChildren(), nameOf);
}

/// Writes an exact text: all that differs from what the constructors leave, and nothing is left to be guessed.
class Printer {
public:
    explicit Printer(const GameObject& top) : _top(top) {
        NotePlaces(top, "");
        for (const auto& [name, original] : Library::Present().Originals()) {
            if (!original) continue;
            const std::string place = '@' + (IsPlainName(name) ? name : Quote(name));
            _places.try_emplace(original->PresentLife().place, place);
            for (const auto& one : original->OwnedComponents()) _places.try_emplace(one->PresentLife().place, place);
        }
    }
    ~Printer() { DestroyNow(_fresh); }

    void Print(const GameObject& object) {
        PrintHead(object);
        _indent += 2;
        PrintOwnValues(object);
        for (const auto& component : object.OwnedComponents()) PrintFields(*component);
        for (const auto& child : object.OwnedChildren()) Print(*child);
        _indent -= 2;
    }

    std::string text;

private:
    void NotePlaces(const GameObject& object, const std::string& place) {
        const std::string own = place.empty() ? "." : place, within = place.empty() ? "" : place + '.';
        _places[object.PresentLife().place] = own;
        for (const auto& one : object.OwnedComponents()) {
            _places[one->PresentLife().place] = one == object.OwnedComponents()[0] ? own : within + StepTo(*one);
        }
        for (const auto& child : object.OwnedChildren()) NotePlaces(*child, within + StepTo(*child, object));
    }

    void PrintHead(const GameObject& object) {
        std::vector<std::string> classes;
        for (const auto& one : object.OwnedComponents()) {
            classes.push_back(fmt::format("{}{}", one->Class().Name(), one->IsEnabled() ? "" : " off"));
        }
        Say("{}{}{}{}{}", IsPlainName(object.name) ? object.name : Quote(object.name), classes.empty() ? "" : " : ",
            Join(classes, ", "), object.IsActive() ? "" : " hidden", &object == &_top ? " exact" : "");
    }

    // A line of the layout sets isPlacedByHand, which comes last.
    void PrintOwnValues(const GameObject& object) {
        _fresh->isPlacedByHand = object.GetLayout() != Layout();
        for (const OwnValue& own : OwnValues()) {
            if (!own.print) continue;
            if (const std::string value = own.print(object); value != own.print(*_fresh))
                Say("{} = {}", own.name, value);
        }
    }

    void PrintFields(const Component& component) {
        const ComponentClass& itsClass = component.Class();
        const Component*& fresh = _freshOf[&itsClass];
        if (!fresh) fresh = _fresh->AddComponent(itsClass).Get();
        for (const Field& field : itsClass.Fields().fields) {
            if (field.isHidden) continue;
            const bool isFirst = FirstWithField(component.Object(), field.name) == &component;
            const std::string place = (isFirst ? "" : StepTo(component) + '.') + std::string(field.name);
            PrintField(place, *field.type, field.In(&component), field.In(fresh));
        }
    }

    /// Without `fresh`, all is said: a list grows only by the lines that speak of its elements.
    void PrintField(const std::string& place, const Type& type, const void* value, const void* fresh) {
        if (const std::optional<std::string> line = InOneLine(type, value)) {
            if (!fresh || line != InOneLine(type, fresh)) Say("{} = {}", place, *line);
        } else if (type.kind == Kind::Event) {
            PrintWires(place, *static_cast<const AnyEvent*>(value), !fresh);
        } else if (type.kind == Kind::Record) {
            for (const Field& field : type.record().fields) {
                if (field.isHidden) continue;
                PrintField(fmt::format("{}.{}", place, field.name), *field.type, field.In(value),
                           fresh ? field.In(fresh) : nullptr);
            }
        } else if (IsList(type)) {
            if (!fresh || type.count(fresh) > 0) Say("{} = {}", place, kNone);
            for (size_t i = 0; i < type.count(value); ++i) {
                PrintField(fmt::format("{}.{}", place, i), *type.element, type.At(value, i), nullptr);
            }
        }
    }

    void PrintWires(const std::string& place, const AnyEvent& event, bool mustBeSaid) {
        if (mustBeSaid) Say("{} = {}", place, kNone);
        for (const AnyCallback& handler : event.Handlers()) {
            if (const Wire* wire = AnyEvent::WireOf(handler))
                Say("{} -> {}", place, static_cast<const ActionWire*>(wire)->ToString());
        }
    }

    std::optional<std::string> InOneLine(const Type& type, const void* value) const {
        if (IsPlain(type)) return PrintPlain(type, value);
        if (type.kind == Kind::Reference) {
            const Life life = static_cast<const AnyRef*>(value)->life;
            return life.GoesOn() && _places.contains(life.place) ? _places.at(life.place) : std::string(kNone);
        }
        if (!IsList(type) || !(IsPlain(*type.element) || type.element->target)) return std::nullopt;
        std::vector<std::string> values;
        for (size_t i = 0; i < type.count(value); ++i) values.push_back(*InOneLine(*type.element, type.At(value, i)));
        if (values.size() == 1 && values[0] == kNone) return std::nullopt;  // it would read as the empty list
        return values.empty() ? std::string(kNone) : Join(values, " | ");
    }

    template <class... Args> void Say(fmt::format_string<Args...> line, Args&&... args) {
        text.append(_indent, ' ').append(fmt::format(line, std::forward<Args>(args)...)) += '\n';
    }

    const GameObject& _top;
    std::unordered_map<uint32_t, std::string> _places;  // of all that a Ref can name, by the place of its life
    Ref<GameObject> _fresh = GameObject::CreateAsleep("", ObjectTree::Shelf());  // to compare with
    std::unordered_map<const ComponentClass*, const Component*> _freshOf;
    size_t _indent = 0;
};

}  // namespace

}  // namespace detail::templates

std::string PrintObject(const GameObject& object) {
    detail::templates::Printer printer(object);
    printer.Print(object);
    return std::move(printer.text);
}
