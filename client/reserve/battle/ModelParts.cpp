/*
 * Scales a model to a wished size, shows one of several models and sets the pace of a bound
 * animator.
 */
#include "client/reserve/battle/ModelParts.h"

#include <algorithm>

#include "engine/motion/Animator.h"

COMPONENT(QVSpineAnimationGraphic);
COMPONENT(QVSpineAnimationSkeleton);
COMPONENT(QVCompSize);
COMPONENT(QVCompModelChanger);

void QVSpineAnimationGraphic::Binding(Ref<Animator> newAnimator) {
    QVSpineAnimationBasic::Binding(newAnimator);
    if (newAnimator) newAnimator->pace = Pace::Real;
}

// With compSize 3, size 6 gives scale 2; size 1.5 would give 0.5 and is raised to 1.
void QVCompSize::SetSize(float size) { Object().SetLocalScale(Vector3::kOne * std::max(1.f, size / compSize)); }

Ref<QVSpineAnimationBasic> QVCompModelChanger::ChangeModel(std::string_view id) {
    if (modelList.empty()) return nullptr;
    auto chosen = std::ranges::find(modelList, id, &ModelInfo::id);
    if (chosen == modelList.end()) chosen = modelList.begin();
    // Comparing addresses, not ids, keeps one entry chosen even when two share an id.
    for (const ModelInfo& info : modelList) {
        if (info.model) info.model->SetActive(&info == &*chosen);
    }
    return chosen->animation;
}
