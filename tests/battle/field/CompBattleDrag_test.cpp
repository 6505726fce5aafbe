/*
 * Plays touches on a running battle to check which dragon a drag picks up and with whom it merges.
 * The fixture starts a campaign battle and listens for the overlap event, whose second id it keeps
 * in twin. Send puts scaled dragons on the field, PlaceOf turns a spot on a body into the pixel to
 * touch, and Drag feeds the whole gesture frame by frame and returns what the event left in twin.
 */
#include "client/battle/field/CompBattleDrag.h"

#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/DOduradira/SharedWithServer/Define/CharacterId.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/battle/actors/CompActor.h"
#include "client/ui/views/PopAlarm.h"
#include "engine/Figure.h"
#include "engine/input/Input.h"
#include "engine/view/Camera.h"
#include "tests/ScreenTest.h"
#include "tests/battle/Battles.h"
#include "tests/battle/Fighters.h"

namespace {

class CompBattleDragTest : public ScreenTest {
protected:
    static constexpr const char* kSpots[] = {"body", "eyes", "crest"};  // from its feet to the top of its head

    CompBattleDragTest() {
        const auto battle = BuildObject("BattleOfOneStage : CompBattleGameCamera_SkyAndGround, CompBattleDrag")
                                ->GetComponent<BattleOfOneStage>();
        drag = battle->GetComponent<CompBattleDrag>();
        drag->OnCompActorOverlapedByDrag.Add(drag, [this](ActorUid, ActorUid other) { twin = other; });
        battle->Init("Campaign");
        // Waits for the battle to begin, but for 200 frames at most, so a battle that does not
        // start fails the checks instead of hanging the run.
        for (int frame = 0; frame < 200 && !battle->IsPlaying(); ++frame) Step();
    }

    CompActor& Send(std::string_view character, float size, Vector3 place) {
        CompActor& dragon = SendFighter(MakeFighter(character), place);
        dragon.Object().SetLocalScale(Vector3::kOne * size);
        for (const char* spot : kSpots) dragon.Object().GetComponentInChildren<Figure>()->Part(spot);
        // Lets the new size and the requested parts go through some frames before PlaceOf reads
        // positions from them.
        Step(3);
        return dragon;
    }
    /// In pixels.
    static Vector2 PlaceOf(const CompActor& dragon, std::string_view spot) {
        const Ref<GameObject> part = dragon.Object().GetComponentInChildren<Figure>()->Part(spot);
        // Projects with the camera that touch input casts its rays through, so a touch at this
        // pixel aims at this spot.
        return JTouchInput::Instance()->raycastCamera->ToScreen(part->Position()).XY();
    }

    void Touch(TouchPhase phase, Vector2 place) {
        Input::Feed({.phase = phase, .place = place});
        // One frame for each phase, so that phases fed one after the other are not seen together.
        Step();
    }
    /// Whom it merges with.
    ActorUid Drag(Vector2 from, Vector2 to) {
        // Forgets the result of an earlier drag, which would otherwise be returned when this one
        // merges with nobody.
        twin = ActorUid::None;
        Touch(TouchPhase::Began, from);
        Touch(TouchPhase::Moved, (from + to) / 2);
        Touch(TouchPhase::Moved, to);
        Touch(TouchPhase::Ended, to);
        return twin;
    }

    Ref<CompBattleDrag> drag;
    ActorUid twin = ActorUid::None;
};

TEST_F(CompBattleDragTest, WhereverItIsHeldADragonMergesWithTheTwinThatItIsDroppedOn) {
    for (const std::string_view character : CharacterId::CommonDragonIdArray) {
        for (const float size : {0.8f, 1.35f}) {  // in a large team, and in a newcomer's
            for (const char* held : kSpots) {
                for (const char* meant : kSpots) {
                    CompActor &dragged = Send(character, size, {3, 0, -22}),
                              &other = Send(character, size, {-2, 0, -8});
                    EXPECT_EQ(Drag(PlaceOf(dragged, held), PlaceOf(other, meant)), other.CompActorUid())
                        << character << " of size " << size << ", from " << held << " to " << meant;
                    // Each round sends a new pair to the same two places, so the old pair has to
                    // leave first or its members would be further twins there.
                    for (CompActor* dragon : {&dragged, &other}) dragon->Despawn();
                }
            }
        }
    }
}

TEST_F(CompBattleDragTest, ADragonStaysAloneBesideItsTwinOrOnAStranger) {
    CompActor& dragged = Send("common_05", 1, {3, 0, -22});
    const CompActor &other = Send("common_05", 1, {-2, 0, -8}), &stranger = Send("common_06", 1, {3, 0, -16});
    // 90 pixels to the left of the twin's body, which is already too far for a merge.
    const Vector2 beside = PlaceOf(other, "body") - Vector2{90, 0};
    EXPECT_EQ(Drag(PlaceOf(dragged, "body"), PlaceOf(stranger, "eyes")), ActorUid::None);
    EXPECT_EQ(Drag(PlaceOf(dragged, "body"), beside), ActorUid::None);
    const CompActor& clone = Send("common_05", 1, {3, 0, 6});
    // Having a master sets this one apart: it is the same character as the dragged dragon, yet no
    // partner for it.
    clone.GetPartyMember()->master = dragged;
    EXPECT_EQ(Drag(PlaceOf(dragged, "body"), PlaceOf(clone, "eyes")), ActorUid::None);

    dragged.Object().SetPosition(other.Object().Position() + Vector3{-4.5f, 0, 0});
    Step();
    const Vector2 head = PlaceOf(dragged, "crest");
    // Start and end are the same pixel, so the finger goes through all phases without moving. The
    // twin is near enough to be hit by the same touch, but without a real drag nothing may merge.
    EXPECT_EQ(Drag(head, head), ActorUid::None) << "a mere tap on one that stands close behind its twin";
}

TEST_F(CompBattleDragTest, TheChatLeavesThoseBesideItInReachButNothingThatLiesOverBoth) {
    const CompActor& dragon = Send("common_05", 1, {3, 0, 28});
    const auto pick = [&] {
        Touch(TouchPhase::Began, PlaceOf(dragon, "body"));
        // Read while the finger is still down; the touch is ended afterwards so that the next pick
        // starts afresh.
        const ActorUid picked = drag->SelectedCompActorUid();
        Touch(TouchPhase::Ended, PlaceOf(dragon, "body"));
        return picked;
    };
    JPop::Instance()->ShowPopup(JPopupEnum::ChatPop);
    Advance(1);
    const Ref<PopAlarm> notice = PopAlarm::Tell("Welcome back!");
    EXPECT_EQ(pick(), ActorUid::None);
    notice->Close();
    Advance(1);
    // The chat is still open here. Only the notice was closed, so it alone had kept the dragon out
    // of reach.
    EXPECT_EQ(pick(), dragon.CompActorUid());
}

}  // namespace
