/*
 * Draws dragons as single cards, as rows of views and as marks of ownership. Cards and rows keep
 * what they were given, and a row can be drawn again from its ids. Rows and marks look up the
 * player's record by id through one helper, while rows may use table rows instead. The marks work
 * in two steps: one finds the state, the other shows the objects that belong to it.
 */
#include "client/reserve/framework/DragonTiles.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/lists/Fill.h"
#include "client/ui/framework/widgets/CompGUICharIcon.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUICharacter);
COMPONENT(CompGUICharGroup);
COMPONENT(CompGUICharIconState);

namespace {

const DataCharacter* RecordOf(std::string_view charId) {
    return MyPlayerData().Get<SubPlayerData_Character>().Get_DataCharacter(charId);
}

/// Beside an icon, it lets a container bind that as it does any view.
class BoundCharIcon : public Component, public ISet<const DataCharacter*>, public ISet<const SubTableItem_Character*> {
    void Set(const DataCharacter* dragon) override { Draw(dragon); }
    void Set(const SubTableItem_Character* row) override { Draw(row); }
    void Draw(const auto* dragon) const {
        // A null leaves the icon as it was, so a reused element can go on showing its former
        // dragon.
        if (!dragon) return;
        const Ref<CompGUICharIcon> icon = GetComponent<CompGUICharIcon>();
        icon->Set(*dragon);
        icon->Refresh();
    }

    FIELDS(BoundCharIcon);
};
COMPONENT(BoundCharIcon);

}  // namespace

void CompGUICharacter::Set(const DataCharacter* dragon) {
    // Stored before the null check: after a null, Character() gives null while the old picture
    // remains.
    _dragon = dragon;
    if (!dragon) return;
    const SubTableItem_Character& row = dragon->CharSubTableItem();
    bgImage->picture = ResourceManager::GetSprite_EvolutionBg(row.evolutionId);
    iconImage->picture = CompGUICharIcon::PictureOf(*dragon);
    // Stars and count are optional parts of a card; background and icon have to be there.
    if (starImage) starImage->picture = ResourceManager::GetSprite_Star(row, isBig);
    if (countText) countText->text = Format("x{0}", {dragon->Count()});
}

void CompGUICharGroup::Set(std::vector<std::string> charIds) {
    _charIdList = std::move(charIds);
    Refresh();
}

void CompGUICharGroup::Refresh() {
    // Nothing is drawn until ids were set. An empty list does count as set and goes on to Fill.
    if (!_charIdList) return;
    Fill(charIconGroup, *_charIdList, [this](GameObject& element, const std::string& id) {
        // The type is spelled out because it decides which ISet of the element is addressed.
        usePlayerData ? Bind<const DataCharacter*>(element, RecordOf(id))
                      : Bind<const SubTableItem_Character*>(element, Tables().Get<SubTable_Character>().Get_Item(id));
    });
}

void CompGUICharIconState::Collect(std::string id) {
    charId = std::move(id);
    const DataCharacter* dragon = charId.empty() ? nullptr : RecordOf(charId);
    // An empty id gives Empty, a record with a count of 2 gives Have, and a count of 0 or no
    // record gives Had.
    state = charId.empty() ? StateType::Empty : dragon && dragon->Count() > 0 ? StateType::Have : StateType::Had;
}

void CompGUICharIconState::Refresh() const {
    // All groups are hidden before one is shown, so an object that several states share ends up
    // visible.
    for (const StateItem& item : stateItemArray) Hide(item.gameObject_Array);
    // The order of the array has to match the enum. A template with too few entries makes at()
    // throw.
    Show(stateItemArray.at(size_t(state)).gameObject_Array);
}
