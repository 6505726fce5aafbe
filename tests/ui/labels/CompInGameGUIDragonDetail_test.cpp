/*
 * Puts labels over dragons in a simulated field and checks their life and shield bars, the hint to
 * heal, the healing paid with gold and the attack mark. Show sends out a team member, takes a
 * label from the pool, ties it to the actor's place on the canvas and initialises it. The member
 * dragon points at the fighter sent last, which Hurt and many checks use, so a test with several
 * labels must keep its own references to earlier ones.
 */
#include "client/ui/labels/CompInGameGUIDragonDetail.h"

#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/game/kit/JUI_WorldToCanvasCoord.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DragonCommands.h"
#include "client/ui/labels/StaysInSight.h"
#include "engine/Widgets.h"
#include "engine/math/RectMath.h"
#include "tests/battle/field/FieldTest.h"

namespace {

using Detail = CompInGameGUIDragonDetail;

class DragonDetailTest : public FieldTest {
protected:
    /// A dragon of the team that others have attacked so often, with its label.
    Ref<Detail> Show(size_t index, int32_t attackCount, Detail::eState state, Vector3 place = {}, bool detail = false) {
        const auto member = Dragon(index);
        // Set before the member is sent and the label initialised, so that both start out from the
        // attacked state.
        member->wasAttackCount = attackCount;
        dragon = &Send(member, place);
        const auto label = JPool::Instance()->Spawn("GUIInGameDragonDetail_Prefab");
        label->GetComponent<JUI_WorldToCanvasCoord>()->Init(dragon->Object(), {},
                                                            JUI_WorldToCanvasCoord::InGameGUILayerType::InGameGUI2);
        label->GetComponent<Detail>()->Init(*dragon, state, nullptr, detail);
        Step();
        return label->GetComponent<Detail>();
    }
    static Ref<GameObject> Part(const Ref<Detail>& label, std::string_view name) {
        return label->Object().FindBelow(name);
    }
    void Hurt(double damage) const { dragon->OnDamage({.finalDamage = damage, .displayDamage = damage}, false); }

    CompActor* dragon = nullptr;
};

TEST_F(DragonDetailTest, ShowsTheLifeOfTheHurtOnly) {
    const auto label = Show(0, 0, Detail::eState::Normal);
    const auto life = Part(label, "_hp_Images")->GetComponent<Image>();
    EXPECT_FALSE(life->Object().IsActiveInHierarchy());
    Hurt(dragon->GetPartyMember()->maxHp / 4);
    EXPECT_TRUE(life->Object().IsActiveInHierarchy());
    EXPECT_NEAR(life->fill, 0.75, 0.01);

    // The same label over another one
    CompActor& first = *dragon;
    dragon = &Send(Dragon(1), {3, 0, 3});
    label->Init(*dragon, Detail::eState::Normal);
    // The label now belongs to the second dragon. A deadly hit on the first must leave the bar
    // full, or the label would still be listening to its former owner.
    first.OnDamage({.finalDamage = 1e30, .displayDamage = 1e30}, false);
    EXPECT_EQ(life->fill, 1);
    // The shield is measured against the full life, so half of maxHp fills half of its bar.
    dragon->shieldPoint = int64_t(dragon->GetPartyMember()->maxHp / 2);
    Step();
    EXPECT_NEAR(Part(label, "_shield_Images")->GetComponent<Image>()->fill, 0.5, 0.01);
}

TEST_F(DragonDetailTest, LeavesNoEmptyBarWhereTheFallenWas) {
    const auto label = Show(0, 0, Detail::eState::Normal);
    Hurt(dragon->GetPartyMember()->maxHp * 2);
    Step();
    EXPECT_FALSE(Part(label, "_hp_Images")->IsActiveInHierarchy());
}

TEST_F(DragonDetailTest, TheHintToHealStaysOnTheScreenOffTheBannersAndTheTeam) {
    for (const Vector3 place : {Vector3{0, 0, -20}, Vector3{9, 0, -20}, Vector3{-9, 0, -20}, Vector3{0, 0, 60}}) {
        const auto label = Show(0, 1, Detail::eState::Recovery, place);
        const Rect hint = Canvas::RectOf(*Part(label, "recovery"));
        const Vector2 screen = Screen::Size();
        constexpr float kEdge = 20;
        // The intersection equals the hint only if the hint lies wholly inside, at least 20 from
        // the left and right edges.
        EXPECT_EQ(Intersection(hint, {kEdge, 0, screen.x - 2 * kEdge, screen.y}), hint) << place.x;
        EXPECT_FALSE(Overlaps(hint, {0, screen.y - 249, 271, 249})) << place.x;
        EXPECT_GT(hint.y, screen.y / 2 + 45) << place.x;
        // Given back before the next round, since hints that would cover each other hide one
        // another and an old one could upset the next result.
        JPool::Instance()->Despawn(label->GetComponent<JPoolObject>()->Id());
    }
}

TEST_F(DragonDetailTest, HintsToHealComeOneAfterTheOtherWhereTheyWouldCoverEachOther) {
    const auto isSeen = [](const Ref<Detail>& label) {
        const auto group = Part(label, "recovery")->GetComponent<CanvasGroup>();
        // A hidden hint must refuse input too, or it would catch presses while nobody can see it.
        EXPECT_EQ(group->takesInput, group->alpha > 0);
        return group->takesInput;
    };
    const auto first = Show(0, 1, Detail::eState::Recovery, {0, 0, 0});
    const auto neighbour = Show(1, 1, Detail::eState::Recovery, {2, 0, 3});
    const auto farOff = Show(2, 1, Detail::eState::Recovery, {0, 0, 40});
    // The first two stand close together, so the one that came first is seen and its neighbour
    // waits. The third is far enough away to show at the same time.
    EXPECT_TRUE(isSeen(first) && !isSeen(neighbour) && isSeen(farOff));
    Part(first, "recovery")->GetComponent<StaysInSight>()->canWait = true;  // since it is too dear
    Step(2);
    EXPECT_TRUE(!isSeen(first) && isSeen(neighbour) && isSeen(farOff));
    Part(first, "recovery")->GetComponent<StaysInSight>()->canWait = false;
    Step(2);
    // The first must give up its place when it returns to the pool, or the neighbour would go on
    // waiting for a label that is gone.
    JPool::Instance()->Despawn(first->GetComponent<JPoolObject>()->Id());
    Step();
    EXPECT_TRUE(isSeen(neighbour) && isSeen(farOff));
}

TEST_F(DragonDetailTest, HealsForGold) {
    const auto label = Show(0, 1, Detail::eState::Recovery);
    EXPECT_FALSE(Part(label, "normal")->IsActive());
    const int64_t cost = DataTeamPreset::GetRecoveryCost(MyPlayerData(), false);
    EXPECT_GT(DataTeamPreset::GetRecoveryCost(MyPlayerData(), true), cost);

    Tap("recoveryButton");
    EXPECT_EQ(server.Sent<PacketEnum::DragonHeal>().evoSetIds,
              std::vector{std::string(dragon->GetPartyMember()->EvoSetId())});
    server.Answer();
    Step(2);
    EXPECT_TRUE(JPop::Instance()->IsPopMessageRiseShow());

    // Closed here so that the check at the end can be met only by a new message.
    JPop::Instance()->PopMessageRiseClose();
    // Consumes exactly what is owned and so leaves no gold. The next tap must then be refused with
    // a message and without a request to the server.
    ChangePlayerData().Get<SubPlayerData_Asset>().ConsumeAsset(
        "Asset_Gold", MyPlayerData().Get<SubPlayerData_Asset>().GetAssetBigIntegerValue("Asset_Gold"));
    const size_t requests = server.http.requests.size();
    Tap("recoveryButton");
    EXPECT_EQ(server.http.requests.size(), requests);
    EXPECT_TRUE(JPop::Instance()->IsPopMessageRiseShow());
}

TEST_F(DragonDetailTest, CountsTheIncomeOfWhoseWholeTeamLiesThere) {
    const auto label = Show(0, 1, Detail::eState::Recovery);
    const auto isTooDear = [&] { return Part(label, "recovery")->GetComponent<StaysInSight>()->canWait; };
    auto& progress = ChangePlayerData().Get<SubPlayerData_GameInfo>();
    progress.UpdateStageReward();
    ChangePlayerData().Get<SubPlayerData_Asset>().ConsumeAsset(
        "Asset_Gold", MyPlayerData().Get<SubPlayerData_Asset>().GetAssetBigIntegerValue("Asset_Gold"));
    Step(60);
    EXPECT_TRUE(isTooDear());
    // No gold is granted, the clock alone moves. What the stage has earned since UpdateStageReward
    // must therefore be enough to make the healing affordable.
    ServerTime("2030-01-01 00:00:00");
    Step(60);
    EXPECT_FALSE(isTooDear());
}

/// Another rival has taken the place of his.
TEST_F(DragonDetailTest, TakesNoPressForADragonThatHasLeft) {
    const auto label = Show(0, 0, Detail::eState::Attack);
    const auto button = Part(label, "crossHairGroupObject")->GetComponentInChildren<Button>();
    // The actor goes at once while its label and button live on. There is nothing to expect here:
    // the test passes if the press is handled without touching the lost dragon.
    DestroyNow(dragon->Object());
    button->onClick.Raise();
}

TEST_F(DragonDetailTest, LooksAsItShall) {
    Show(0, 0, Detail::eState::Normal, {0, 0, -20}, true);
    Show(1, 0, Detail::eState::Normal, {6, 0, -8});
    // Hits the dragon of the line above, the latest one sent, and leaves it 0.4 of its life.
    Hurt(dragon->GetPartyMember()->maxHp * 0.6);
    Show(2, 9, Detail::eState::Normal, {0, 0, 2});
    Show(3, 1, Detail::eState::RecoveryDetail, {5, 0, 14});
    Show(4, 9, Detail::eState::Recovery, {5, 0, 32});
    const Profile attacker;
    // Show has finished before the arguments of Init are evaluated, so *dragon is already the
    // fighter it sent. The second Init adds the attacker, which Show leaves null.
    Show(0, 1, Detail::eState::Attack, {0, 0, 48})->Init(*dragon, Detail::eState::Attack, &attacker);
    Advance(0.5);
    SavePicture("field_details");
}

}  // namespace
