#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

#include "localserver/realm/Account.h"

/// How far the word of a client about a fight is believed: as far as the player can have come. Real fights lie well
/// within, also those of a team with all that there is.
class Reach {
public:
    explicit Reach(const Account& account);
    /// With the dragons that so many people at most have lent him.
    Reach(const Account& account, const std::vector<int64_t>& helpers, size_t most);

    /// That he has won a fight for which so much is recommended.
    bool IsWon(int64_t power) const;
    /// To a boss that can't die.
    int64_t MostDamage() const;
    /// Of one that rises again, stronger each time: the last life that he can have reached, up to the reported one.
    template <class Lives> int32_t LastLife(int32_t reported) const {
        const auto& lives = _account->Tables().Get<Lives>();
        int32_t life = std::clamp<int32_t>(reported, 0, int32_t(lives.size()) - 1);
        while (life > 0 && lives.Get_Item(life) && lives.Get_Item(life)->level > LastLevel()) --life;
        return life;
    }

private:
    double LastLevel() const;

    const Account* _account;
    double _power;
};
