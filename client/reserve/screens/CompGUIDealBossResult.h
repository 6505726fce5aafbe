#pragma once

#include "client/ui/league/ScoreResults.h"

class Button;
class CompElementGroup;
class PartyMember;

/// The damage of a party, and each dragon's share of it. Its button destroys it.
class CompGUIDealBossResult : public ScoreResult {
public:
    std::string worldId;
    std::vector<std::shared_ptr<PartyMember>> partyMember_List;
    int64_t prevBestScore = 0;
    Event<> OnClose;  // before it goes

    void Play();

    void OnAwake() override;

private:
    Ref<CompElementGroup> dealGroup;
    Ref<Button> confirmButton;

    FIELDS(CompGUIDealBossResult, dealGroup, confirmButton);
};
