#pragma once

#include "client/data/tables/Table.h"

/// A grade of the common dragons. Two of one grade merge into the next id.
struct SubTableItem_CharacterGradeCommonStep : SubTableItem {
    int32_t id = 0;
    std::string_view evoId;  // its line

    /// The first character of that line; empty when there is none.
    std::string_view CharacterID() const;
    FIELDS(SubTableItem_CharacterGradeCommonStep, id, evoId);
};

class SubTable_CharacterGradeCommonStep : public KeyedTable<&SubTableItem_CharacterGradeCommonStep::id> {
public:
    /// The last row of this line, or null.
    const Row* Get_ItemBySetId(std::string_view evolutionSetId) const { return dicEvo.ValueOr(evolutionSetId); }

private:
    void OnLoaded() override;

    OrderedMap<std::string_view, const Row*> dicEvo;
};
