/*
 * Base for views that need only a dragon's table row. Either Set comes down to an id, which Keep
 * stores, and Refresh looks the row up by that id and hands it to Draw.
 */
#pragma once

#include "client/DOduradira/JTableManager.h"
#include "client/data/player/dragons/DataCharacter.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/ui/views/CompGUIView.h"

// What a null row does: PassOver leaves the view as it was, Forget empties the id.
enum class OnNull { PassOver, Forget };

/// Keeps the id of a dragon, and draws from its row.
template <OnNull onNull = OnNull::PassOver>
class DragonRowView : public CompGUIView,
                      public ISet<const DataCharacter*>,
                      public ISet<const SubTableItem_Character*> {
public:
    void Set(const DataCharacter* dragon) override {
        if (dragon) Set(&dragon->CharSubTableItem());
    }
    void Set(const SubTableItem_Character* row) override {
        if (!row && onNull == OnNull::PassOver) return;
        Keep(row ? row->id : "");
        Refresh();
    }
    void Refresh() override {
        // Without a row Draw isn't called, so an empty look has to come from an override.
        if (const SubTableItem_Character* row = Row()) Draw(*row);
    }

protected:
    const SubTableItem_Character* Row() const {
        return _charId.empty() ? nullptr : Tables().Get<SubTable_Character>().Get_Item(_charId);
    }
    const std::string& CharId() const { return _charId; }
    // Runs before Refresh. An override has to call this one, or the id is not stored.
    virtual void Keep(std::string_view charId) { _charId = charId; }

private:
    virtual void Draw(const SubTableItem_Character& row) = 0;

    std::string _charId;
};
