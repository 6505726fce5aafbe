#pragma once

#include "client/net/records/RuneInfo.h"
#include "client/ui/runes/Runes.h"
#include "engine/motion/Animator.h"

class Effect;

/// A summoned rune: a dark stone that turns over.
class CompGUIRuneSummonItem : public CompGUIView {
public:
    void Set(const RuneIdAndCountDto& rune);
    void Refresh() override;
    /// One kind by itself needs no frame, and says its name.
    void ShowAlone(bool isAlone) const;

    /// Ends when its front is seen up to this share of the turn, 1 for all of it. The turn goes on.
    Routine PlayReveal(float nextRevealNormalizedTime);
    void ShowImmediate();

private:
    void Shine();

    Ref<Image> imgRune;
    Ref<Effect> particle;
    std::vector<std::string> paticles;  // effects, by band
    Ref<CompGUIStateGroup> gradeStateGroup, tierStateGroup;
    Ref<Label> txtCount, txtTierName, txtName;
    Ref<Image> frame;
    Ref<Animator> animator;
    RuneIdAndCountDto _rune;

    FIELDS(CompGUIRuneSummonItem, imgRune, particle, paticles, gradeStateGroup, tierStateGroup, txtCount, txtTierName,
           txtName, frame, animator);
};
