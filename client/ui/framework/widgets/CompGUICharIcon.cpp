#include "client/ui/framework/widgets/CompGUICharIcon.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_CharacterSkin.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Rarity.h"
#include "client/ui/dragon/CompGUIWindow_DragonDetailNew.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/lists/Fill.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUICharIcon);
COMPONENT(CompGUICharacter);
COMPONENT(CompGUICharGroup);
COMPONENT(CompGUICharIconState);

namespace {

const SubTableItem_Character* RowOf(std::string_view charId) {
    return Tables().Get<SubTable_Character>().Get_Item(charId);
}

const DataCharacter* RecordOf(std::string_view charId) {
    return MyPlayerData().Get<SubPlayerData_Character>().Get_DataCharacter(charId);
}

std::string_view SkinIdOf(const DataCharacter& dragon) {
    return dragon.DataEvolSet() ? dragon.DataEvolSet()->SubTableItem().skinId : "";
}

std::string IconOf(const SubTableItem_Character& row, std::string_view wornSkinId) {
    const auto* skin = wornSkinId.empty() ? nullptr : Tables().Get<SubTable_CharacterSkin>().Get_Item(wornSkinId);
    return ResourceManager::Get_Sprite(skin && !skin->isDefaultSkin ? skin->iconSpriteName : row.iconName);
}

/// Beside an icon, it lets a container bind that as it does any view.
class BoundCharIcon : public Component, public ISet<const DataCharacter*>, public ISet<const SubTableItem_Character*> {
    void Set(const DataCharacter* dragon) override { Draw(dragon); }
    void Set(const SubTableItem_Character* row) override { Draw(row); }
    void Draw(const auto* dragon) const {
        if (!dragon) return;
        const Ref<CompGUICharIcon> icon = GetComponent<CompGUICharIcon>();
        icon->Set(*dragon);
        icon->Refresh();
    }

    FIELDS(BoundCharIcon);
};
COMPONENT(BoundCharIcon);

}  // namespace

void CompGUICharIcon::OnAwake() {
    if (showBookDetailButton) showBookDetailButton->onClick.Add(this, &CompGUICharIcon::ShowBookDetail);
}

void CompGUICharIcon::Set(const DataCharacter& dragon) {
    charId = dragon.characterId;
    skinId = SkinIdOf(dragon);
    level = dragon.Level();
    count = dragon.Count();
    isBestChar = dragon.IsLastEvolInHaveCount();
}

void CompGUICharIcon::Set(const SubTableItem_Character& row) { charId = row.id; }

void CompGUICharIcon::Refresh() {
    const SubTableItem_Character* row = RowOf(charId);
    if (!row) return;
    if (iconImage) iconImage->picture = IconOf(*row, isBestChar && !ignoreSkin ? skinId : "");
    if (bgImage) bgImage->picture = ResourceManager::GetSprite_EvolutionBg(row->evolutionId);
    if (attributeImage) attributeImage->picture = ResourceManager::GetSprite_AttributeIcon(row->mainAttributeId);
    if (countText) countText->text = Format(countFormat, {count});
    if (nameText) nameText->text = row->CharacterName();
    if (rarityText) rarityText->text = row->RaritySubTableItem ? row->RaritySubTableItem->StrName() : "";
    if (starImage) starImage->picture = ResourceManager::GetSprite_Star(*row, isBigStar);
    if (thumbNailImage) thumbNailImage->ShowNamed(JResources::LoadTexture(row->thumbNailName.value_or(""), Object()));
    if (rarityGroup) rarityGroup->Apply(NameOf(row->rarityId));
}

void CompGUICharIcon::ShowAsShape(bool isShape) const {
    if (iconImage) iconImage->color = isShape ? kShape : Color();
}

void CompGUICharIcon::ShowBookDetail() const {
    CompGUIWindow_DragonDetailNew::Open(WindowId::DragonBookDetail, charId);
}

void CompGUICharacter::Set(const DataCharacter* dragon) {
    _dragon = dragon;
    if (!dragon) return;
    const SubTableItem_Character& row = dragon->CharSubTableItem();
    bgImage->picture = ResourceManager::GetSprite_EvolutionBg(row.evolutionId);
    iconImage->picture = IconOf(row, dragon->IsLastEvolInHaveCount() ? SkinIdOf(*dragon) : "");
    if (starImage) starImage->picture = ResourceManager::GetSprite_Star(row, isBig);
    if (countText) countText->text = Format("x{0}", {dragon->Count()});
}

void CompGUICharGroup::Set(std::vector<std::string> charIds) {
    _charIdList = std::move(charIds);
    Refresh();
}

void CompGUICharGroup::Refresh() {
    if (!_charIdList) return;
    Fill(charIconGroup, *_charIdList, [this](GameObject& element, const std::string& id) {
        usePlayerData ? Bind<const DataCharacter*>(element, RecordOf(id))
                      : Bind<const SubTableItem_Character*>(element, RowOf(id));
    });
}

void CompGUICharIconState::Collect(std::string id) {
    charId = std::move(id);
    const DataCharacter* dragon = charId.empty() ? nullptr : RecordOf(charId);
    state = charId.empty() ? StateType::Empty : dragon && dragon->Count() > 0 ? StateType::Have : StateType::Had;
}

void CompGUICharIconState::Refresh() const {
    for (const StateItem& item : stateItemArray) Hide(item.gameObject_Array);
    Show(stateItemArray.at(size_t(state)).gameObject_Array);
}
