/*
 * Fills a gallery page of clan widgets with made-up clans and with people that the sheet is given.
 * OnStart first sets the clan rows, then the member rows, and last the skill cards, which refresh
 * after the player's skills have been changed. Clan rows and member rows draw on the same people,
 * so there must be at least as many people as either has rows.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/ui/clan/ClanList.h"
#include "client/ui/clan/ClanMemberItem.h"
#include "client/ui/clan/ClanSkill.h"

namespace {

/// Clans in their lists, who is or would be in one, and its skills: unknown, begun and mastered.
class ClanSheet : public Component {
public:
    void OnStart() override {
        const ClanInfo clans[] = {
            {.name = "Emberwing", .emblem = Emblem(3, 5), .autoJoin = true, .maxCnt = 30, .currCnt = 12},
            {.name = "Moss and Mirth", .emblem = Emblem(1, 2), .reqStar = 25, .maxCnt = 30, .currCnt = 29},
            {.name = "Night Owls", .emblem = Emblem(6, 8), .reqStar = 140, .maxCnt = 30, .currCnt = 7},
            {.name = "Tidecallers", .emblem = Emblem(9, 4), .maxCnt = 30, .currCnt = 30, .exp = 56'200, .rank = 2}};
        // At most four clan rows and four member rows fit the arrays here.
        for (size_t i = 0; i < row.size(); ++i) {
            ClanInfo clan = clans[i];
            clan.leaderProfile = people.at(i);
            row[i]->SetData(clan, clan.rank > 0, i == 2);
            // Scores fall from 410 to 315, 220 and 125, and the clan experience from 1240 by 380
            // each.
            people[i].score = 410 - 95 * int64_t(i);
            people[i].clanExp = 1'240 - 380 * int64_t(i);
        }
        using enum ClanMemberItem::Kind;
        const ClanMemberItem::Kind kinds[] = {Member, Member, Master, MasterAccept};
        // The first person takes the player's uid before the member rows are set, so the first of
        // them stands for the player.
        people.front().uid = MyPlayerData().uid;
        for (size_t i = 0; i < member.size(); ++i) member[i]->SetData(people.at(i), kinds[i]);
        ChangePlayerData().Get<SubPlayerData_ClanSkill>().Apply_ClanSkillInfo({.researchingSkills = {0, 4, 10}});
        for (const Ref<ClanSkillCard>& card : skill) card->Refresh();
    }

private:
    static std::vector<std::string> Emblem(int32_t flag, int32_t symbol) {
        return {Format("UI_ClanEmblem_Flag_{0}", {flag}), Format("UI_ClanEmblem_Symbol_{0}", {symbol})};
    }
    void OnClickClan() {}

    std::vector<Profile> people;
    std::vector<Ref<ClanItem>> row;
    std::vector<Ref<ClanMemberItem>> member;
    std::vector<Ref<ClanSkillCard>> skill;

    FIELDS(ClanSheet, people, row, member, skill);
    ACTIONS(ClanSheet, OnClickClan);
};
COMPONENT(ClanSheet);

}  // namespace
