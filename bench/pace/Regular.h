#pragma once

#include "bench/pace/SteadyPlayer.h"

struct ResRunSlot;

/// A steady player who has found every room, and looks in thrice a day. His first hour he plays by taps, and all later
/// visits by the commands behind them, which takes a hundredth of the time. There a fight is won when his team is as
/// strong, beside what it asks for, as that hour has left him.
class Regular : public SteadyPlayer {
public:
    explicit Regular(uint64_t seed) : SteadyPlayer(seed, {.isWatching = false}) {}

    void PlayFirstHour();
    /// Plays, does his round of the rooms, and comes back at the day's next third.
    void Visit();

    struct Note {
        int32_t stage = 0, masteryLevel = 0;
        int32_t stars = 0;                    // that dragons of his team have gained since the first visit
        double levelsForANight = 0;           // that the gold of his absence buys for the whole team
        double idleNights = 0;                // whose gold was left over when he had bought all that he could
        std::map<std::string, double> waits;  // by what he wants most in a room: so many visits pay for it
        std::map<std::string, double>
            gains;  // by the same: the share that his purchases have added to his team's power
    };
    std::vector<Note> notes;  // one for each visit
    double firstLesson = 0;   // percent that it has added to the power of the dragon who had it

private:
    void ComeBack();
    void PlayCampaign();
    void SpinAll();
    void Plunder(const ResRunSlot& spin);
    void HatchAll();
    void MergeAll();
    void FieldBest();
    void RaiseTeam();

    struct Wish {
        std::string_view assetId;
        int64_t price = 0;  // 0: there is nothing to want
        std::function<void()> buy;
    };

    void FetchGifts();
    void PickDragons();
    bool CanWin(std::string_view world) const;
    void Win(std::string_view world);
    void FightGuardians();
    void FightGiant();
    void ExploreRuins();
    void Evolve();
    void WearRunes();

    /// Buys what he can pay, and answers what he has to wait for.
    Wish Shop(Wish (Regular::*next)());
    Wish NextSkill();
    Wish NextOutfitBonus();
    Wish NextRuneLevel();
    Wish NextSummon();
    Wish NextTreasure();

    void CountIncome();
    double VisitsUntil(const Wish& wish) const;
    double LevelsFor(const BigInt& gold) const;

    int32_t _starsOfTeam = 0;
    double _share = 1;                                         // of the power that a fight asks for
    std::map<std::string_view, int64_t> _left;                 // in each purse, after the last round
    std::map<std::string_view, std::vector<int64_t>> _income;  // of each visit
};
