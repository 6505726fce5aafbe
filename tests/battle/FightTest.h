#pragma once

#include "client/battle/actors/CompActor.h"
#include "tests/Game.h"

/// A field without a mode, on which a test lets plain fighters meet: "ember" and "brook", dragons of fire and water,
/// the common dragon "common_09", the "slime" and its "king". All have 1000 hit points, and hit for 100.
class FightTest : public GameTest {
protected:
    FightTest();

    /// The characters and stats of those. More lines may be added to other tables.
    static TextsLoader::Texts Tables();

    static std::shared_ptr<PartyMember> Member(std::string_view character);
    /// On the field, and alive as soon as its delay is over.
    static CompActor& Send(std::shared_ptr<PartyMember> member, Vector3 place = {}, float aliveDelay = 0);
    static CompActor& Send(std::string_view character, Vector3 place = {}) { return Send(Member(character), place); }
    /// The same, and alive.
    CompActor& Wake(std::string_view character, Vector3 place = {});

    static DamageResultInfo Hit(double damage) { return {.finalDamage = damage, .displayDamage = damage}; }
};
