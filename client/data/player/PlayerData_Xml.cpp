/*
 * Writes a player as XML and describes the array of stores to the XML code as one record, with a
 * field for each registered store class. The text for comparison puts the player and the table's
 * own XML side by side; on request it is read into a fresh copy and written again, so that
 * whatever the round trip changes shows in the text. Check_SerializableFields walks the same type
 * descriptions and lists the fields that hold more than a single value.
 */
#include "client/data/player/PlayerData.h"
#include "client/data/tables/Table.h"
#include "engine/formats/Xml.h"

namespace {

// Built at the first call and then kept, so a store class that registers later gets no field.
const Record& RecordOfStores() {
    static const Record record = [] {
        Record stores{.name = "Stores"};
        for (const StoreClass* storeClass : StoreClass::All()) {
            // The fields follow the order of the classes by name, as the slots do: with slots of 8
            // bytes the third field lies at 2 * 8 = 16.
            const size_t offset = stores.fields.size() * sizeof(PlayerData::Stores::value_type);
            stores.fields.push_back({storeClass->name, ptrdiff_t(offset), &storeClass->held});
        }
        return stores;
    }();
    return record;
}

// Holds the function and not its result, so this can be a constant although the classes register
// at run time.
constexpr Type kAllStores{.kind = Type::Kind::Record, .identity = kIdentity<SubPlayerData>, .record = RecordOfStores};

struct ComparedPlayer {
    std::shared_ptr<PlayerData> playerData;
    std::string table;
    FIELDS(ComparedPlayer, playerData, table);
};

/// Through optionals, to what they hold. Null for an empty one.
std::pair<const Type*, const void*> Unwrapped(const Type& type, const void* value) {
    if (type.kind != Type::Kind::Optional) return {&type, value};
    if (type.count(value) == 0) return {};
    return Unwrapped(*type.element, type.At(value, 0));
}

void CheckElement(const Type& declared, const void* element, std::string& lines, const std::string& path) {
    const auto [type, value] = Unwrapped(declared, element);
    if (value) PlayerData::Check_SerializableFields(*type, value, lines, path + " / " + type->Name());
}

}  // namespace

// Counts as an optional that is always filled. Its resize does nothing, so a reader can neither
// drop nor create the array, and the field offsets start at the first slot.
constinit const Type TypeOf<PlayerData::Stores>::kValue{
    .kind = Type::Kind::Optional,
    .identity = kIdentity<PlayerData::Stores>,
    .element = &kAllStores,
    .count = [](const void*) -> size_t { return 1; },
    .resize = [](void*, size_t) {},
    .at = [](void* stores, size_t) -> void* { return static_cast<PlayerData::Stores*>(stores)->data(); }};

std::string PlayerData::Create_PlayerDataXmlString() const { return ToXml(*this); }

std::string PlayerData::Create_PlayerDataXmlString_for_Compare(bool withIndent, bool isReadBack) const {
    const XmlStyle style{.isIndented = withIndent};
    std::string xml = ToXml(ComparedPlayer{Keep(const_cast<PlayerData*>(this)), table->ToXml()}, style);
    if (!isReadBack) return xml;

    // Declared before the copy and so destroyed after it: anything in the copy that points into
    // these texts stays valid.
    KeptTexts texts;
    ComparedPlayer copy;
    if (!FromXml(xml, copy, &texts)) throw std::runtime_error("the player's XML can't be read back");
    return ToXml(copy, style);
}

// Appends to `lines` and goes down depth first. Under parent "A", a field b of type C gives "A / b
// = C"; leaves and empty optionals give no line. Elements add their type's name to the path but no
// index, so two alike in a list repeat the same lines.
void PlayerData::Check_SerializableFields(const Type& type, const void* value, std::string& lines,
                                          const std::string& parentName) {
    if (type.kind != Type::Kind::Record) return;
    for (const Field& field : type.record().fields) {
        const auto [inner, held] = Unwrapped(*field.type, field.In(value));
        if (!field.IsData() || !held || inner->IsLeaf()) continue;

        const std::string path = parentName + " / " + std::string(field.name);
        lines += path + " = " + inner->Name() + "\r\n";
        if (inner->isSortedInXml) {
            for (const auto& entry : inner->EntriesOf(held)) CheckElement(*inner->element, entry.value, lines, path);
        } else if (inner->kind == Type::Kind::List) {
            for (size_t i = 0; i < inner->count(held); ++i)
                CheckElement(*inner->element, inner->At(held, i), lines, path);
        }
        // Goes on into a record; for a list or a map it returns at once, as their elements are
        // done above.
        Check_SerializableFields(*inner, held, lines, path);
    }
}
