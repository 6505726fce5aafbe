#include "tests/battle/field/FieldTest.h"

#include "client/DOduradira/Services/JPool.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"

FieldTest::FieldTest() {
    view = Make<CompBattleGameCamera_SkyAndGround>("battle");
    view->OnBattleAwake();
    BuildObject("Ground_Valley", view->Object());
    view->OnSceneChanged();
    Step();
}

CompActor& FieldTest::Send(std::shared_ptr<PartyMember> member, Vector3 place) {
    CompActor& actor = *JPool::Instance()->Spawn(member->ActorPoolName, {.position = place})->GetComponent<CompActor>();
    actor.Init(std::move(member), nullptr, AliveStatus::Appearing);
    Step();
    return actor;
}

std::shared_ptr<PartyMember> FieldTest::Dragon(size_t index) const {
    const auto team = MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset("Campaign");
    return PartyMember::Create(*team->Get_DataCharacter_List().at(index));
}
