#include <map>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Rarity.h"
#include "client/reserve/views/ContentRows.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/views/ISet.h"
#include "tests/gallery/Samples.h"

namespace {

/// Dragon lines that are unknown, young, hurt and at their limit, and fully grown, as their views show them.
class LineSheet : public Component {
public:
    void OnStart() override {
        auto& dragons = ChangePlayerData().Get<SubPlayerData_Character>();
        const std::vector great = GreatLines();
        for (size_t i = 0; i < line.size(); ++i) {
            std::optional<HighCeiling> ceiling;
            if (i == 2) ceiling.emplace();
            DataEvolutionSet& shown = *great.at(great.size() / 2 + i);
            const int32_t levels[] = {1, 12, shown.LimitLevel(), shown.MaxLevel()};
            shown.isHave = i > 0;
            shown.count = int32_t(i);
            shown.level = levels[i];
            shown.wasAttackCount = i == 2;
            dragons.Refresh_CachedEnabledDataHoldEffect_List();
            Bind<const DataEvolutionSet*>(*line[i], &shown);
        }
    }

private:
    std::vector<Ref<GameObject>> line;

    FIELDS(LineSheet, line);
};
COMPONENT(LineSheet);

/// What the views of a dragon say of a common one, and of one of each rarity.
class PortraitSheet : public Component {
public:
    void OnStart() override {
        std::map<RarityId, const DataCharacter*> shown;
        for (const auto& [id, one] : MyPlayerData().Get<SubPlayerData_Character>().dataEvolSet_Dic)
            shown.emplace(one.RarityId(), one.Get_BestDataCharacter());
        for (const auto& [rarity, dragon] : shown) Bind<const DataCharacter*>(*portrait.at(size_t(rarity)), dragon);
    }

private:
    std::vector<Ref<GameObject>> portrait;

    FIELDS(PortraitSheet, portrait);
};
COMPONENT(PortraitSheet);

/// What marks say of no dragon, and of one that is unknown, young or fully grown, and times by the device's clock.
class MarkSheet : public Component {
public:
    void OnStart() override {
        const std::vector great = GreatLines();
        for (size_t i = 1; i < dragon.size(); ++i) {
            DataEvolutionSet& shown = *great.at(great.size() / 2 - i);
            shown.isHave = i > 1;
            shown.count = i > 1 ? 3 : 0;
            shown.level = i == 3 ? shown.MaxLevel() : 12;
            for (DataSkill* skill : shown.Get_DataSkill_List()) skill->Apply_Set_Level(i == 3 ? skill->MaxLevel() : 1);
            Bind<const DataCharacter*>(*dragon[i], shown.Get_BestDataCharacter());
        }
    }

private:
    std::vector<Ref<GameObject>> dragon;

    FIELDS(MarkSheet, dragon);
};
COMPONENT(MarkSheet);

/// Elements, rarities and stats, and what is chosen or open.
class FactSheet : public Component {
public:
    void OnStart() override {
        const std::span rarities = Tables().Get<SubTable_Rarity>().Rows();
        for (size_t i = 0; i < rarity.size(); ++i) Bind<const SubTableItem_Rarity*>(*rarity[i], &rarities[i]);
        const auto& lines = MyPlayerData().Get<SubPlayerData_Character>().dataEvolSet_Dic;
        Bind<const Stat*>(*stats, &lines.begin()->second.TotalStat);
    }

private:
    std::vector<Ref<GameObject>> rarity;
    Ref<GameObject> stats;

    FIELDS(FactSheet, rarity, stats);
};
COMPONENT(FactSheet);

/// Chances that stand in the template.
class ChanceSheet : public Component {
public:
    void OnStart() override {
        for (const Ref<CompGUIRouletteChanceItem>& prize : wheel) prize->Refresh();
    }

private:
    std::vector<Ref<CompGUIRouletteChanceItem>> wheel;

    FIELDS(ChanceSheet, wheel);
};
COMPONENT(ChanceSheet);

}  // namespace
