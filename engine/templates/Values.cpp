/*
 * Written text becomes typed values here, guided by the Type descriptions. ValueReader::Read takes
 * a complete text, splits it into words for records and arrays, and lets ReadFirstOf hand these
 * out field by field until ReadOne parses a single one. The table at the end maps the names of an
 * object's own values to functions that read through the same ValueReader and then call the
 * object's setters. Whatever can't be read ends in Where::Fail, which throws, so the code after a
 * read runs only when it succeeded.
 */
#include "engine/templates/Values.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/objects/LayoutAt.h"
#include "engine/templates/Line.h"
#include "engine/templates/Quotes.h"
#include "engine/templates/ShortForm.h"
#include "engine/values/Strings.h"

namespace detail::templates {

namespace {

using Kind = Type::Kind;

// Offers the nearest known name if Suggest finds one close enough, otherwise the whole list.
std::string AdviseOnEnumeration(const Type& type, std::string_view wrong) {
    if (!type.names) return ": write a number";
    std::vector<std::string_view> known;
    for (const EnumNames::Member& member : type.names().Members()) known.push_back(member.name);
    return Suggest(wrong, known, ": write one of " + Join(known, ", "));
}

// Completes the message of ReadOne, hence the leading colon. Sizes are in bytes: a size of 4 is
// shown as 32 bits.
std::string AdviseOnLeaf(const Type& type, std::string_view wrong) {
    switch (type.kind) {
        case Kind::Flag: return ": write true or false";
        case Kind::Signed: return fmt::format(": write a whole number of {} bits", 8 * type.size);
        case Kind::Unsigned: return fmt::format(": write a whole number of {} bits, without a sign", 8 * type.size);
        case Kind::Real: return ": write a number, such as 0.5";
        case Kind::Enumeration: return AdviseOnEnumeration(type, wrong);
        default: return ": write a " + type.Name();
    }
}

// References go to findRef, which gets the text with any quotes still on it, while other values
// are unquoted before parsing. A TextView is refused because a view needs characters that outlive
// it, and nothing here could keep them.
void ReadOne(const ValueReader& reader, const Type& type, void* value, std::string_view text) {
    if (type.kind == Kind::Reference && reader.findRef) {
        *static_cast<AnyRef*>(value) = reader.findRef(*type.target, text);
    } else if (!type.IsLeaf() || type.kind == Kind::TextView) {
        reader.where.Fail("{} holds a {}, which can't be written here", reader.name, type.Name());
    } else if (!ParseValue(type, Unquote(text), value)) {
        reader.where.Fail("{} can't be {}{}", reader.name, text.empty() ? "empty" : text, AdviseOnLeaf(type, text));
    }
}

/// All numbers must be there, except for a z: `scale = 2` would stretch only one side.
template <class T> T ReadWhole(T value, std::string_view text, const ValueReader& reader) {
    // A Vector3 needs only x and y, any other record all its fields. The check comes before
    // reading because ReadFirstOf accepts missing fields silently.
    const size_t least = std::is_same_v<T, Vector3> ? 2 : RecordOf<T>().fields.size();
    if (WordsOf(text).size() < least) {
        std::vector<std::string> present;
        // The example in the message is made of the values passed in, so it shows the right number
        // of them.
        for (const Field& field : RecordOf<T>().fields) present.push_back(PrintValue(*field.type, field.In(&value)));
        reader.where.Fail("{} needs more numbers, such as {}", reader.name, Join(present, " "));
    }
    reader.Read(kType<T>, &value, text);
    return value;
}

// Getter and setter are template arguments because OwnValue::read is a plain function pointer, for
// which the lambda must not capture anything. Reading starts from the present value, so `position
// = 5 6` leaves z as it was.
template <auto kGet, auto kSet> constexpr OwnValue OfPlace(std::string_view name) {
    return {name, [](GameObject& object, std::string_view text, const ValueReader& reader) {
                (object.*kSet)(ReadWhole((object.*kGet)(), text, reader));
            }};
}

// A layout is set only as a whole, so this changes one part of a copy and puts the copy back. The
// other parts keep their values.
template <auto kPart> constexpr OwnValue OfLayout(std::string_view name) {
    return {name, [](GameObject& object, std::string_view text, const ValueReader& reader) {
                Layout layout = object.GetLayout();
                layout.*kPart = ReadWhole(layout.*kPart, text, reader);
                object.SetLayout(layout);
                object.isPlacedByHand = true;
            }};
}

/// `x y width height` from the parent's left upper corner, where x and y are those of the object's own corner, or of
/// its middle. Without a width and height it keeps its size.
template <bool kIsMiddle> void ReadPlaceInParent(GameObject& object, std::string_view text, const ValueReader& reader) {
    const size_t count = WordsOf(text).size();
    if (count != 2 && count != 4) reader.where.Fail("{} needs x and y, and perhaps a width and height", reader.name);
    const Layout& before = object.GetLayout();
    // Starting with the present size lets two numbers suffice: Read then overwrites only x and y.
    Rect place{0, 0, before.size.x, before.size.y};
    reader.Read(kType<Rect>, &place, text);
    // This must follow the reading, since it needs the final size. For the middle, `100 50 40 20`
    // gives a left upper corner of 80, 40.
    if (kIsMiddle) place.x -= place.width / 2, place.y -= place.height / 2;
    object.SetLayout(LayoutAt(place, before.pivot));
    object.isPlacedByHand = true;
}

void ReadTag(GameObject& object, std::string_view text, const ValueReader& reader) {
    reader.Read(kType<std::string>, &object.tag, text);
}

void ReadLayer(GameObject& object, std::string_view text, const ValueReader& reader) {
    if (ParseValue(text, object.layer) && object.layer >= 0 && object.layer <= 31) return;
    reader.where.Fail("layer can't be {}: write a number from 0 to 31", text);
}

// Starts from a fresh Vector3 instead of the object's present angles, so a z that is left out
// isn't taken over from the object.
void ReadRotation(GameObject& object, std::string_view text, const ValueReader& reader) {
    object.SetLocalRotation(Quaternion::Euler(ReadWhole(Vector3(), text, reader)));
}

// The names that OwnValues offers. The array is static, so the span given out stays valid.
constexpr OwnValue kOwnValues[] = {
    OfPlace<&GameObject::LocalPosition, &GameObject::SetLocalPosition>("position"),
    {"rotation", ReadRotation},
    OfPlace<&GameObject::LocalScale, &GameObject::SetLocalScale>("scale"),
    {"layer", ReadLayer},
    {"tag", ReadTag},
    {"at", ReadPlaceInParent<false>},
    {"middle", ReadPlaceInParent<true>},
    OfLayout<&Layout::anchors>("anchors"),
    OfLayout<&Layout::offset>("offset"),
    OfLayout<&Layout::size>("size"),
    OfLayout<&Layout::pivot>("pivot"),
};

}  // namespace

void ValueReader::Read(const Type& type, void* value, std::string_view text) const {
    // A short form comes first and receives the whole text unsplit, together with this reader.
    if (const ShortForm::Reader read = ShortForm::ReaderOf(type)) return read(value, {*this, text});
    // A single value takes the text as it stands, with its spaces. Only records and arrays are
    // split into words.
    if (type.kind != Kind::Record && !type.count) return ReadOne(*this, type, value, text);
    const std::vector<std::string_view> all = WordsOf(text);
    if (all.empty()) where.Fail("{} can't be empty: write its values with spaces between them", name);
    Words words = all;
    ReadFirstOf(type, value, words);
    // ReadFirstOf takes its words off the front, so what remains here found no field: `1 2 3 4`
    // for three numbers reports the 4.
    if (!words.empty()) where.Fail("{} has too many values: leave out {}", name, Join(words, " "));
}

void ValueReader::ReadFirstOf(const Type& type, void* value, Words& words) const {
    if (type.kind == Kind::Record) {
        for (const Field& field : type.record().fields) {
            // When the words run out, the remaining fields keep their values. Event fields are
            // passed over without using up a word.
            if (!words.empty() && field.type->kind != Kind::Event) ReadFirstOf(*field.type, field.In(value), words);
        }
    } else if (type.at && (type.element->IsLeaf() || type.element->target)) {
        // An array of single values takes all words that are left, one for each element. Fields
        // behind it in the same record therefore get none.
        const size_t count = words.size();
        Resize(type, value, count);
        for (size_t i = 0; i < count; ++i) ReadFirstOf(*type.element, type.at(value, i), words);
    } else {
        // Steps past the first word and reads it from the old span. There must be at least one
        // word, which callers check beforehand.
        ReadOne(*this, type, value, std::exchange(words, words.subspan(1))[0]);
    }
}

// Goes through zero so that a list that can shrink drops its old elements instead of keeping their
// values. Comparing the count afterwards reveals a type that can't take this length.
void ValueReader::Resize(const Type& type, void* list, size_t count) const {
    type.resize(list, 0);
    type.resize(list, count);
    if (type.count(list) != count) where.Fail("{} holds {} values, not {}", name, type.count(list), count);
}

std::span<const OwnValue> OwnValues() { return kOwnValues; }

}  // namespace detail::templates
