#pragma once

#include "client/net/records/RuneInfo.h"
#include "client/ui/runes/CompGUIRuneSystemBasic.h"
#include "engine/Widgets.h"

class CompElementGroup;
class CompGUIRuneSummonItem;

/// What a summon has brought: the stones turn over one after another.
class CompGUIPopRuneSummonResult : public CompGUIRuneSystemBasic {
public:
    /// Before Open. Those that the tables lack are left out.
    void SetRunes(const std::vector<RuneIdAndCountDto>& runes);
    void Open() override;

    bool IsAnimating() const { return bool(_reveal); }
    /// Shows all at once.
    void RequestFastForward();

private:
    void MakeRoom() const;
    Routine CR_Reveal();
    void ShowEnd();
    void UpdateSkipButton() const;
    bool CanSkip() const;
    void OnSkip();
    void OnClose();

    Ref<ScrollView> scrollRect;
    Ref<CompElementGroup> itemRoot;
    Ref<Button> btnSkip;
    Ref<GameObject> emptyTouch;              // to go on, when all have been seen
    Ref<GameObject> goldenRays;              // behind a single one
    float nextRevealNormalizedTime = 0.01f;  // the share of a turn after which the next begins

    std::vector<RuneIdAndCountDto> _runes;
    std::vector<Ref<CompGUIRuneSummonItem>> activeItems;
    RoutineHandle _reveal;
    size_t revealedCount = 0;
    bool skipUsed = false;

    FIELDS(CompGUIPopRuneSummonResult, scrollRect, itemRoot, btnSkip, emptyTouch, goldenRays, nextRevealNormalizedTime);
    ACTIONS(CompGUIPopRuneSummonResult, OnSkip, OnClose);
};
