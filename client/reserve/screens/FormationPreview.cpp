/*
 * Draws a formation as slots with characters on them and lets the player leaf through the
 * formations of one size. The selector holds a list of ids and an index; it looks up the row and
 * hands it to the formation, which loads the positions and then places its elements. The usual
 * order is SetFormationIdArray, SetCurrentIndex, then Refresh, since the first two change data and
 * draw nothing.
 */
#include "client/reserve/screens/FormationPreview.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/BattleTypes.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/battles/SubTable_Formation.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/views/ISet.h"

COMPONENT(CompGUIFormation);
COMPONENT(CompGUIFormationSelector);

// One formation

void CompGUIFormation::Set(const SubTableItem_Formation& row) {
    const GUIFormationData* data = ResourceManager::Get_GUIFormationData(row.guiFormationDataName);
    // The data is copied, so Save changes this component and not the shared resource. An unknown
    // name gives a formation without places.
    guiFormationData = data ? *data : GUIFormationData{.positionArray = {}};
}

Vector3 CompGUIFormation::Get_Position(int32_t index) const {
    return index >= 0 && index < SlotCount() ? guiFormationData.positionArray[size_t(index)] : Vector3();
}

const SubTableItem_Character* CompGUIFormation::Get_SubTableItem(int32_t index) const {
    // There may be fewer ids than places. With two ids, index 2 gives null and that place stays
    // empty.
    if (index < 0 || index >= std::ssize(charIdArray)) return nullptr;
    return Tables().Get<SubTable_Character>().Get_Item(charIdArray[size_t(index)]);
}

void CompGUIFormation::Refresh() {
    // Both groups get one element per place, so the same index means the same place in either.
    const auto slots = slotGroup->Get_Element_List(SlotCount(), false, true);
    const auto characters = charGroup->Get_Element_List(SlotCount(), false, true);
    for (int32_t i = 0; i < SlotCount(); ++i) {
        slots[size_t(i)]->SetLocalPosition(Get_Position(i));
        characters[size_t(i)]->SetLocalPosition(Get_Position(i));
        ShowCharacter(*characters[size_t(i)], i);
    }
}

void CompGUIFormation::ShowCharacter(GameObject& element, int32_t index) const {
    const SubTableItem_Character* row = Get_SubTableItem(index);
    // An empty place hides its element, which may still hold a character from an earlier refresh.
    element.SetActive(row);
    if (!row) return;
    // Both ways start from the table row; usePlayerData decides whether the player's own dragon or
    // the bare row is bound.
    if (usePlayerData)
        Bind<const DataCharacter*>(element, MyPlayerData().Get<SubPlayerData_Character>().Get_DataCharacter(row->id));
    else
        Bind<const SubTableItem_Character*>(element, row);
}

void CompGUIFormation::Save() {
    std::vector<Vector3> places;
    // Positions are read from the slots, so moving a character alone changes nothing. The number
    // of slots read becomes the new SlotCount.
    for (const Ref<GameObject>& slot : slotGroup->Get_Element_List(false)) places.push_back(slot->LocalPosition());
    guiFormationData.positionArray = std::move(places);
}

// Those of one size

std::string CompGUIFormationSelector::CurrentFormationId() const {
    // An empty list, or an index left over from a longer one, gives an empty id.
    return currentIndex < std::ssize(formationIdArray) ? formationIdArray[size_t(currentIndex)] : "";
}

std::vector<std::string> CompGUIFormationSelector::FormationIds() {
    using namespace FormationId;
    // A fixed list, independent of formationIdArray, which is read from the table by size.
    return {Formation0,   Formation1_0, Formation2_0, Formation3_0, Formation3_1,
            Formation3_2, Formation3_3, Formation4_0, Formation5_0, Formation6_0};
}

void CompGUIFormationSelector::SetFormationIdArray(int32_t slotCount) {
    // currentIndex isn't touched, so SetCurrentIndex should follow to make it fit the new list.
    formationIdArray.clear();
    for (const auto* row : Tables().Get<SubTable_Formation>().Get_ItemList(slotCount))
        formationIdArray.emplace_back(row->id);
}

void CompGUIFormationSelector::SetCurrentIndex(std::string_view formationId) {
    const auto found = std::ranges::find(formationIdArray, formationId);
    // An id that isn't in the list falls back to the first formation.
    currentIndex = found != formationIdArray.end() ? int32_t(found - formationIdArray.begin()) : 0;
    if (const auto* row = Tables().Get<SubTable_Formation>().Get_Item(CurrentFormationId()))
        compGUIFormation->Set(*row);
}

void CompGUIFormationSelector::Show(int32_t index) {
    // Leafing stops at the ends. With three formations, Next at 2 asks for 3 and stays at 2, and
    // Prev at 0 stays at 0. The inner max keeps the upper bound at 0 for an empty list, as
    // std::clamp must not get an upper bound below the lower one.
    currentIndex = std::clamp(index, 0, std::max(int32_t(formationIdArray.size()) - 1, 0));
    Refresh();
}

void CompGUIFormationSelector::Refresh() {
    const auto marks = compIndexGroup->Get_Element_List(int32_t(formationIdArray.size()), false, true);
    if (currentIndex < std::ssize(marks)) {
        // The one highlight is moved under the mark of the current formation, then set to its
        // origin so that it doesn't keep an old offset.
        selectedIndexGo->SetParent(marks[size_t(currentIndex)]);
        selectedIndexGo->SetLocalPosition({});
    }
    const auto* row = Tables().Get<SubTable_Formation>().Get_Item(CurrentFormationId());
    if (!row) return;
    compGUIFormation->Set(*row);
    compGUIFormation->Refresh();
}
