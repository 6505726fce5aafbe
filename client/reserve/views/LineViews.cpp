// What a dragon line is, and rows of lines and of their dragons.

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/Util/Game/LocalizedFormatter.h"
#include "client/data/player/dragons/CompCharStatManager.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/tables/dragons/SubTable_Attribute.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_Evolution.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Rarity.h"
#include "client/reserve/framework/AttributeIcons.h"
#include "client/reserve/views/LevelView.h"
#include "client/ui/dragon/CompGUIEvolProgress.h"
#include "client/ui/framework/hud/CompGUIAssetGroup.h"
#include "client/ui/framework/lists/CompElementGroup.h"
#include "client/ui/framework/states/GUIState.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "client/ui/views/RecordView.h"
#include "engine/values/StableSort.h"

namespace {

using LineView = RecordView<DataEvolutionSet>;
using LineList = std::vector<const DataEvolutionSet*>;

// A step of evolution, the same for all lines

class CompGUIViewEvolBg : public CompGUIView, public ISet<const SubTableItem_Evolution*> {
    void Set(const SubTableItem_Evolution* row) override {
        // Null leaves the picture of the earlier stage in place.
        if (!row) return;
        // Only the id is kept, so a later Refresh can fetch the picture again without the row.
        _evolutionId = row->evolutionId;
        Refresh();
    }
    void Refresh() override {
        if (!_evolutionId.empty()) bgImage->picture = ResourceManager::GetSprite_EvolutionBg(_evolutionId);
    }

    Ref<Image> bgImage;
    std::string _evolutionId;
    FIELDS(CompGUIViewEvolBg, bgImage);
};
COMPONENT(CompGUIViewEvolBg);

// Keeps the finished name and not the row, so Refresh writes the same text until another row is
// set. A Refresh before the first Set writes an empty text.
class CompGUIViewEvolName : public CompGUIView, public ISet<const SubTableItem_Evolution*> {
    void Set(const SubTableItem_Evolution* row) override {
        if (!row) return;
        _evolName = row->EvolutionName();
        Refresh();
    }
    void Refresh() override { nameText->text = _evolName; }

    Ref<Label> nameText;
    std::string _evolName;
    FIELDS(CompGUIViewEvolName, nameText);
};
COMPONENT(CompGUIViewEvolName);

// A line, or its row

/// Reads the first dragon of a line, whether it is bound to the player's record or to the row. Null changes nothing.
class FirstCharView : public CompGUIView,
                      public ISet<const DataEvolutionSet*>,
                      public ISet<const SubTableItem_EvolutionSet*> {
public:
    void Set(const DataEvolutionSet* line) override {
        // Both bindings end in the overload for the row, so a line and its row lead to the same
        // dragon.
        if (line) Set(&line->SubTableItem());
    }
    void Set(const SubTableItem_EvolutionSet* row) override {
        // A row without a first dragon is treated like null: the view keeps the dragon it had.
        if (!row || !row->UnitCharItem()) return;
        _charId = row->UnitCharItem()->id;
        Refresh();
    }
    // Looks the dragon up by its id on every call, and draws only if the table has a row for it.
    // Until a Set has stored an id, there is no lookup at all.
    void Refresh() override {
        const auto* first = _charId.empty() ? nullptr : Tables().Get<SubTable_Character>().Get_Item(_charId);
        if (first) Draw(*first);
    }

private:
    // Called only with a row that was found, so an override needs no null check for the dragon
    // itself.
    virtual void Draw(const SubTableItem_Character& first) = 0;

    std::string _charId;
};

class CompGUIViewEvolSetAttribute : public FirstCharView {
    void Draw(const SubTableItem_Character& first) override {
        // A dragon without a main attribute leaves the icon as it is.
        if (first.mainAttributeId.empty()) return;
        iconImage->picture = ResourceManager::GetSprite_AttributeIcon(first.mainAttributeId);
    }

    Ref<Image> iconImage;
    FIELDS(CompGUIViewEvolSetAttribute, iconImage);
};
COMPONENT(CompGUIViewEvolSetAttribute);

class CompGUIViewEvolSetName : public FirstCharView {
    void Draw(const SubTableItem_Character& first) override {
        // The name is an argument of the formatter and is not written directly, so the formatter,
        // itself a field, decides the final text.
        if (nameText) nameText->text = formatter.LocalizedFormat(first.CharacterName());
    }

    Ref<Label> nameText;
    LocalizedFormatter formatter;
    FIELDS(CompGUIViewEvolSetName, nameText, formatter);
};
COMPONENT(CompGUIViewEvolSetName);

// Numbers

class CompGUIViewEvolSetLevel : public LevelView,
                                public ISet<const DataEvolutionSet*>,
                                public IDataEventEvolutionSet_ExpStepUp {
    void Set(const DataEvolutionSet* line) override {
        if (!line) return;
        // Must come before Refresh, which draws from Level() and never looks at the line.
        SetLevel(line->Level());
        Refresh();
    }
    // Draw also sets the bar to 0, so a plain bind or Refresh shows the level with an empty bar.
    void Refresh() override { Draw(FormatValue(Level())); }
    void OnEvolustionSetExpStepUp(const DataEvolutionSet* line) override {
        // Takes the way of the slide instead of Draw. On a step from 4 to 5 the bar runs from 0 to
        // 1 under the old text, and 5 appears when the director reports the end. Level() is 5 from
        // the start, so a Refresh in between would write 5 at once and empty the bar.
        if (line) StepUpTo(line->Level());
    }
    FIELDS(CompGUIViewEvolSetLevel);
};
COMPONENT(CompGUIViewEvolSetLevel);

class CompGUIViewEvolSetLevelUpCost : public LineView, public IDataEventEvolutionSet_LevelChanged {
    // The cost is asked of the line at each Draw and is not kept, so a change of level only has to
    // set the line again to replace the old cost.
    void Draw(const DataEvolutionSet& line) override { costAssetGroup->Set(line.Get_LevelUpCost()); }
    void OnEvolutionSetLevelChanged(const DataEvolutionSet* line) override { Set(line); }

    Ref<CompGUIAssetGroup> costAssetGroup;
    FIELDS(CompGUIViewEvolSetLevelUpCost, costAssetGroup);
};
COMPONENT(CompGUIViewEvolSetLevelUpCost);

class CompGUIViewEvolSetPowerAmount : public LineView, public IDataEventEvolutionSet_StatChanged {
    void Draw(const DataEvolutionSet& line) override {
        const DataCharacter* best = line.Get_BestDataCharacter();
        // Without a best dragon the power is 0. The cast further down cuts the fraction off and
        // does not round: 1234.9 is handed on as 1234.
        const auto power = best ? float(CompCharStatManager::Get_DataCharPowerAmount(*best)) : 0;
        powerAmountText->text = CompGUINumberSimplyManager::ApplyNumberSimply(int64_t(power));
    }
    void OnStatChanged(const DataEvolutionSet* line) override { Set(line); }

    Ref<Label> powerAmountText;
    FIELDS(CompGUIViewEvolSetPowerAmount, powerAmountText);
};
COMPONENT(CompGUIViewEvolSetPowerAmount);

class CompGUIViewEvolSetTotalSkillLevel : public LineView, public IDataEventEvolutionSet_SkillLevelChanged {
    void Set(const DataEvolutionSet* line) override {
        // Null stops here and does not reach LineView::Set, so the total already shown stays.
        if (line) LineView::Set(line);
    }
    void Draw(const DataEvolutionSet& line) override {
        const int32_t level = line.Get_TotalSkillLevel();
        // With useFormat the formatter decides the wording around the number; otherwise the number
        // stands alone.
        skillTotalLevelText->text = useFormat ? formatter.LocalizedFormat(level) : FormatValue(level, "N0");
    }
    void OnSkillLevelChanged(const DataEvolutionSet* line) override { Set(line); }

    Ref<Label> skillTotalLevelText;
    bool useFormat = false;
    LocalizedFormatter formatter;
    FIELDS(CompGUIViewEvolSetTotalSkillLevel, skillTotalLevelText, useFormat, formatter);
};
COMPONENT(CompGUIViewEvolSetTotalSkillLevel);

// Looks

class CompGUIViewEvolSetState : public LineView,
                                public IDataEventEvolutionSet_LevelChanged,
                                public IDataEventBasic_GoddessLevelChanged {
    // The maximum is tested before the limit, so a line that meets both gets levelMaxState. What
    // meets neither is left for normalState.
    void Draw(const DataEvolutionSet& line) override {
        (line.IsMaxLevel() ? levelMaxState : line.IsLimitLevel() ? levelLimitState : normalState).Apply();
    }
    // The line that comes with the news is ignored, and the goddess level brings none. Both
    // handlers only have the bound line drawn again, which asks for its maximum and limit afresh.
    void OnEvolutionSetLevelChanged(const DataEvolutionSet*) override { Refresh(); }
    void OnGoddessLevelChanged() override { Refresh(); }

    GUIState normalState, levelLimitState, levelMaxState;
    FIELDS(CompGUIViewEvolSetState, normalState, levelLimitState, levelMaxState);
};
COMPONENT(CompGUIViewEvolSetState);

class CompGUIViewEvolSetCountState : public LineView {
    // The choice rests on the line's isHave flag alone, not on a number of dragons.
    void Draw(const DataEvolutionSet& line) override { (line.isHave ? hasState : zeroState).Apply(); }

    GUIState zeroState, hasState;
    FIELDS(CompGUIViewEvolSetCountState, zeroState, hasState);
};
COMPONENT(CompGUIViewEvolSetCountState);

// Nobody serves anybody, so these two have one look each.

class CompGUIViewEvolSetBindState : public LineView {
    // Reads nothing from the line, so it makes no difference which one is bound.
    void Draw(const DataEvolutionSet&) override { bindableState.Apply(); }

    GUIState bindableState, hasMasterState, hasServantState, hasChronicleState;
    FIELDS(CompGUIViewEvolSetBindState, bindableState, hasMasterState, hasServantState, hasChronicleState);
};
COMPONENT(CompGUIViewEvolSetBindState);

class CompGUIViewEvolSetOpenedServantSlotCountState : public LineView {
    void Draw(const DataEvolutionSet&) override { openedCount0.Apply(); }

    GUIState openedCount0, openedCount1More;
    FIELDS(CompGUIViewEvolSetOpenedServantSlotCountState, openedCount0, openedCount1More);
};
COMPONENT(CompGUIViewEvolSetOpenedServantSlotCountState);

/// No star of a constellation is lit yet.
class CompGUIViewConstellationGroup : public LineView {
    void Draw(const DataEvolutionSet& line) override {
        // Lines of any other rarity are left untouched: their texts and bar are neither zeroed nor
        // hidden here.
        if (line.RarityId() != RarityId::Chronicle) return;
        for (const Ref<Label>& text : {currCountText, totalCountText}) text->text = "0";
        progress->fill = 0;
    }

    Ref<Image> progress;
    Ref<Label> currCountText, totalCountText;
    FIELDS(CompGUIViewConstellationGroup, progress, currCountText, totalCountText);
};
COMPONENT(CompGUIViewConstellationGroup);

// What hands a part of the line on

class CompGUIViewEvolSetMajorChar : public LineView {
    void Draw(const DataEvolutionSet& line) override {
        // The dragon goes to this view's own object, so views of a single dragon can sit beside
        // views of the line and be fed by the same bind.
        HandTo<const DataCharacter*>(Object(), line.MajorDataCharacter());
    }
    FIELDS(CompGUIViewEvolSetMajorChar);
};
COMPONENT(CompGUIViewEvolSetMajorChar);

class CompGUIViewEvolSetBestChar : public LineView {
    void Draw(const DataEvolutionSet& line) override {
        // The best dragon goes to an object of its own, and without that object nothing happens.
        // Other views here test this dragon for null; this one hands it on as it comes, so the
        // receivers have to cope with null.
        if (charGo) HandTo<const DataCharacter*>(*charGo, line.Get_BestDataCharacter());
    }

    Ref<GameObject> charGo;
    FIELDS(CompGUIViewEvolSetBestChar, charGo);
};
COMPONENT(CompGUIViewEvolSetBestChar);

// Rows

/// The dragons of a line, stage by stage.
class CompGUIViewEvolSetCharGroup : public LineView {
public:
    std::vector<Ref<GameObject>> Get_CharIcon_List() const { return charIconGroup->Get_Element_List(true); }

private:
    void Draw(const DataEvolutionSet& line) override {
        // One element is asked for each stage, and both lists are then read with the same index,
        // so element 0 stands for the first stage. The loop counts elements but also indexes
        // stages, so the group must not return more elements than it was asked for.
        const std::span stages = line.DataCharacter_List();
        const auto elements = charIconGroup->Get_Element_List(int32_t(stages.size()), false, true);
        for (size_t i = 0; i < elements.size(); ++i) {
            // The line is handed over first, so it is already there when the views of the dragon
            // are bound.
            HandTo<const DataEvolutionSet*>(*elements[i], &line);
            Bind<const DataCharacter*>(*elements[i], stages[i]);
        }
    }

    Ref<CompElementGroup> charIconGroup;
    FIELDS(CompGUIViewEvolSetCharGroup, charIconGroup);
};
COMPONENT(CompGUIViewEvolSetCharGroup);

/// What its dragons do for all others, each effect once. Only those in force are seen, unless it shows all.
class CompGUIViewEvolSetHoldEffectGroup : public LineView {
    void Draw(const DataEvolutionSet& line) override {
        const auto& store = MyPlayerData().Get<SubPlayerData_Character>();
        // Built before the elements are fetched, because its size decides how many the group has
        // to supply.
        const std::vector effects = EffectsOf(line);
        const auto elements = elementGroup->Get_Element_List(int32_t(effects.size()), false, true);
        for (size_t i = 0; i < elements.size(); ++i) {
            HandTo<const DataHoldEffect*>(*elements[i], effects[i]);
            // Sets both cases and does not merely hide, so an element switched off by an earlier
            // draw comes back once its effect is in force. A hidden element has still been handed
            // its effect. With showAll the active state is left as the group gave it.
            if (!showAll) elements[i]->SetActive(store.IsActiveHoldEffect(*effects[i]));
        }
    }
    // Gives one effect for each holdEffectId, in the order of the stages; the first stage that
    // carries an id wins. Stages with A, none, A and B give two entries: A from the first stage
    // and B from the fourth. The pointers lead to the dragons' own effects, so the list must not
    // outlive them.
    static std::vector<const DataHoldEffect*> EffectsOf(const DataEvolutionSet& line) {
        std::vector<const DataHoldEffect*> effects;
        for (const DataCharacter* stage : line.DataCharacter_List()) {
            if (!stage->dataHoldEffect) continue;
            const std::string_view id = stage->dataHoldEffect->holdEffectId;
            if (!std::ranges::count(effects, id, &DataHoldEffect::holdEffectId))
                effects.push_back(&*stage->dataHoldEffect);
        }
        return effects;
    }

    bool showAll = false;
    Ref<CompElementGroup> elementGroup;
    FIELDS(CompGUIViewEvolSetHoldEffectGroup, showAll, elementGroup);
};
COMPONENT(CompGUIViewEvolSetHoldEffectGroup);

// Collects the lines of the player's store that pass the test, in the order in which the store
// yields them; callers that need another order sort afterwards. The pointers lead into the store
// itself, so they are meant for use at once and not for keeping.
LineList LinesThat(auto pass) {
    LineList lines;
    for (const auto& [id, line] : MyPlayerData().Get<SubPlayerData_Character>().dataEvolSet_Dic) {
        if (pass(line)) lines.push_back(&line);
    }
    return lines;
}

// Gives the element back, so that a caller can bind the line and hand the same element more in one
// expression.
Ref<GameObject> BindLine(Ref<GameObject> element, const DataEvolutionSet* line) {
    Bind<const DataEvolutionSet*>(*element, line);
    return element;
}

/// All lines of a type and an element, common ones first.
class CompGUIViewEvolSetGroup : public CompGUIView, public ISet<const SubTableItem_Attribute*> {
    void Set(const SubTableItem_Attribute* element) override {
        if (!element) return;
        // Replaces the value a template may have given this field. It narrows the list only while
        // useAttributeId is on; null keeps the current one.
        attributeId = element->attributeId;
        Refresh();
    }
    void Refresh() override {
        // Each condition counts only while its flag is on. With both flags off every line passes;
        // with useAttributeId alone the attribute must match and the type is free.
        LineList lines = LinesThat([this](const DataEvolutionSet& line) {
            return (!useCharacterType || line.CharacterType() == characterType) &&
                   (!useAttributeId || line.AttributeId() == attributeId);
        });
        // Lower indexes come first, and lines of equal rarity keep the order of the store: 2, 1, 2
        // becomes 1, 2, 2, with the two 2s in their old order.
        StableSort(lines, RarityOf);
        const auto elements = evolsetGroup->Get_Element_List(int32_t(lines.size()), false, true);
        for (size_t i = 0; i < elements.size(); ++i) {
            // BindLine is an argument here, so the line is bound before the major dragon is handed
            // to the same element.
            HandTo<const DataCharacter*>(*BindLine(elements[i], lines[i]), lines[i]->MajorDataCharacter());
        }
    }
    static int32_t RarityOf(const DataEvolutionSet* line) {
        const DataCharacter* major = line->MajorDataCharacter();
        // A line without a major dragon, or whose dragon has no rarity row, counts as 0 and so
        // stands before all lines with a positive index.
        const auto* rarity = major ? major->CharSubTableItem().RaritySubTableItem : nullptr;
        return rarity ? rarity->index : 0;
    }

    std::string attributeId;
    Ref<CompElementGroup> evolsetGroup;

protected:
    // Protected, so that a subclass can preset the filter in its constructor.
    bool useCharacterType = false, useAttributeId = false;
    CharacterType characterType = CharacterType::Common;
    FIELDS(CompGUIViewEvolSetGroup, useCharacterType, characterType, useAttributeId, attributeId, evolsetGroup);
};
COMPONENT(CompGUIViewEvolSetGroup);

/// The great dragons of an element, as what could be given for a summon.
class CompGUIViewSummonMaterialEvolSetGroup : public CompGUIViewEvolSetGroup {
public:
    // The base's defaults are already in place when this body runs, so these values replace them.
    // Filtering, sorting and binding stay those of the base. The attribute itself is not preset:
    // Set brings it, and until then lines are compared with whatever attributeId holds.
    CompGUIViewSummonMaterialEvolSetGroup() {
        useCharacterType = useAttributeId = true;
        characterType = CharacterType::Uncommon;
    }
    FIELDS(CompGUIViewSummonMaterialEvolSetGroup);
};
COMPONENT(CompGUIViewSummonMaterialEvolSetGroup);

/// Those that could serve the bound line, the strongest first.
class CompGUIViewBindableEvolSetGroup : public LineView {
    void Draw(const DataEvolutionSet& master) override {
        // A line bound before the view runs draws no list here, so the list needs another draw
        // once it is running.
        if (!IsRunning()) return;
        const int32_t neededStars = Tables().Get_ConfigInt(ConfigId::ServantNeedStar);
        // A candidate must be owned, must not be the bound line itself, and its best dragon must
        // reach the configured stars. If 5 are needed, 5 pass and 4 do not. The test of best has
        // to stand before the one that reads its stars, since a line may have no best dragon.
        LineList lines = LinesThat([&](const DataEvolutionSet& line) {
            const DataCharacter* best = line.Get_BestDataCharacter();
            return line.isHave && best && line.evolSetId != master.evolSetId &&
                   best->CharSubTableItem().starCount >= neededStars;
        });
        // The sort puts small keys first, so the power is negated: 100, 300, 200 become -100,
        // -300, -200 and come out as 300, 200, 100. Lines of equal power keep the order of the
        // store.
        StableSort(lines, [](const DataEvolutionSet* line) { return -line->TotalPower; });
        const auto elements = elementGroup->Get_Element_List(int32_t(lines.size()), false, true);
        for (size_t i = 0; i < elements.size(); ++i) BindLine(elements[i], lines[i]);
    }

    Ref<CompElementGroup> elementGroup;
    FIELDS(CompGUIViewBindableEvolSetGroup, elementGroup);
};
COMPONENT(CompGUIViewBindableEvolSetGroup);

/// A line that could be given for a summon.
class CompGUISummonMaterialItem : public Component, public ISet<const DataEvolutionSet*> {
    void Set(const DataEvolutionSet* line) override {
        // Folds two cases into one: a null line and a line without a best dragon both leave the
        // item as it was. Past the return, line is known to be non-null too.
        const DataCharacter* best = line ? line->Get_BestDataCharacter() : nullptr;
        if (!best) return;
        HandTo<const DataCharacter*>(*charGo, best);
        // Only this part may be missing. The other three are used without a test, so a template
        // has to fill them.
        if (evolProgress) {
            evolProgress->Set(line->evolSetId);
            evolProgress->Refresh();
        }
        nameText->text = best->CharSubTableItem().CharacterName();
        // The id has to be in place before Refresh, which draws the icon from it.
        attributeIcon->attributeId = best->CharSubTableItem().mainAttributeId;
        attributeIcon->Refresh();
    }

    Ref<GameObject> charGo;
    Ref<CompGUIEvolProgress> evolProgress;
    Ref<Label> nameText;
    Ref<CompGUIAttributeIcon> attributeIcon;
    FIELDS(CompGUISummonMaterialItem, charGo, evolProgress, nameText, attributeIcon);
};
COMPONENT(CompGUISummonMaterialItem);

}  // namespace
