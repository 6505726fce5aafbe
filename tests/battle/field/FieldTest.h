#pragma once

#include "client/battle/actors/CompActor.h"
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"
#include "client/battle/field/CompSkyFieldCamera.h"
#include "engine/view/Camera.h"
#include "tests/ScreenTest.h"

/// The valley as the battle's camera sees it, for real fighters and what floats over them. There is no mode.
class FieldTest : public ScreenTest {
protected:
    FieldTest();

    /// On the field, and alive.
    CompActor& Send(std::shared_ptr<PartyMember> member, Vector3 place);
    /// One of the player's team.
    std::shared_ptr<PartyMember> Dragon(size_t index) const;

    /// In pixels from the left bottom of the screen.
    Vector2 PlaceOf(const GameObject& object) const {
        return view->SkyFieldCamera()->mainCamera->ToScreen(object.Position()).XY();
    }

    Ref<CompBattleGameCamera_SkyAndGround> view;
};
