#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/reserve/views/CompGUISkillInfo.h"
#include "tests/gallery/Samples.h"

namespace {

/// The skills of a dragon that has learned something and of one that has not, and what views say of a single skill.
class SkillSheet : public Component {
public:
    void OnStart() override {
        const std::vector great = GreatLines();
        Train(*great[0], {4, 0, 2});
        Train(*great[1], {0, 0, 0});
        for (size_t i = 0; i < panel.size(); ++i) panel[i]->SetAndRefresh(*great.at(i)->Get_BestDataCharacter());

        DataEvolutionSet& line = *great[2];
        const std::span skills = line.Get_DataSkill_List();
        Train(line, {0, 3, skills.back()->MaxLevel()});
        for (size_t i = 0; i < skill.size(); ++i) {
            const DataSkill* shown = skills[5 * i % skills.size()];
            Bind<const DataSkill*>(*skill[i], shown);
            // The first stage has not the last skill yet.
            Bind<const DataCharacter*>(*skill[i], i == 2 ? line.MajorDataCharacter() : line.Get_BestDataCharacter());
        }
    }

private:
    static void Train(DataEvolutionSet& line, std::array<int32_t, 3> levels) {
        line.isHave = true;
        const std::span skills = line.Get_DataSkill_List();
        for (size_t i = 0; i < skills.size(); ++i) skills[i]->Apply_Set_Level(levels[i % levels.size()]);
    }
    void OnClickTrain() {
        DataSkill& first = *GreatLines()[0]->Get_DataSkill_List()[0];
        first.Apply_Level_Up(1);
    }

    std::vector<Ref<CompGUISkillInfo>> panel;
    std::vector<Ref<GameObject>> skill;

    FIELDS(SkillSheet, panel, skill);
    ACTIONS(SkillSheet, OnClickTrain);
};
COMPONENT(SkillSheet);

}  // namespace
