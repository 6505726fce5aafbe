/*
 * Fills charts of chances from numbers that the templates hold. A Refresh writes its own texts
 * first and then fills a group with one element for each entry. Two charts also work out numbers
 * on the way: a chance item can split its value among its children, and the chart of a grade
 * shares out what its fixed chances leave.
 */
#include "client/reserve/screens/ChanceCharts.h"

#include "client/DOduradira/Figures.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/ui/framework/Parts.h"

COMPONENT(CompGUIChanceItem);
COMPONENT(CompGUIDragonChanceChartPerRarity);
COMPONENT(CompGUIEventDragonChanceItem);
COMPONENT(CompGUIEventDragonChance);
COMPONENT(CompGUIEssenceChance);

namespace {

// An element without an object of that name is left as it is, so a template may do without one of
// the texts.
void WriteIn(GameObject& element, std::string_view name, std::string text) {
    const Ref<GameObject> object = element.FindBelow(name);
    if (object) Write(object->GetComponent<Label>(), std::move(text));
}

}  // namespace

void CompGUIChanceItem::Refresh() {
    Write(chanceNameText, chanceName);
    Write(chanceValueText, Format(chanceFormat, {chanceValue}));
    for (const Ref<CompGUIChanceItem>& child : GetChilds(childCount)) {
        // The share must be set before the child refreshes, as the child writes it and may split
        // it further. With 75 and three children each gets 25. With a count of 0 the list is empty
        // and nothing is divided.
        if (controlChild) child->chanceValue = chanceValue / float(childCount);
        child->Refresh();
    }
}

// Fixed chances are taken off the grade's chance first, and the others share the rest evenly. With
// 75 percent, five dragons and two fixed at 20 and 10, the other three get (75 - 30) / 3 = 15
// each.
void CompGUIDragonChanceChartPerRarity::Distribute() {
    float rest = rarityChance;
    for (const DragonChanceData& fixed : fixedDragonChanceDataArray) rest -= fixed.chance;
    // Counts on each fixed dragon standing once in both arrays; otherwise the shares do not add up
    // to the rest.
    const auto sharing = std::ssize(dragonChanceDataArray) - std::ssize(fixedDragonChanceDataArray);
    for (DragonChanceData& dragon : dragonChanceDataArray) {
        const auto fixed = std::ranges::find(fixedDragonChanceDataArray, dragon.charId, &DragonChanceData::charId);
        dragon.chance = fixed != fixedDragonChanceDataArray.end() ? fixed->chance
                        : sharing > 0                             ? rest / float(sharing)
                                                                  : 0;
    }
}

void CompGUIDragonChanceChartPerRarity::Refresh() {
    Write(rarityNameText, rarityName);
    Write(rarityChanceText, Format(rarityChanceFormat, {rarityChance}));
    // Has to come before the lines are filled, since they show the chances it computes. Without it
    // the chances from the template are shown as they are.
    if (distributeToDragonChance) Distribute();
    if (!itemGroup) return;
    Fill(itemGroup, dragonChanceDataArray, [this](GameObject& element, const DragonChanceData& data) {
        if (const auto* dragon = Tables().Get<SubTable_Character>().Get_Item(data.charId))
            WriteIn(element, "NameText", dragon->CharacterName());
        WriteIn(element, "ChanceText", Format(dragonChanceFormat, {data.chance}));
    });
}

void CompGUIEventDragonChanceItem::Set(const Data& data) {
    charNameText->text = data.charName;
    // The data holds fractions and the text shows percent: 0.015 becomes 1.5.
    oldChanceText->text = PercentText(data.oldChance * 100, "0.###") + " →";
    newChanceText->text = PercentText(data.newChance * 100, "0.###");
    stateGroup->Apply(data.tag);
}

void CompGUIEventDragonChance::Refresh() { Fill(itemGroup, dragonChanceDataList, &CompGUIEventDragonChanceItem::Set); }

void CompGUIEssenceChance::OnAwake() {
    if (overrideOnAwake) Refresh();
}

void CompGUIEssenceChance::Refresh() {
    // The number of stars is not handed on: the array only sets how many lines there are, and each
    // line shows what its own template says.
    Fill(chanceItemGroup, starArray, [](CompGUIChanceItem& line, int32_t) { line.Refresh(); });
}
