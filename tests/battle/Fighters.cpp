/*
 * Makes the plain fighters in three steps: tables that know them, a party member with fixed stats,
 * and an actor from the pool that takes this member over. The tables must be in use before a
 * member is made, because it is looked up by its character id.
 */
#include "tests/battle/Fighters.h"

#include "client/DOduradira/Services/JPool.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "tests/support/Tables.h"

// In each table the first row names the columns. The slime and the king have no evolution set,
// while each dragon's set id leads to a row of EvolutionSet.
TextsLoader::Texts FighterTables() {
    return {
        {"Character",
         Tsv("Id CharacterType StarCount MainAttributeId Class EvolutionSetId StatId ModelResourceName Scale; "
             "ember Uncommon 1 Fire Attacker ember plain ember 1; "
             "brook Uncommon 1 Water Healer brook plain brook 1; "
             "common_09 Common 1 Neutral Attacker common_09 plain common_09 1; "
             "slime Monster 1 Tree Tanker _ plain slime 1; king Boss 1 Tree Tanker _ plain king 2")},
        {"EvolutionSet", Tsv("EvolutionSetId EvolutionSetNum; ember 1; brook 2; common_09 9")},
        {"CharacterStat", Tsv("ID Damage_Base Hp_Base Attack_DelayMin Attack_DelayMax; plain 100 1000 1 1")},
        {"GameConfig", Tsv("Id Type Value; AttackDeathCount int 2; DragonMaxAttackSpeed float 3; CPEHPRate float 1; "
                           "CPDPSRate float 1; StunStackPerImmuneTime0 float 2; StunStackPerImmuneTime1 float 4; "
                           "StunStackPerImmuneTime2 float 8")},
    };
}

std::shared_ptr<PartyMember> MakeFighter(std::string_view character) {
    std::shared_ptr<PartyMember> member =
        PartyMember::Create_EvilPartyMember(character, SubTableItem_AvilityRate::Default);
    member->SetBasicStat({.Attack = 100, .MaxHp = 1000});
    // Every member is created for the evil side. For a dragon the two sides are exchanged, so that
    // it fights for the player against the monsters.
    if (member->IsDragon()) std::swap(member->myAlly, member->enemyAlly);
    member->isUser = member->IsDragon();
    return member;
}

CompActor& SendFighter(std::shared_ptr<PartyMember> member, Vector3 place, float aliveDelay) {
    const Ref<JPoolObject> object = JPool::Instance()->Spawn(member->ActorPoolName, {.position = place});
    CompActor& actor = *object->GetComponent<CompActor>();
    // The delay is set before Init, which begins the appearing that it measures.
    actor.aliveDelay = aliveDelay;
    actor.Init(std::move(member), {}, AliveStatus::Appearing);
    return actor;
}
