#include "client/reserve/battle/ModelParts.h"

#include <algorithm>

#include "client/battle/animation/QVSpineAnimationBasic.h"

COMPONENT(QVCompSize);
COMPONENT(QVCompModelChanger);

void QVCompSize::SetSize(float size) { Object().SetLocalScale(Vector3::kOne * std::max(1.f, size / compSize)); }

Ref<QVSpineAnimationBasic> QVCompModelChanger::ChangeModel(std::string_view id) {
    if (modelList.empty()) return nullptr;
    auto chosen = std::ranges::find(modelList, id, &ModelInfo::id);
    if (chosen == modelList.end()) chosen = modelList.begin();
    for (const ModelInfo& info : modelList) {
        if (info.model) info.model->SetActive(&info == &*chosen);
    }
    return chosen->animation;
}
