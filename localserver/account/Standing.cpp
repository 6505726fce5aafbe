/*
 * Puts an account where a player who has just reached a campaign stage would stand, and measures
 * how strong an account is. StandAtStage sets the progress first, then lets the star road give its
 * rewards, and only then picks and trains a team, since the road may bring dragons that the team
 * needs. The trained dragons belong to the account and are changed in place through pointers, and
 * every deck is then filled from them. The power of a single dragon rests on StageOf, which finds
 * the table line for its stars.
 */
#include "localserver/account/Standing.h"

#include <algorithm>
#include <numeric>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "localserver/account/Lesson.h"
#include "localserver/battles/Roads.h"
#include "localserver/dragons/Stats.h"
#include "localserver/realm/Account.h"

namespace {

constexpr size_t kPlaces = 6;

/// The combat power that a dragon has of itself, without what the player's belongings add.
double PowerOf(const Account& account, const DragonInfo& dragon) {
    const SubTableItem_Character* stage = StageOf(account.Tables(), dragon);
    // A dragon whose line the tables lack counts as 0, so it sorts last in PickTeam and adds
    // nothing in Train.
    return stage ? stage->Get_Stat(dragon.level).Get_PowerAmount(account.Tables()) : 0;
}

/// The most powerful. Where the road has given too few, eggs and merges have given the rest.
std::vector<DragonInfo*> PickTeam(Account& account, int32_t stage) {
    // One fighter at first and one more for every four stages, up to six: stage 3 wants 1, stage 4
    // wants 2, and from stage 20 on it is 6.
    const size_t wanted = std::min(kPlaces, 1 + size_t(stage) / 4);
    // Gathered afresh at each call, because every gift below can change which dragons the account
    // has. The team is taken from the last call, after all gifts.
    const auto fighters = [&] {
        std::vector<DragonInfo*> all;
        for (auto& [id, dragon] : account.dragons) {
            if (dragon.evolution > 0) all.push_back(&dragon);
        }
        return all;
    };
    for (const auto& line : account.Tables().Get<SubTable_EvolutionSet>()) {
        if (fighters().size() >= wanted) break;
        if (line.rarityId == RarityId::Rare && !account.dragons.Contains(line.evolutionSetId)) {
            account.Give({int32_t(line.evolutionSetNum), 1});
        }
    }
    std::vector<DragonInfo*> team = fighters();
    std::ranges::sort(team, std::greater(), [&](const DragonInfo* one) { return PowerOf(account, *one); });
    // The smaller size is taken so that a short team is never filled up with null pointers.
    team.resize(std::min(team.size(), kPlaces));
    return team;
}

/// Levels first, which keep up with the stage, and then a star for each in turn until the team is strong enough.
void Train(const Account& account, const std::vector<DragonInfo*>& team, int32_t stage, double power) {
    const auto strength = [&] {
        double sum = 0;
        for (const DragonInfo* dragon : team) sum += PowerOf(account, *dragon);
        return sum;
    };
    // The level is set and not merely raised, so a dragon that was above the stage comes down to
    // it.
    for (DragonInfo* dragon : team) dragon->level = std::min(stage, HighestLevel(account));
    for (int32_t stars = 2; stars <= DataEvolutionSet::DRAGON_MAX_EVOLUTION; ++stars) {
        for (DragonInfo* dragon : team) {
            // Measured again before each star, so training ends at the first star that suffices
            // and the stronger dragons, which come first, may be one star ahead. If the power is
            // out of reach, all end with the most stars.
            if (strength() >= power) return;
            dragon->evolution = std::max(dragon->evolution, stars);
        }
    }
}

/// A common one comes in so many copies.
double PowerOfBest(const Account& account, size_t copies) {
    const DragonStats stats(account);
    std::vector<double> powers;
    for (const auto& [id, dragon] : account.dragons) {
        const bool isCommon = dragon.evolution == 0;
        // With six copies a common dragon can fill all places alone, and with none it drops out,
        // which is the whole difference between the two public functions.
        powers.insert(powers.end(), isCommon ? copies : 1, stats.Of(dragon).Get_PowerAmount(account.Tables()));
    }
    std::ranges::sort(powers, std::greater());
    powers.resize(std::min(powers.size(), kPlaces));
    return std::accumulate(powers.begin(), powers.end(), 0.0);
}

}  // namespace

const SubTableItem_Character* StageOf(const Table& tables, const DragonInfo& dragon) {
    const auto* line = tables.Get<SubTable_EvolutionSet>().Get_Item(dragon.evoSetId);
    return line ? line->Get_CharSubTableItem(line->StepWith(dragon.evolution)) : nullptr;
}

double PowerOfBest(const Account& account) { return PowerOfBest(account, kPlaces); }
double PowerOfBestTeam(const Account& account) { return PowerOfBest(account, 0); }

int32_t HighestLevel(const Account& account) {
    return account.Tables().Get_ConfigInt(ConfigId::UnCommonDragonMaxLevel) +
           int32_t(account.Count(AssetId::Asset_DragonMaxLevel).ToInt64());
}

void StandAtStage(Account& account, int32_t stage) {
    // Rows count from 0, so stage 1 is row 0. The row is looked up before anything is changed, so
    // a wrong stage throws and leaves the account as it was.
    const auto* row = account.Tables().Get<SubTable_StageTable>().Get_Stage(WorldId::Campaign, stage - 1);
    if (!row) throw std::runtime_error("The campaign has no such stage");
    GameInfo& progress = account.user.gameInfo;
    progress.clearStagesInfo[WorldId::Campaign] = stage - 1;
    FinishLessons(account);
    progress.starRoadPoint = stage - 1;
    Gains gains;
    WalkStarRoad(account, gains);

    const std::vector<DragonInfo*> team = PickTeam(account, stage);
    Train(account, team, stage, double(row->recommendedPower));
    for (DeckInfo& deck : account.decks) {
        // Whatever the deck held before is dropped.
        deck.deckSetting.emplace();
        for (int32_t i = 0; const DragonInfo* dragon : team) {
            // In the clan boss decks the dragons alternate: numbers 0, 2 and 4 of the team go to
            // deck 0, and 1, 3 and 5 to deck 1. The counter moves only for these decks, and the
            // others take the whole team.
            const bool isInOther = deck.worldId == WorldId::ClanBoss && i++ % 2 != deck.deckIdx;
            if (isInOther) continue;  // both teams fight at once
            // The place is the deck's size before the dragon is added, so places run 0, 1, 2
            // without gaps even where dragons were skipped.
            deck.deckSetting->push_back({dragon->evoSetId, int32_t(deck.deckSetting->size())});
        }
    }
}
