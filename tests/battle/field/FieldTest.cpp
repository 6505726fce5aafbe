/*
 * Prepares a field with a camera and a valley but no battle mode. The view has to be awake before
 * the ground is built beneath it and announced. Send runs a frame, so callers get a fighter that
 * has already been updated once.
 */
#include "tests/battle/field/FieldTest.h"

#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "tests/battle/Fighters.h"

FieldTest::FieldTest() {
    view = Make<CompBattleGameCamera_SkyAndGround>("battle");
    view->OnBattleAwake();
    BuildObject("Ground_Valley", view->Object());
    view->OnSceneChanged();
    Step();
}

CompActor& FieldTest::Send(std::shared_ptr<PartyMember> member, Vector3 place) {
    CompActor& actor = SendFighter(std::move(member), place);
    Step();
    return actor;
}

std::shared_ptr<PartyMember> FieldTest::Dragon(size_t index) const {
    const auto team = MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset("Campaign");
    return PartyMember::Create(*team->Get_DataCharacter_List().at(index));
}
