/*
 * Moves a paw from one dragon to its twin, over and over, to show how to merge. Each late frame
 * FindTwins picks the pair anew and PlaceOnCanvas turns both places into canvas points, so the paw
 * follows dragons that move, and hides when no pair is left.
 */
#include "client/game/tutorial/MergeHint.h"

#include <limits>

#include "client/battle/actors/CompActor.h"
#include "client/battle/merge/ClientCommonCombine.h"
#include "client/game/kit/JUI_WorldToCanvasCoord.h"
#include "client/ui/framework/Show.h"
#include "engine/math/Scalars.h"
#include "engine/motion/Ease.h"

COMPONENT(MergeHint);

namespace {

// The drag takes 1 second of a round of 1.5; for the rest the paw lies still on the twin.
constexpr float kDragSeconds = 1, kRoundSeconds = 1.5f;
constexpr Vector2 kFromFeetToMiddle{0, 16};

/// The two on the field that can merge and stand nearest to each other.
std::pair<const CompActor*, const CompActor*> FindTwins(bool isLastGrade) {
    const auto canMerge = [isLastGrade](const CompActor* actor) {
        const PartyMember& member = *actor->GetPartyMember();
        return member.myAlly == AllyFlagsType::Good && member.CharacterType() == CharacterType::Common &&
               member.aliveStatus == AliveStatus::Alive &&
               (member.EvoSetId() == ClientCommonCombine::kLastGrade) == isLastGrade;
    };
    const auto all = CompActor::Enabled();
    std::pair<const CompActor*, const CompActor*> nearest;
    float least = std::numeric_limits<float>::max();
    for (size_t i = 0; i < all.size(); ++i) {
        if (!canMerge(all[i])) continue;
        // Starting behind i, each pair is looked at once and no dragon is paired with itself.
        for (const CompActor* other : all.subspan(i + 1)) {
            if (!canMerge(other) || other->GetPartyMember()->characterId != all[i]->GetPartyMember()->characterId)
                continue;
            const float distance = (other->Object().Position() - all[i]->Object().Position()).Length();
            // Of pairs equally far apart the first stays. Without a pair both pointers remain
            // null.
            if (distance < least) least = distance, nearest = {all[i], other};
        }
    }
    return nearest;
}

Vector2 PlaceOnCanvas(const CompActor& actor) {
    return JUI_WorldToCanvasCoord::WorldToCanvsCoord(actor.Object().Position()) + kFromFeetToMiddle;
}

}  // namespace

void MergeHint::OnLateFrame() {
    const auto [dragged, twin] = FindTwins(isForLastGrade);
    Show(paw, dragged != nullptr);
    if (!dragged) return;
    _passed = _passed < kRoundSeconds ? _passed + Time::UnscaledDelta() : 0;
    const Vector2 from = PlaceOnCanvas(*dragged), to = PlaceOnCanvas(*twin);
    // Starts and ends gently: after 0.25 seconds the paw has gone 0.125 of the way, after 0.5 half
    // of it.
    const float share = Eased(Ease::InOutQuad, Clamp01(_passed / kDragSeconds));
    const Vector2 place = from + (to - from) * share;
    paw->SetLocalPosition({place.x, place.y, 0});
}
