#pragma once

#include "engine/Component.h"
#include "engine/values/BigInt.h"

class CompElementGroup;
class CompGUIBattleTotalDamageResult;
class Party;

/// After a raid: who of either team has done how much, and the points that makes. It stays until the player goes on.
class ClanRaidResult : public Component {
public:
    void Show(const std::vector<std::shared_ptr<Party>>& parties, const BigInt& best, const BigInt& score);

private:
    void OnClickClose() { Object().SetActive(false); }

    std::vector<Ref<CompElementGroup>> teams;
    Ref<CompGUIBattleTotalDamageResult> total;

    FIELDS(ClanRaidResult, teams, total);
    ACTIONS(ClanRaidResult, OnClickClose);
};
