#pragma once

#include <map>
#include <set>

#include "engine/values/Random.h"
#include "tests/Journey.h"
#include "tests/support/HeardLog.h"

/// A player without a plan. He presses whatever can be pressed, at any moment and often twice, and his seed throws in
/// the back key, won stages, pauses, resets, days that turn and faults of the server. After a fault he goes on, unless
/// he is stuck.
class Wanderer : public Journey {
protected:
    explicit Wanderer(uint64_t seed, NewPlayer newPlayer = NewPlayer::Rich);
    ~Wanderer() override;

    /// From the login on, for as long as he may. In the end he leaves all screens.
    void Wander(const std::function<bool(size_t steps)>& mayGoOn);

    /// Each once.
    const std::vector<std::string>& Findings() const { return _findings; }
    /// What it takes to play it again, and the screens that he has met.
    std::string Story() const;

    virtual void EnterGame();

    /// Into build/pictures/wander/stuck.png.
    static void PhotographDeadEnd();

private:
    struct Deed;
    static std::span<const Deed> Deeds();

    // A line for the script door, "order …" for the server, or "reset". Empty when there is nothing to do it to.
    std::string PressSomething();
    std::string PressSomethingNew();
    std::string PressLeastKnown(const std::vector<Ref<GameObject>>& all, int draws);
    std::string PullSomething();
    std::string PullWithTwoFingers();
    std::string MergeTwo();
    std::string TypeSomething();
    std::string Press(const GameObject& object);
    std::string PressSomethingTwice();
    std::string InterruptSomething();

    void Take(const std::string& step);
    void LookOn(double seconds);
    void TapTwice(const std::string& step);
    OrderedMap<std::string, BigInt> Purse() const;
    void GoBack();
    void WinStage();
    void SeeWhatCameOfIt();
    void Find(std::string finding);
    void TellDifference(const std::string& difference) override { Find(difference); }
    double Between(double low, double high) { return low + (high - low) * _chance.NextDouble(); }
    template <class List> const auto& AnyOf(const List& list) {
        return list[size_t(_chance.NextInt(0, int32_t(std::size(list))))];
    }

    void PlayASeason();
    void EnterRoom();
    void GoHome();
    void LeaveAllScreens();
    void AwaitInput();
    void AwaitBattle();
    void EndFight();
    void Leave(const std::string& screen);

    const uint64_t _seed;
    Random _chance;
    HeardLog _errors{HeardLog::kOnlyErrors};
    std::vector<std::string> _findings, _steps;
    std::set<std::string> _screens;
    std::map<std::string, int> _presses;  // by place in the tree
    double _quietAt = 0;                  // real time; until then banners, films and fades follow each other
    bool _hasEntered = false, _isStuck = false;
};
