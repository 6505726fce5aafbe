#pragma once

#include "engine/Component.h"

class Image;
enum class eLuckyCoinCondition;

/// Turns up one picture after another beside a dragon, and goes back to its pool.
class LuckyChanceLabel : public Component {
protected:
    /// As many as there are images.
    Routine ShowAync(std::vector<std::string> sprites);

    FIELDS(LuckyChanceLabel);

private:
    virtual std::vector<Ref<Image>>& Images() = 0;
    void UnSpawn();
};

class CompInGameGUIDragonCoinChance : public LuckyChanceLabel {
public:
    void Show(const std::vector<eLuckyCoinCondition>& coins);

private:
    std::vector<Ref<Image>>& Images() override { return m_coin; }

    std::vector<Ref<Image>> m_coin;

    FIELDS(CompInGameGUIDragonCoinChance, m_coin);
};

class CompInGameGUIDragonDiceChance : public LuckyChanceLabel {
public:
    /// From 1 to 6.
    void Show(const std::vector<int32_t>& dices);

private:
    std::vector<Ref<Image>>& Images() override { return m_dice; }

    std::vector<Ref<Image>> m_dice;

    FIELDS(CompInGameGUIDragonDiceChance, m_dice);
};
