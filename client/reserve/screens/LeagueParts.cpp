// Parts of rankings that only a template names.

#include "client/ui/framework/lists/Fill.h"
#include "client/ui/league/CompGUIViewRankRangeRow.h"
#include "engine/Component.h"
#include "engine/Effect.h"
#include "engine/Widgets.h"
#include "engine/values/Format.h"

namespace {

/// The rows of one ranking's prizes.
class CompGUIRankingRewardRangeItem : public Component {
public:
    void Set() const { ShowRankRanges(elementGroup, rankRangeId); }
    void OnStart() override { Set(); }

private:
    Ref<CompElementGroup> elementGroup;
    std::string rankRangeId;

    FIELDS(CompGUIRankingRewardRangeItem, elementGroup, rankRangeId);
};
COMPONENT(CompGUIRankingRewardRangeItem);

/// A reward that can be picked. It stays covered until its screen opens it.
class CompGUIRaidRewardUI : public Component {
public:
    void Init(int32_t index, Callback<int32_t> onClickEvent) {
        Hide(m_rewardRoot, goldFx);
        m_button->onClick.Add(this, [index, onClickEvent] { onClickEvent(index); });
    }

private:
    Ref<Button> m_button;
    Ref<GameObject> m_rewardRoot, goldTarget;
    Ref<Image> m_rewadImg, m_rewadGrade;
    Ref<Label> m_rewadValue;
    Ref<Effect> goldFx;

    FIELDS(CompGUIRaidRewardUI, m_button, m_rewardRoot, m_rewadImg, m_rewadGrade, m_rewadValue, goldFx, goldTarget);
};
COMPONENT(CompGUIRaidRewardUI);

}  // namespace
