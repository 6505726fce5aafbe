/*
 * Checks when a battle regards a side as beaten. Each case wakes dragons on the good side, gives
 * them their fates, lets a few seconds pass and then asks IsAllActorDeath. The battle object stays
 * asleep, as nothing but this question is put to it.
 */
#include "client/DOduradira/Services/JPool.h"
#include "tests/battle/Battles.h"
#include "tests/battle/FightTest.h"

namespace {

class Battleground : public BattleWithoutStages {
public:
    Routine CR_ChangeGround(bool) override { co_return; }
    FIELDS(Battleground);
};
COMPONENT(Battleground);

class BeatenSide : public FightTest {
protected:
    enum class Fate { Stands, Falls, IsHurt, Merges };

    void Meets(Fate fate) {
        CompActor& dragon = Wake("ember");
        dragon.GetPartyMember()->isUser = true;
        dragon.GetPartyMember()->myAlly = AllyFlagsType::Good;
        if (fate == Fate::Falls) dragon.OnDamage(Hit(5000), false);
        if (fate == Fate::IsHurt) dragon.GetPartyMember()->wasAttackCount = 1;
        if (fate != Fate::Merges) return;
        // Reason and duration are set first, so that the change of status already finds them. With
        // 60 seconds the dragon is still disappearing when the question is asked after 4.
        dragon.disappearedReasonType = DisappearedReasonType::Combined;
        dragon.disappearingDuration = 60;
        dragon.SetAliveStatus(AliveStatus::Disappearing);
    }
};

TEST_F(BeatenSide, IsOneOfWhomNobodyStandsAndSomebodyFell) {
    using enum Fate;
    const Ref<CompBattleController> battle = GameObject::CreateAsleep("battle")->AddComponent<Battleground>();
    struct {
        std::vector<Fate> fates;
        // An empty side counts as beaten too. A hurt dragon neither stands nor has fallen, so one
        // that fell beside it decides the case, while a merging one does not count as fallen.
        bool isBeaten;
    } const cases[] = {{{}, true},
                       {{Falls, Falls}, true},
                       {{Falls, Stands}, false},
                       {{Falls, Merges}, false},
                       {{IsHurt, IsHurt}, false},  // they wait for their healing
                       {{IsHurt, Stands}, false},
                       {{IsHurt, Falls}, true}};
    for (const auto& one : cases) {
        for (const Fate fate : one.fates) Meets(fate);
        Advance(4);
        EXPECT_EQ(battle->IsAllActorDeath(AllyFlagsType::Good), one.isBeaten) << &one - cases;
        // Clears the field; dragons left from this case would be counted in the next.
        JPool::Instance()->DespawnAll();
        Step();
    }
}

}  // namespace
