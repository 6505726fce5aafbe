#include "client/DOduradira/Services/JPool.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"
#include "client/battle/shots/CompBeHittableManager.h"
#include "client/battle/shots/CompShot.h"
#include "client/battle/shots/CompShotColliderManager.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "engine/content/Content.h"
#include "tests/Game.h"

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
        auto member = PartyMember::Create_EvilPartyMember(character, SubTableItem_AvilityRate::Default);
        if (member->IsDragon()) std::swap(member->myAlly, member->enemyAlly);
        member->hp = member->maxHp *= 1000;
        const Ref<JPoolObject> object = JPool::Instance()->Spawn(member->ActorPoolName, {.position = place});
        const ActorRef actor = *object->GetComponent<CompActor>();
        actor->Init(std::move(member), {}, AliveStatus::Appearing);
        return actor;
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
        try {
            Templates::Original(file.substr(0, file.rfind('.')));
        } catch (const TemplateError& error) {
            ADD_FAILURE() << error.what();
        }
    }
}

TEST_F(ArsenalTest, ATeamAndItsFoesHurtEachOther) {
    StartField();
    const char* team[] = {"dragon_uncommon_000_2", "dragon_uncommon_037_2", "dragon_uncommon_042_2",
                          "dragon_uncommon_047_2", "dragon_uncommon_046_2", "common_03"};
    int i = 0;
    for (const char* dragon : team) Send(dragon, {-6.f + 6 * (i % 3), 0, -26.f + 11 * (i / 3) + 4 * (i % 3)}), ++i;
    const ActorRef foe = Send("golem-fire", {-2, 0, 20}), crab = Send("crab-water", {4, 0, 16});
    Fight();
    for (int shot = 0; shot < 12; ++shot) {
        Advance(0.5);
        SavePicture("arsenal_" + std::to_string(shot));
    }
    EXPECT_LT(foe->GetPartyMember()->hp, foe->GetPartyMember()->maxHp);
    EXPECT_LT(crab->GetPartyMember()->hp, crab->GetPartyMember()->maxHp);
}
