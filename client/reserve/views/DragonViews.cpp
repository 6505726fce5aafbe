// What a dragon is: the same for the player's record and for the row of any dragon.

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_Evolution.h"
#include "client/game/kit/JShow3DPrefab.h"
#include "client/ui/framework/states/GUIState.h"
#include "client/ui/views/CompGUISkillGroup.h"
#include "client/ui/views/DragonRowView.h"
#include "client/ui/views/RecordView.h"

namespace {

// Pictures

class CompGUIViewCharBg : public DragonRowView<> {
    void Draw(const SubTableItem_Character& row) override {
        if (bgImage) bgImage->picture = ResourceManager::GetSprite_EvolutionBg(row.evolutionId);
    }

    Ref<Image> bgImage;
    FIELDS(CompGUIViewCharBg, bgImage);
};
COMPONENT(CompGUIViewCharBg);

class CompGUIViewCharAttributeBg : public DragonRowView<> {
    // A row without a main attribute leaves the picture as it is, and no sprite is looked up for
    // an empty id.
    void Draw(const SubTableItem_Character& row) override {
        if (!row.mainAttributeId.empty())
            bgImage->ShowNamed(ResourceManager::GetSprite_AttributeBg(row.mainAttributeId));
    }

    Ref<RawImage> bgImage;
    FIELDS(CompGUIViewCharAttributeBg, bgImage);
};
COMPONENT(CompGUIViewCharAttributeBg);

class CompGUIViewCharAttributeIcon : public DragonRowView<> {
    void Draw(const SubTableItem_Character& row) override {
        if (!mainAttributeIcon || row.mainAttributeId.empty()) return;
        mainAttributeIcon->picture = ResourceManager::GetSprite_AttributeIcon(row.mainAttributeId);
    }

    Ref<Image> mainAttributeIcon;
    FIELDS(CompGUIViewCharAttributeIcon, mainAttributeIcon);
};
COMPONENT(CompGUIViewCharAttributeIcon);

class CompGUIViewCharStar : public DragonRowView<OnNull::Forget> {
    // The whole row is handed over, not just its star count; isBig picks the variant.
    void Draw(const SubTableItem_Character& row) override {
        starImage->picture = ResourceManager::GetSprite_Star(row, isBig);
    }

    Ref<Image> starImage;
    bool isBig = false;
    FIELDS(CompGUIViewCharStar, starImage, isBig);
};
COMPONENT(CompGUIViewCharStar);

class CompGUIViewCharThumbNail : public DragonRowView<> {
    // A missing name is passed on as an empty one, so the picture is always assigned anew and that
    // of the row before does not stay, unlike in the attribute views above.
    void Draw(const SubTableItem_Character& row) override {
        if (thumbNailImage) thumbNailImage->picture = ResourceManager::Get_Sprite(row.thumbNailName.value_or(""));
    }

    Ref<Image> thumbNailImage;
    FIELDS(CompGUIViewCharThumbNail, thumbNailImage);
};
COMPONENT(CompGUIViewCharThumbNail);

/// The large picture of its description, which is let go while it is hidden. As designed: until then it stays, whoever
/// else is shown.
class CompGUIViewDescTexture : public DragonRowView<OnNull::Forget> {
    void Draw(const SubTableItem_Character& row) override {
        // Loads only while nothing is shown, so drawing again costs no second load. The next load
        // needs the name to be emptied first, which OnDisable does.
        if (rawImage->ShownName().empty()) rawImage->ShowNamed(JResources::LoadTexture(row.descTextureName, Object()));
    }
    // Clearing the name does two things: it lets the large picture go, and it opens the test in
    // Draw, so that the next dragon gets its own picture.
    void OnDisable() override {
        DragonRowView::OnDisable();
        rawImage->ShowNamed("");
    }

    Ref<RawImage> rawImage;
    FIELDS(CompGUIViewDescTexture, rawImage);
};
COMPONENT(CompGUIViewDescTexture);

/// The dragon itself. It is built anew when it is bound again after it was hidden.
class CompGUIViewCharModel : public DragonRowView<> {
    void Keep(std::string_view charId) override {
        // Has to be compared before the base stores the new id; afterwards the two would always be
        // equal and Draw would never build a model. Draw relies on this flag, so Keep must have
        // run before it.
        _isSame = charId == CharId();
        DragonRowView::Keep(charId);
    }
    void Draw(const SubTableItem_Character& row) override {
        // Binding the same dragon again keeps the model that already stands there, instead of
        // tearing it down and loading it anew.
        if (_isSame) return;
        // The old model goes before the new one is built, so the two never stand side by side.
        jShow3DPrefab->Destroy_ParentGo();
        jShow3DPrefab->Init(row.HighModelResourcePath());
    }
    void OnDisable() override {
        DragonRowView::OnDisable();
        // Forgets the id because the model is destroyed below. If "a" is bound, hidden and bound
        // again, Keep compares "a" with "", finds them different, and Draw builds the model.
        // Without this line _isSame would be true and the place would stay bare. The base method
        // is called by name, so the override does not run and _isSame is left alone.
        DragonRowView::Keep("");
        if (jShow3DPrefab) jShow3DPrefab->Destroy_ParentGo();
    }

    Ref<JShow3DPrefab> jShow3DPrefab;
    bool _isSame = false;
    FIELDS(CompGUIViewCharModel, jShow3DPrefab);
};
COMPONENT(CompGUIViewCharModel);

// Words

class CompGUIViewCharName : public DragonRowView<> {
    void Draw(const SubTableItem_Character& row) override { nameText->text = row.CharacterName(); }

    Ref<Label> nameText;
    FIELDS(CompGUIViewCharName, nameText);
};
COMPONENT(CompGUIViewCharName);

class CompGUIViewCharDesc : public DragonRowView<OnNull::Forget> {
    // A row without a description empties the label, so the text of the dragon before does not
    // stay.
    void Draw(const SubTableItem_Character& row) override { descText->text = row.StrDesc().value_or(""); }

    Ref<Label> descText;
    FIELDS(CompGUIViewCharDesc, descText);
};
COMPONENT(CompGUIViewCharDesc);

// Looks

class CompGUIViewCharOptionalState : public DragonRowView<> {
    // One rule with its look. Each value counts only while the flag before it is on, so a rule
    // with no flags suits every row and hides all rules after it in the list.
    struct OptionalState {
        bool checkCharacterType = false;
        CharacterType characterType = CharacterType::Common;
        bool checkStar = false;
        int32_t star = 0;
        bool checkRarity = false;
        RarityId rarityId = RarityId::None;
        GUIState state;

        // With only checkStar on and star at 5, every row of 5 stars suits, whatever its type and
        // rarity.
        bool Suits(const SubTableItem_Character& row) const {
            return (!checkCharacterType || row.characterType == characterType) &&
                   (!checkStar || row.starCount == star) && (!checkRarity || row.rarityId == rarityId);
        }
        FIELDS(OptionalState, checkCharacterType, characterType, checkStar, star, checkRarity, rarityId, state);
    };

    void Draw(const SubTableItem_Character& row) override {
        // Looks through the rules in list order. The end has to be tested before first->state is
        // read, since it points at no rule; an empty list takes this way too and gives
        // fallbackState.
        const auto first =
            std::ranges::find_if(optionalState_List, [&](const auto& option) { return option.Suits(row); });
        (first == optionalState_List.end() ? fallbackState : first->state).Apply();
    }

    GUIState fallbackState;
    std::vector<OptionalState> optionalState_List;  // the first that suits counts
    FIELDS(CompGUIViewCharOptionalState, fallbackState, optionalState_List);
};
COMPONENT(CompGUIViewCharOptionalState);

/// Marks the chosen one of a list, whose screen says which that is.
class CompGUIViewCharSelector : public CompGUIView,
                                public ISet<const DataCharacter*>,
                                public ISet<const SubTableItem_Character*> {
public:
    const std::string& CharId() const { return _charId; }
    bool Selected() const { return _selected; }
    // The only way the mark changes. The screen compares CharId() with its choice and calls this
    // on each element, also to take a mark away.
    void SetSelected(bool isSelected) {
        _selected = isSelected;
        Refresh();
    }

    // Stores the id and nothing more: an element that is bound to another dragon keeps its mark
    // until SetSelected is called. The player's record and the table row fill the same id, so the
    // one bound last counts.
    void Set(const DataCharacter* dragon) override {
        if (dragon) _charId = dragon->characterId;
    }
    void Set(const SubTableItem_Character* row) override {
        if (row) _charId = row->id;
    }
    void Refresh() override { (_selected ? selectState : deselectState).Apply(); }

private:
    GUIState selectState, deselectState;
    std::string _charId;
    bool _selected = false;
    FIELDS(CompGUIViewCharSelector, selectState, deselectState);
};
COMPONENT(CompGUIViewCharSelector);

// What hands a part of the dragon on

class CompGUIViewCharRarity : public RecordView<DataCharacter> {
    // Shows nothing itself; it passes the dragon's rarity row on to its own object, for views that
    // know only rarities.
    void Draw(const DataCharacter& dragon) override {
        HandTo<const SubTableItem_Rarity*>(Object(), dragon.CharSubTableItem().RaritySubTableItem);
    }
    FIELDS(CompGUIViewCharRarity);
};
COMPONENT(CompGUIViewCharRarity);

class CompGUIViewCharSkillGroup : public RecordView<DataCharacter> {
    // A dragon without an evolution set leaves the group as it was. The skills are set first, so
    // that the dragon and its line are then spread over the group as it is filled for this dragon.
    void Draw(const DataCharacter& dragon) override {
        const DataEvolutionSet* line = dragon.DataEvolSet();
        if (!line) return;
        skillGroup->Set(line->Get_DataSkill_List());
        skillGroup->SpreadSet<const DataCharacter*>(&dragon);
        skillGroup->SpreadSet<const DataEvolutionSet*>(line);
    }

    Ref<CompGUISkillGroup> skillGroup;
    FIELDS(CompGUIViewCharSkillGroup, skillGroup);
};
COMPONENT(CompGUIViewCharSkillGroup);

}  // namespace
