#include <fmt/core.h>

#include "client/DOduradira/Services/JTouchInput.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/battle/field/CompBattleDrag.h"
#include "client/battle/merge/CompBattleDragonCombine.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/game/settings/UserSettings.h"
#include "client/net/commands/DragonCommands.h"
#include "engine/input/Screen.h"
#include "engine/view/Camera.h"
#include "tests/OnlineTest.h"

namespace {

/// The player's nest: by taps and drags alone.
class JourneyNest : public OnlineTest {
protected:
    /// Who owns so many dragons of these lines.
    void Begin(const std::vector<std::pair<std::string, int32_t>>& dragons) {
        server->GetRealm().ChangeAll([=](Account& account) {
            for (const auto& [line, count] : dragons) account.dragons[line] = {.evoSetId = line, .count = count};
        });
        QuickStart();
        Do("load GameMain");
        AwaitStage();
        Do("advance 1.5");
    }

    static Ref<CompBattleController_Main> Battle() { return CompBattleController_Main::Instance(); }
    static std::vector<CompActor*> OnField(std::string_view line) {
        std::vector<CompActor*> found;
        for (CompActor* actor : CompActor::Enabled()) {
            if (actor->GetPartyMember()->EvoSetId() == line && actor->IsAlive()) found.push_back(actor);
        }
        return found;
    }
    static int32_t Owned(std::string_view line) {
        return MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(line)->count;
    }

    /// Where its middle is seen, in units.
    static Vector2 PlaceOf(const CompActor& dragon) {
        const Ref<Camera> camera = JTouchInput::Instance()->raycastCamera;
        return Screen::Size() * camera->ToViewport(dragon.Object().Position()).XY() + Vector2{0, 16};
    }
    void DragOnto(const CompActor& dragged, const CompActor& other) {
        const Vector2 from = PlaceOf(dragged), to = PlaceOf(other);
        Do(fmt::format("swipe {} {} {} {}", from.x, from.y, to.x, to.y));
    }

    /// A finger that goes there, and stays.
    void Touch(TouchPhase phase, Vector2 units) {
        Input::Feed({.phase = phase, .place = Screen::ToPixels(units)});
        Step(2);
    }

    void Picture(const std::string& name) { SavePicture("nest/" + name); }
};

TEST_F(JourneyNest, TwoDragonsThatAreDraggedTogetherBecomeOneOfTheNextGrade) {
    UserSettings::useAutoDragonCombine.SetValue(false);
    Begin({{"common_03", 2}, {"common_05", 3}});
    Picture("before");
    const auto pair = OnField("common_03");
    ASSERT_EQ(pair.size(), 2u);

    DragOnto(*pair[0], *pair[1]);
    Do("advance 0.05");
    Picture("merging");
    Do("advance 0.25");
    Picture("merged");

    EXPECT_EQ(OnField("common_03").size(), 0u);
    EXPECT_EQ(OnField("common_04").size(), 1u);
    EXPECT_EQ(Owned("common_04"), 1);
    EXPECT_FALSE(Battle()->HoldChangeStage());
}

TEST_F(JourneyNest, TwoOfTheLastGradeBecomeAGreatDragonAfterAFilm) {
    Begin({{"common_09", 2}});
    const auto pair = OnField("common_09");
    ASSERT_EQ(pair.size(), 2u);
    const size_t great = Battle()->GetCompActorList(AllyFlagsType::Good, CharacterType::Uncommon).size();
    DragOnto(*pair[0], *pair[1]);
    StepUntil([] { return IsShown("films"); });
    EXPECT_TRUE(Battle()->HoldChangeStage());
    for (const int second : {0, 1, 2}) {
        Do("advance 0.6");
        Picture("film-" + std::to_string(second));
    }
    StepUntil([] { return !CompBattleDragonCombine::IsCombining(); });
    Do("advance 0.4");
    Picture("great");

    EXPECT_EQ(OnField("common_09").size(), 0u);
    EXPECT_EQ(Owned("common_09"), 0);
    EXPECT_EQ(Battle()->GetCompActorList(AllyFlagsType::Good, CharacterType::Uncommon).size(), great + 1);
    EXPECT_FALSE(Battle()->HoldChangeStage());
}

TEST_F(JourneyNest, ManyOfTheLastGradeBecomeGreatDragonsAtOnce) {
    Begin({{"common_09", 30}});
    const size_t standing = OnField("common_09").size();
    Picture("many-before");
    Do("click fieldMergeButton");
    StepUntil([] { return IsShown("films"); });
    Do("advance 1");
    Picture("many-film");
    StepUntil([] { return IsShown("skipBtn"); });
    Do("click skipBtn\nwait ok");
    EXPECT_TRUE(Battle()->HoldChangeStage());
    EXPECT_EQ(OnField("common_09").size(), standing) << "they stay until the player has seen the results";
    Do("click ok\nadvance 0.2");
    Picture("many-after");
    EXPECT_FALSE(Battle()->HoldChangeStage());
    EXPECT_EQ(Owned("common_09"), 30 - static_cast<int32_t>(std::min<size_t>(standing, 20) / 2 * 2));

    Do("advance 1\nclick CompGUIPopDragonMateryResult/ok\nadvance 1\nclick inventoryMergeButton\nadvance 1");
    Picture("inventory");
}

TEST_F(JourneyNest, DragonsMergeByThemselvesOnceThatIsOpen) {
    server->GetRealm().ChangeAll([](Account& account) { account.user.gameInfo.openContents.push_back("AutoMerge"); });
    Begin({{"common_00", 4}, {"common_02", 1}});
    StepUntil([] { return Owned("common_03") == 1; });
    Do("advance 0.3");
    Picture("by-themselves");
    EXPECT_EQ(OnField("common_03").size(), 1u);

    // The server hears of it with the next request for dragons.
    EXPECT_EQ(Kept().dragons["common_00"].count, 4);
    Ask<PacketEnum::DragonMerge>({.evoSetId = "common_09", .count = 1});
    EXPECT_EQ(Kept().dragons["common_00"].count, 0);
    EXPECT_EQ(Kept().dragons["common_03"].count, 1);
}

TEST_F(JourneyNest, AHeldDragonShowsItsTwinsAndMoreAboutItself) {
    UserSettings::useAutoDragonCombine.SetValue(false);
    Begin({{"common_03", 3}, {"common_05", 2}});
    const auto drag = Battle()->GetComponent<CompBattleDrag>();
    const auto twins = OnField("common_03");
    const Vector2 start = PlaceOf(*twins[0]);
    const Vector3 before = twins[0]->Object().Position();
    const Heard holds(drag->OnCompActorHold), ends(drag->OnCompActorUnHold);

    Touch(TouchPhase::Began, start);
    Touch(TouchPhase::Moved, start + Vector2{60, 40});
    EXPECT_EQ(drag->SelectedCompActorUid(), twins[0]->CompActorUid());
    EXPECT_NE(twins[0]->Object().Position(), before);
    Picture("twins");
    Advance(0.9);
    EXPECT_EQ(holds.times, 1);
    Picture("held");
    Touch(TouchPhase::Moved, start + Vector2{120, 40});
    EXPECT_EQ(ends.times, 1);
    Touch(TouchPhase::Ended, start + Vector2{120, 40});
    Step();
    EXPECT_EQ(drag->SelectedCompActorUid(), ActorUid::None);
    EXPECT_EQ(OnField("common_03").size(), 3u);
}

}  // namespace
