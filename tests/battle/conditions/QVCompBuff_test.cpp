/*
 * Checks a buff that an actor gives to friends from time to time: whom it chooses, when it is
 * willing to act, and how long it rests. The fixture builds a real party inside a battle, because
 * the buff finds its targets through the side its owner fights on. Init ties the buff to its
 * owner, Apply chooses targets and casts at once, and Update lets the rest pass. The last test
 * reads the whole buff from a line of template text and adds the synergies.
 */
#include "client/battle/conditions/QVCompBuff.h"

#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/conditions/SynergyConditionObject.h"
#include "engine/content/Content.h"
#include "tests/battle/Battles.h"
#include "tests/battle/FightTest.h"

namespace {

class Friend : public Component {
public:
    std::vector<QVCompBuff> buffs;

    FIELDS(Friend, buffs);
};
// Registers the class by name, so that the template text below can build a Friend and fill its
// buffs.
COMPONENT(Friend);

/// "brook" cares for its party: another brook, two embers and a common dragon, who stand further and further away.
class QVCompBuffTest : public FightTest {
protected:
    QVCompBuffTest() {
        JPop::Create();
        JTouchInput::Create();
        const Ref<BattleWithoutStages> battle = Make<BattleWithoutStages>();
        party = std::make_shared<Party>();
        battle->Get_Ally(AllyFlagsType::Good)->party_List = {party};
        float place = 0;
        for (const char* name : {"brook", "brook", "ember", "ember", "common_09"}) {
            const std::shared_ptr<PartyMember> member = party->partyMember_List.emplace_back(Member(name));
            // The places along x are 0 to 4, in the order of the list, so a lower index is also
            // closer to the owner.
            Send(member, {place++, 0, 0});
        }
        Step();
        condition.stateList.resize(1);
        buff.conditionObj = condition;
        // Without a condition type, 1 lets the buff act whenever it is applied and 0 keeps it from
        // acting.
        buff.conditionValue = 1;
        buff.targetCount = 10;
        buff.Init(Actor(0));
    }

    CompActor& Actor(size_t place) const { return *party->partyMember_List[place]->GetCompActor(); }
    // Sets the first members only; those beyond the list keep their health.
    void SetHealth(std::initializer_list<double> hp) const {
        for (size_t i = 0; const double one : hp) party->partyMember_List[i++]->hp = one;
    }

    /// The places of those whom it reaches now.
    std::string Reached() {
        buff.Apply();
        // Passes far more time than the rests used here. Together with the removal below it lets
        // the next call start fresh.
        buff.Update(1000);
        std::string places;
        for (size_t i = 0; i < party->partyMember_List.size(); ++i) {
            if (!Actor(i).Conditions().empty()) places += std::to_string(i);
            Actor(i).RemoveCondition();
        }
        return places;
    }

    std::shared_ptr<Party> party;
    ConditionObject& condition = *Make<ConditionObject>();
    QVCompBuff buff;
};

TEST_F(QVCompBuffTest, ReachesFriendsInItsOrderButNoCommonDragonsAndNotItsOwnKind) {
    SetHealth({900, 800, 700, 600, 10});
    // 600 of 400 points is the highest share in the party while 600 is the lowest health among
    // those eligible, so LowHP and LowHPRatio must choose differently.
    Actor(3).GetPartyMember()->maxHp = 400;
    const struct {
        TargetFindType type;
        int32_t count;
        bool includesMe;
        const char* reached;
    } kCases[] = {
        {TargetFindType::Closest, 1, false, "2"},        {TargetFindType::Closest, 2, true, "01"},
        {TargetFindType::Closest, 9, true, "0123"},      {TargetFindType::Random, 9, false, "23"},
        {TargetFindType::LowHP, 1, true, "3"},           {TargetFindType::LowHPRatio, 1, true, "2"},
        {TargetFindType::AttributeFire, 9, true, "23"},  {TargetFindType::AttributeWater, 9, true, "01"},
        {TargetFindType::AttributeNeutral, 9, true, ""}, {TargetFindType::LowHP, 0, true, ""},
    };
    // Closest with one target skips the owner and the other brook at place 1 and gets 2. With the
    // owner included both brooks count, hence "01". The common dragon at 4 is passed over even
    // with 10 points of health.
    for (const auto& one : kCases) {
        buff.findTargetType = one.type;
        buff.targetCount = one.count;
        buff.includeMe = one.includesMe;
        EXPECT_EQ(Reached(), one.reached) << PrintValue(one.type) << " " << one.count;
    }
}

TEST_F(QVCompBuffTest, WaitsUntilSomebodyNeedsIt) {
    buff.conditionType = eConditionType::LowMyHp;
    buff.conditionValue = 0.999f;
    EXPECT_EQ(Reached(), "");
    SetHealth({500});
    // Three tries, because a single one is allowed to reach nobody.
    EXPECT_NE(Reached() + Reached() + Reached(), "");

    buff.conditionType = eConditionType::LowTeamHp;
    // A member with no health left does not count as one in need; with a single point it does.
    SetHealth({1000, 0});
    EXPECT_EQ(Reached(), "");
    SetHealth({1000, 1});
    EXPECT_NE(Reached() + Reached() + Reached(), "");

    buff.conditionType = eConditionType::None;
    buff.conditionValue = 0;
    EXPECT_EQ(Reached(), "");
}

TEST_F(QVCompBuffTest, RestsOnlyAfterItHasReachedSomebody) {
    buff.coolTime = 2;
    buff.findTargetType = TargetFindType::AttributeTree;
    buff.Apply();
    // Nobody in the party has this attribute, so the buff stays ready; the two embers then make it
    // rest.
    EXPECT_TRUE(buff.IsReady());
    buff.findTargetType = TargetFindType::AttributeFire;
    buff.Apply();
    EXPECT_FALSE(buff.IsReady());
    buff.Init(Actor(0));
    // After Init the full 2 seconds lie ahead: 1.9 is not enough, 2.1 is.
    buff.Update(1.9f);
    EXPECT_FALSE(buff.IsReady());
    buff.Update(0.2f);
    EXPECT_TRUE(buff.IsReady());
}

TEST_F(QVCompBuffTest, ItsTemplateSaysItInOneLineAndTheTreasureAddsASynergy) {
    Content::Put("templates/Cheer.txt", "Cheer : ConditionObject\n  stateList.0.immortalOption = true");
    Content::Put("templates/Marked.txt", "Marked : SynergyConditionObject\n  rate = 1\n  duration = 5\n  sysnergy = 1");
    Content::Put(
        "templates/Turned.txt",
        "Turned : SynergyConditionObject\n  type = Buff\n  rate = 1\n  sysnergy = 1\n  conditionObjects = @Cheer");
    const Ref<GameObject> friendly =
        BuildObject("Friend\n  buffs = @Cheer None 1 Closest None 1 false 6 @Marked @Turned");
    // A copy, so the changes below do not touch the component.
    buff = friendly->GetComponent<Friend>()->buffs[0];
    buff.Init(Actor(0));
    EXPECT_EQ(buff.coolTime, 6);
    Actor(0).GetPartyMember()->synergyLV = 1;
    EXPECT_EQ(Reached(), "2");
    Actor(0).GetPartyMember()->synergyLV = 2;
    // With an empty condition, immortality can only come from the synergies: Turned needs the mark
    // that Marked sets and then gives Cheer.
    buff.conditionObj = Make<ConditionObject>();  // does nothing by itself
    buff.Apply();
    EXPECT_TRUE(Actor(2).IsImmotal());
}

}  // namespace
