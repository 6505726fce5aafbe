#pragma once

#include <functional>
#include <map>

#include "tests/game/tutorial/Pupil.h"
#include "tests/support/HeardLog.h"

/// Of what has not happened.
inline constexpr double kNever = 999;

/// A new player who knows what he is doing. He follows his lessons, spins all he has, collects the star road, fields
/// his best dragons, raises the lowest of them, and waits a little after a defeat. All of it by taps.
class SteadyPlayer : public Pupil<Journey> {
public:
    struct Habits {
        bool raisesLevels = true;
        bool isWatching = true;  // else he looks up only now and then
    };

    SteadyPlayer(uint64_t seed, Habits habits);

    /// Of the game's time.
    void Play(double minutes);
    /// The game is closed, and begun again after so long.
    void StayAway(double hours);

    int32_t Stage() const;
    /// What is left in his purse, in nights like his last.
    double IdleNights() const;

    /// The minute of play at which each thing has happened first, or the stage of his first defeat.
    std::map<std::string, double> firsts;
    /// Refused commands, errors in the log, and screens without a way out: how often each.
    std::map<std::string, int> troubles;

protected:
    /// So much later, and not yet in the battle.
    void LogInAfter(double hours);

private:
    void TestBody() override {}
    bool PlayOn() override;

    double Minutes() const { return _played / 60; }
    void Notice(const std::string& what) { firsts.try_emplace(what, Minutes()); }
    void LookAround();
    void LookForStandstill();
    std::string WhatHoldsTheGame() const;
    void Trouble(const std::string& what) { ++troubles[what]; }
    bool IsTime(double& last, double seconds) const;

    void Rest();
    bool ReadStory();
    bool Leave();
    bool Plunder();
    bool CloseShelf();
    bool Toss();
    bool CallBoss();
    bool CollectRoad();
    bool MergeByHand();
    bool MergeTwins(std::string_view line);
    bool Spin();
    bool HatchEgg();
    bool RaiseLowest();
    bool ChooseTeam();

    const Habits _habits;
    HeardLog _errors{HeardLog::kOnlyErrors};
    double _played = 0;  // seconds
    int64_t _night = 1;  // gold that his last absence has brought
    double _lostAt = -1e9, _spunAt = -1e9, _raisedAt = -1e9, _countedAt = -1e9, _bossSince = 0;
    size_t _knownDragons = 0;
    std::string _state;  // how far all has come, and since when it has been so
    double _movedAt = 0;
    std::string _front;  // what he tries to leave
    int _attempts = 0;
};
