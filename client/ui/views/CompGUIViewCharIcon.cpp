/*
 * Draws a dragon's tile from either of two sources: a dragon the player can own, with levels, skin
 * and injury, or a bare table row, which has only a thumbnail and stars. Both ways draw the card,
 * store the name of the picture in mainTexture, draw the stars and end in Refresh, which redraws
 * only the picture. The view for a friend's dragon builds a line of its own and then goes the
 * first way.
 */
#include "client/ui/views/CompGUIViewCharIcon.h"

#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_CharacterSkin.h"
#include "client/net/records/NetDataPVPDeck.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/CompGUICharIcon.h"
#include "client/ui/views/HurtMark.h"

COMPONENT(CompGUIViewCharIcon);

namespace {

/// "+3"; nothing for 0.
void ShowBonus(const Ref<Label>& label, int32_t level) {
    if (!label) return;
    if (level != 0) label->text = Format("+{0}", {level});
    Show(label, level != 0);
}

/// A friend's dragon that may be borrowed.
class CompGUIViewHelper : public CompGUIViewCharIcon, public ISet<HelperFriendInfo> {
    using CompGUIViewCharIcon::Set;
    // The detached line is held in _line because the dragon drawn and the injury mark both refer
    // to it after this call.
    void Set(HelperFriendInfo helper) override {
        if (nickName) {
            // Off before the text is set, so that tags in a player's name appear as typed.
            nickName->hasMarkup = false;
            nickName->text = helper.nickName;
        }
        if (helper.helperDragon) _line = DataEvolutionSet::CreateDetached(*helper.helperDragon);
        if (_line) CompGUIViewCharIcon::Set(_line->Get_BestDataCharacter());
    }

    Ref<Label> nickName;
    std::shared_ptr<DataEvolutionSet> _line;
    FIELDS(CompGUIViewHelper, nickName);
};
COMPONENT(CompGUIViewHelper);

}  // namespace

void CompGUIViewCharIcon::Set(const DataCharacter* dragon) {
    if (!dragon) return;
    DrawCard(*dragon);
    // Only the name is kept here; Refresh at the end puts it on the image, so the name must be set
    // first.
    if (iconImage) mainTexture = JResources::LoadTexture(PortraitOf(*dragon), Object());
    if (txtLevel) txtLevel->text = FormatValue(dragon->Level());
    ShowBonus(awakenText, dragon->Awaken());
    ShowBonus(treaserText, dragon->TreasureLV());
    DrawStars(dragon->CharSubTableItem());
    if (wasAttackObj) wasAttackObj->Set(dragon->DataEvolSet());
    Refresh();
}

void CompGUIViewCharIcon::SetThumbNail(const SubTableItem_Character* row) {
    if (!row) return;
    DrawCard(*row);
    if (iconImage) mainTexture = JResources::LoadTexture(row->thumbNailName.value_or(""), Object());
    DrawStars(*row);
    Refresh();
}

void CompGUIViewCharIcon::DrawCard(const auto& dragon) const {
    if (!card) return;
    card->Set(dragon);
    card->Refresh();
}

void CompGUIViewCharIcon::Refresh() {
    if (iconImage) iconImage->ShowNamed(mainTexture);
}

// The skin's icon needs four things: skins not ignored, a line, a skin other than the default, and
// this dragon being the line's best. The last is a comparison of addresses, so a copy of the best
// would not pass. In a line of three stages whose third is best, the first two show their own
// thumbnails.
std::string CompGUIViewCharIcon::PortraitOf(const DataCharacter& dragon) const {
    const DataEvolutionSet* line = dragon.DataEvolSet();
    const SubTableItem_CharacterSkin* skin = !ignoreSkin && line ? line->SkinSubTableItem() : nullptr;
    const bool isDressed = skin && !skin->isDefaultSkin && line->Get_BestDataCharacter() == &dragon;
    return std::string(isDressed ? skin->iconSpriteName : dragon.CharSubTableItem().thumbNailName.value_or(""));
}

void CompGUIViewCharIcon::DrawStars(const SubTableItem_Character& row) const {
    if (starImage) starImage->picture = ResourceManager::GetSprite_Star(row.starCount, row.rarityId, true);
    // The state group is driven by the name of the rarity, so its states must bear those names.
    if (rarityStateGroup) rarityStateGroup->Apply(NameOf(row.rarityId));
}
