// Parts of the clans' screens that only a template names.

#include "client/ui/clan/ClanSkills.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/views/CompGUIView.h"

/// One effect of a skill, as a line.
class ClanSkillActiveBuffItem : public CompGUIView {
public:
    void Set(const SubTableItem_ClanSkillEffect* effectItem, int32_t effectIndex) {
        Write(txtDesc, ClanSkills::BuildDescription(effectItem, effectIndex));
    }
    void Refresh() override {}

private:
    Ref<Label> txtDesc;

    FIELDS(ClanSkillActiveBuffItem, txtDesc);
};
COMPONENT(ClanSkillActiveBuffItem);

// Clans conquer each other without screens of their own: these only mark their objects.

// clang-format off
class CompGUIGuildConquestBattle : public Component { FIELDS(CompGUIGuildConquestBattle); };
class CompGUIGuildConquestEnemyUserItem : public Component { FIELDS(CompGUIGuildConquestEnemyUserItem); };
class CompGUIGuildConquestEnemyUserListGroup : public Component { FIELDS(CompGUIGuildConquestEnemyUserListGroup); };
class CompGUIGuildConquestLevelItem : public Component { FIELDS(CompGUIGuildConquestLevelItem); };
class CompGUIGuildConquestLevelStepItem : public Component { FIELDS(CompGUIGuildConquestLevelStepItem); };
class CompGUIGuildConquestResult : public Component { FIELDS(CompGUIGuildConquestResult); };
class CompGUIGuildConquestStandby : public Component { FIELDS(CompGUIGuildConquestStandby); };
// clang-format on

COMPONENT(CompGUIGuildConquestBattle);
COMPONENT(CompGUIGuildConquestEnemyUserItem);
COMPONENT(CompGUIGuildConquestEnemyUserListGroup);
COMPONENT(CompGUIGuildConquestLevelItem);
COMPONENT(CompGUIGuildConquestLevelStepItem);
COMPONENT(CompGUIGuildConquestResult);
COMPONENT(CompGUIGuildConquestStandby);
