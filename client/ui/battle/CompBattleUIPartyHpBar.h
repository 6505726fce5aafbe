#pragma once

#include "engine/Component.h"

class Party;
class Image;

/// The life of both teams of a duel. Its mode says who they are.
class CompBattleUIPartyHpBar : public Component {
public:
    std::shared_ptr<const Party> goodParty, evilParty;

    void Refresh();
    void OnFrame() override { Refresh(); }

private:
    Ref<Image> goodParyHpBar, evilParyHpBar;

    FIELDS(CompBattleUIPartyHpBar, goodParyHpBar, evilParyHpBar);
};
