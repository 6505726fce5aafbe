#pragma once

#include <deque>

#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "client/DOduradira/Util/WaitForSignal.h"
#include "client/ui/framework/CompGUIPop.h"

class Button;
class QVAnimationUI;
class RawImage;
struct DataDragonEgg;

/// An egg hatches: it cracks a little more with each tap, as often as the best dragon within is rare, and bursts in a
/// white flash.
class CompGUIPopEggResult : public CompGUIPop {
public:
    using CompGUIPop::Open;
    /// Ends when the screen is white. Whoever awaits it shows what has hatched, and fades that in.
    Routine Open(DataDragonEgg egg, RarityId rarityId);
    bool IsComplete() const { return _isComplete; }

    void OnAwake() override;

private:
    /// The first once, then the second until the next tap.
    struct AnimationPair {
        const char *once, *then;
    };

    void OnTap();
    void QueueSteps(RarityId rarityId);
    Routine UpdateEggAnimation();
    Routine CR_Burst(RarityId rarityId);
    void HideEffects() const;

    Ref<RawImage> m_eggImage;
    std::vector<Ref<QVAnimationUI>> m_animation;   // the egg, and the light around it
    Ref<Button> m_button;                          // the whole screen
    std::vector<Ref<GameObject>> frontFX, backFX;  // rare, epic, legendary
    std::deque<AnimationPair> m_animationQueue;
    WaitForSignal m_stepflag;
    bool _isComplete = false;

    FIELDS(CompGUIPopEggResult, m_eggImage, m_animation, m_button, frontFX, backFX);
};
