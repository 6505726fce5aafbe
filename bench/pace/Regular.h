#pragma once

#include "bench/pace/SteadyPlayer.h"

/// A steady player who has found every room, and looks in thrice a day. He plays the campaign; what the rooms hold he
/// fetches and spends by their commands, and there takes a fight for won when his team is as strong as it asks for.
class Regular : public SteadyPlayer {
public:
    explicit Regular(uint64_t seed) : SteadyPlayer(seed, {.isWatching = false}) {}

    /// Plays, does his round of the rooms, and comes back at the day's next third.
    void Visit(double minutes);

    struct Note {
        int32_t stage = 0, stars = 0, masteryLevel = 0;  // stars of all his dragons
        double levelsForANight = 0;                      // that the gold of his absence buys for the whole team
        std::map<std::string, double> waits;             // by what he wants most in a room: so many visits pay for it
    };
    std::vector<Note> notes;  // one for each visit
    double firstLesson = 0;   // percent that the essence of the first guardian has added to the team's power

private:
    struct Wish {
        std::string_view assetId;
        int64_t price = 0;  // 0: there is nothing to want
        std::function<void()> buy;
    };

    void FetchGifts();
    void PickDragons();
    void Win(std::string_view world);
    void FightGuardians();
    void FightGiant();
    void ExploreRuins();
    void Evolve();
    void WearRunes();

    /// Buys what he can pay, and answers what he has to wait for.
    Wish Shop(Wish (Regular::*next)());
    Wish NextSkill();
    Wish NextOutfitLevel();
    Wish NextRuneLevel();
    Wish NextSummon();
    Wish NextTreasure();

    void CountIncome();
    double VisitsUntil(const Wish& wish) const;
    double LevelsFor(const BigInt& gold) const;

    std::map<std::string_view, int64_t> _left;                 // in each purse, after the last round
    std::map<std::string_view, std::vector<int64_t>> _income;  // of each visit
};
