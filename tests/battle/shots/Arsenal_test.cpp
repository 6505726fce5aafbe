/*
 * Builds the fighters and shots of the arsenal from their templates and lets them fight on a field
 * set up by hand. StartField must come first, then Send or SendTeam puts fighters onto it, and
 * Fight starts the weapons of all who are enabled by then. The tests judge by lost health, by the
 * flash of a figure and by the names of animation states, not by exact damage, which the tables
 * may change.
 */
#include <ranges>
#include <set>

#include "client/DOduradira/Services/JPool.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/animation/QVCompController.h"
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"
#include "client/battle/shots/CompBeHittableManager.h"
#include "client/battle/shots/CompShot.h"
#include "client/battle/shots/CompShotColliderManager.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "engine/content/Content.h"
#include "engine/motion/Figure.h"
#include "tests/Game.h"
#include "tests/battle/Fighters.h"

/// The templates of all who fight, which the sheets of content/studio/tables/design/arsenal are made into.
class ArsenalTest : public GameTest {
protected:
    void StartField(const char* ground = "Ground_Valley") {
        StartServices();
        UseRealTables();
        const auto view = Make<CompBattleGameCamera_SkyAndGround>("battle");
        Make<CompBeHittableManager>();
        Make<CompShotColliderManager>();
        view->OnBattleAwake();
        BuildObject(ground, view->Object());
        view->OnSceneChanged();
        view->OnStagePlayBeforeFadeIn(false);
    }

    /// Fights for its own side with a thousand times its health.
    ActorRef Send(std::string_view character, Vector3 place) {
        // Everyone is created as an enemy, and a dragon then has its two sides swapped, so one way
        // of creating serves both teams.
        auto member = PartyMember::Create_EvilPartyMember(character, SubTableItem_AvilityRate::Default);
        if (member->IsDragon()) std::swap(member->myAlly, member->enemyAlly);
        // Works from right to left: maxHp grows first and hp takes the result, so the share of
        // health still starts at full.
        member->hp = member->maxHp *= 1000;
        return SendFighter(std::move(member), place);
    }

    std::vector<ActorRef> SendTeam() {
        std::vector<ActorRef> team;
        Vector3 place{-6, 0, -26};
        for (const int number : {0, 33, 42, 47, 45}) {
            team.push_back(Send(fmt::format("dragon_uncommon_{:03}_2", number), place));
            // Steps right until x is 6, then starts a new row: (-6, -26), (0, -22), (6, -18), then
            // (-6, -15) and (0, -11).
            place += place.x < 6 ? Vector3{6, 0, 4} : Vector3{-12, 0, 3};
        }
        return team;
    }

    void Fight() {
        Step(2);
        for (CompActor* actor : CompActor::Enabled()) actor->Play_Weapon();
    }
};

TEST_F(ArsenalTest, EverythingInTheSheetsCanBeBuilt) {
    const std::vector<std::string> files = Content::List("templates/arsenal");
    EXPECT_GT(files.size(), 100);
    for (const std::string& file : files) {
        // Caught file by file, so that one broken template doesn't hide the others.
        try {
            Templates::Original(file.substr(0, file.rfind('.')));
        } catch (const TemplateError& error) {
            ADD_FAILURE() << error.what();
        }
    }
}

TEST_F(ArsenalTest, ATeamAndItsFoesHurtEachOther) {
    StartField();
    SendTeam();
    const ActorRef foes[] = {Send("golem-fire", {-2, 0, 20}), Send("crab-water", {4, 0, 16})};
    Fight();
    Advance(2);
    SavePicture("arsenal_foes");
    Advance(1);
    for (const ActorRef& foe : foes) EXPECT_LT(foe->GetPartyMember()->hp, foe->GetPartyMember()->maxHp);
}

TEST_F(ArsenalTest, WhoIsHitTurnsPaleForAMomentAndIsSeenHoweverOftenHeIsHit) {
    StartField();
    const ActorRef boss = Send("boss-custard-king", {0, 0, 16});
    Step(2);
    const auto figure = boss->Object().GetComponentInChildren<Figure>();
    int pale = 0;
    for (int hit = 0; hit < 60; ++hit) {
        boss->SetDamage({}, DamageCreateType::Master, {.initialDamage = 5, .finalDamage = 5, .displayDamage = 5}, false,
                        true);
        if (hit == 0) EXPECT_GT(figure->flash, 0);
        Advance(0.05);
        // Sixty hits at 0.05 seconds apart last three seconds. Fewer than 20 pale samples mean
        // that the figure shows its own colours most of the time, so a new hit mustn't simply
        // start the flash again.
        pale += figure->flash > 0.05f;
    }
    EXPECT_LT(pale, 20);
}

TEST_F(ArsenalTest, ABossFightsByItsPatternsUntilItLetsGoOfItsUltimate) {
    StartField("Ground_Volcano");
    const std::vector<ActorRef> team = SendTeam();
    const ActorRef boss = Send("boss-ash-hydra", {0, 0, 24});
    Fight();
    std::set<std::string, std::less<>> states;
    // Ends with the ultimate, or after 2000 steps if it never comes, in which case the comparison
    // below fails.
    for (int step = 0; step < 2000 && !states.contains("ultimate_skill"); ++step) {
        Step();
        states.emplace(boss->AnimationController()->GetCurrentStateName());
    }
    // The set is sorted, so this is the alphabet and not the order of the fight. The match is
    // exact: a state missing or one too many fails.
    EXPECT_THAT(states, testing::ElementsAre("attack", "idle", "skill", "ultimate_skill", "ultimate_skill_ready"));
    Advance(1.2);
    SavePicture("arsenal_boss");
    Advance(2);
    const auto share = [](const ActorRef& dragon) { return dragon->GetPartyMember()->HpNormal(); };
    // Takes the dragon that is worst off; it is enough that one has lost more than 2 percent.
    EXPECT_LT(std::ranges::min(team | std::views::transform(share)), 0.98f);  // whatever its health
}
