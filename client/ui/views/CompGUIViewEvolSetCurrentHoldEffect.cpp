/*
 * Passes one hold effect of a dragon line on to the views on other objects, so that they can show
 * it without knowing the line.
 */
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/player/dragons/DataHoldEffect.h"
#include "client/ui/views/RecordView.h"

namespace {

using LineView = RecordView<DataEvolutionSet>;

class CompGUIViewEvolSetCurrentHoldEffect : public LineView {
    void Draw(const DataEvolutionSet& line) override {
        const DataHoldEffect* current = line.Get_CurrentEnabledDataHoldEffect();
        for (const Ref<GameObject>& target : targetArray) {
            // While no effect is enabled, the line's first one stands in, so the targets still
            // have something to show.
            const DataHoldEffect* shown = current ? current : line.Get_FirstDataHoldEffect();
            // One target may carry several views of the effect, and each gets the same one.
            for (const auto& view : target->GetComponents<ISet<const DataHoldEffect*>>()) view->Set(shown);
        }
    }

    std::vector<Ref<GameObject>> targetArray;
    FIELDS(CompGUIViewEvolSetCurrentHoldEffect, targetArray);
};
COMPONENT(CompGUIViewEvolSetCurrentHoldEffect);

}  // namespace
