// Name an element of a list after the record that it shows, so that a guide finds that very one.

#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/player/dragons/DataSkill.h"
#include "client/data/tables/battles/SubTable_DailyBossAttribute.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_Evolution.h"
#include "client/ui/framework/lists/CompElementGroup.h"
#include "client/ui/framework/scene/JGameObject_Label.h"
#include "client/ui/views/ISet.h"
#include "engine/Component.h"
#include "engine/values/Format.h"

namespace {

// Turns a record or a place in a list into a text, and stores it as the label of a scene object or
// as the id of another component. Records come in through Set: LabelFrom asks the derived class
// for the text through IdOf and passes it to Set_Label, which puts it into the format if that is
// wanted. Places come in through SetIndex. The text is made only at these calls, so a later change
// in a record shows once it is bound again.
class CompGuideLabelSetter : public Component {
public:
    // With useFormat on and a format of "dragon_{0}", the id "12" becomes "dragon_12"; with it
    // off, the format is ignored and the id is used as it is.
    void Set_Label(std::string_view id) const {
        jGameObject_Label->Set_Label(useFormat ? Format(format, {id}) : std::string(id));
    }

private:
    Ref<JGameObject_Label> jGameObject_Label;
    bool useFormat = false;
    std::string format = "{0}";
    FIELDS(CompGuideLabelSetter, jGameObject_Label, useFormat, format);
};

/// By one text of a record. Null leaves the label as it was.
template <class Record> class LabelFrom : public CompGuideLabelSetter, public ISet<const Record*> {
public:
    void Set(const Record* record) override {
        if (record) Set_Label(IdOf(*record));
    }

private:
    // Returns a view, not a copy, so an override must give text that lives in the record. A view
    // of a string made inside the override would dangle before Set_Label reads it.
    virtual std::string_view IdOf(const Record& record) const = 0;
};

// Takes the player's record or a table row, and the one bound last names the element. The using
// line is needed because the Set declared here would otherwise hide the inherited one.
class CompGuideLabelSetter_Character : public LabelFrom<DataCharacter>, public ISet<const SubTableItem_Character*> {
    using LabelFrom::Set;
    std::string_view IdOf(const DataCharacter& dragon) const override { return dragon.characterId; }
    void Set(const SubTableItem_Character* row) override {
        if (row) Set_Label(row->id);
    }
    FIELDS(CompGuideLabelSetter_Character);
};
COMPONENT(CompGuideLabelSetter_Character);

class CompGuideLabelSetter_DailyBossAttribute : public LabelFrom<SubTableItem_DailyBossAttribute> {
    std::string_view IdOf(const SubTableItem_DailyBossAttribute& row) const override { return row.attributeId; }
    FIELDS(CompGuideLabelSetter_DailyBossAttribute);
};
COMPONENT(CompGuideLabelSetter_DailyBossAttribute);

class CompGuideLabelSetter_Evolution : public LabelFrom<SubTableItem_Evolution>, public ISet<const DataCharacter*> {
    using LabelFrom::Set;
    std::string_view IdOf(const SubTableItem_Evolution& row) const override { return row.evolutionId; }
    // Goes from the dragon to its evolution row and on through the inherited Set, so the label is
    // the same as if that row had been bound. A missing row is caught there by the null test.
    void Set(const DataCharacter* dragon) override {
        if (dragon) LabelFrom::Set(dragon->CharSubTableItem().EvolutionSubTableItem);
    }
    FIELDS(CompGuideLabelSetter_Evolution);
};
COMPONENT(CompGuideLabelSetter_Evolution);

class CompGuideLabelSetter_EvolutionSet : public LabelFrom<DataEvolutionSet> {
    std::string_view IdOf(const DataEvolutionSet& line) const override { return line.evolSetId; }
    FIELDS(CompGuideLabelSetter_EvolutionSet);
};
COMPONENT(CompGuideLabelSetter_EvolutionSet);

class CompGuideLabelSetter_Skill : public LabelFrom<DataSkill> {
    std::string_view IdOf(const DataSkill& skill) const override { return skill.skillId; }
    FIELDS(CompGuideLabelSetter_Skill);
};
COMPONENT(CompGuideLabelSetter_Skill);

/// By its place in the list.
class CompGuideLabelSetter_Index : public CompGuideLabelSetter, public IIndexer {
    int32_t Index() const override { return _index; }
    // The place is used as given, with nothing added: index 0 with a format of "slot_{0}" gives
    // "slot_0".
    void SetIndex(int32_t index) override {
        _index = index;
        Set_Label(FormatValue(index));
    }

    int32_t _index = 0;
    FIELDS(CompGuideLabelSetter_Index);
};
COMPONENT(CompGuideLabelSetter_Index);

/// A component that goes by an id.
struct IPropertyId {
    virtual ~IPropertyId() = default;
    virtual const std::string& Id() const = 0;
    virtual void SetId(std::string id) = 0;
};

/// Gives another component its place in the list as its id.
class CompIdSetter_Index : public Component, public IIndexer {
    int32_t Index() const override { return _index; }
    void SetIndex(int32_t index) override {
        _index = index;
        // The target can be any component, so it is asked whether it goes by an id; one that does
        // not is passed over, and only _index changes.
        const Ref<IPropertyId> named = target.As<IPropertyId>();
        if (named) named->SetId(useFormat ? Format(format, {FormatValue(index)}) : FormatValue(index));
    }

    Ref<Component> target;
    bool useFormat = false;
    std::string format = "{0}";
    int32_t _index = 0;
    FIELDS(CompIdSetter_Index, target, useFormat, format);
};
COMPONENT(CompIdSetter_Index);

}  // namespace
