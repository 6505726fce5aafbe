/*
 * Applies one look name to both state groups of a tab, and writes a skin's name into a search
 * item. That name is reached in steps: from the character's id to its table row, on to the
 * evolution set, and from there to the default skin. The structs at the end have neither fields
 * nor methods.
 */
#include "client/reserve/screens/WindowTabs.h"

#include "client/DOduradira/Text.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_CharacterSkin.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "engine/canvas/Canvas.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUIThirdTab);
COMPONENT(CompGUITab_DragonSearchItem);

void CompGUIThirdTab::Set() const {
    buttonUITypeBackStateGroup->Apply(buttonUITypeName);
    buttonUITypeButtonStateGroup->Apply(buttonUITypeName);
}

void CompGUITab_DragonSearchItem::Set(std::string_view characterId) const {
    const auto* character = Tables().Get<SubTable_Character>().Get_Item(characterId);
    if (!subNameText || !character || character->characterType != CharacterType::Uncommon) return;
    const auto* set = character->EvolutionSetSubTableItem;
    // A row without a set, or a set without a default skin, ends in null and leaves the text
    // alone.
    if (const auto* skin = set ? set->DefaultSkinSubTableItem() : nullptr) subNameText->text = Text(skin->strId_Name);
}

// These only mark their objects.
namespace {

struct CompGUITab_ArtifactSearch : Component {
    FIELDS(CompGUITab_ArtifactSearch);
};
struct CompGUITab_DragonSearch : Component {
    FIELDS(CompGUITab_DragonSearch);
};
struct CompGUITab_Shop : Component {
    FIELDS(CompGUITab_Shop);
};
struct CompGUIThirdTabItem : Component {
    FIELDS(CompGUIThirdTabItem);
};
COMPONENT(CompGUITab_ArtifactSearch);
COMPONENT(CompGUITab_DragonSearch);
COMPONENT(CompGUITab_Shop);
COMPONENT(CompGUIThirdTabItem);

}  // namespace
