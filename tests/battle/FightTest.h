#pragma once

#include "tests/Game.h"
#include "tests/battle/Fighters.h"

/// A field without a mode, on which a test lets the plain fighters of Fighters.h meet.
class FightTest : public GameTest {
protected:
    FightTest();

    /// More lines may be added to other tables.
    static TextsLoader::Texts Tables() { return FighterTables(); }

    static std::shared_ptr<PartyMember> Member(std::string_view character) { return MakeFighter(character); }
    static CompActor& Send(std::shared_ptr<PartyMember> member, Vector3 place = {}, float aliveDelay = 0) {
        return SendFighter(std::move(member), place, aliveDelay);
    }
    static CompActor& Send(std::string_view character, Vector3 place = {}) { return Send(Member(character), place); }
    /// Sends one, and lets it live at once.
    CompActor& Wake(std::string_view character, Vector3 place = {});

    static DamageResultInfo Hit(double damage) { return {.finalDamage = damage, .displayDamage = damage}; }
};
