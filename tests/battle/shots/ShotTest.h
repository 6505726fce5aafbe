#pragma once

#include "client/battle/shots/CompShot.h"
#include "client/battle/shots/CompWeapon.h"
#include "client/battle/shots/CompWeaponSlot.h"
#include "tests/battle/FightTest.h"

/// A field on which shots can touch. Each fighter is a circle of one metre, and a "Ball" another, of half a metre,
/// which flies 10 metres a second. The weapon "Gun" throws one ball ahead in each of its attacks.
class ShotTest : public FightTest {
protected:
    ShotTest();

    /// These lines are added to the template's.
    static void Change(std::string_view name, std::string_view lines);

    /// Somebody who holds guns, at the origin and looking along z, but hasn't fired.
    CompWeaponSlot& Arm(std::string_view character = "ember", std::string_view weapon = "Gun");
    /// All that fly now.
    static std::vector<CompShot*> Balls();
    static Vector3 PlaceOf(const CompShot& ball);
};
