#include "client/ui/eggs/CompGUIPopEggResult.h"

#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/data/player/dragons/SubPlayerData_DragonEgg.h"
#include "client/data/tables/summons/SubTable_DragonEgg.h"
#include "client/game/motion/QVAnimationUI.h"
#include "client/ui/framework/Show.h"
#include "engine/Widgets.h"

COMPONENT(CompGUIPopEggResult);

namespace {

struct Burst {
    const char* clip;
    size_t effect;
};

Burst BurstOf(RarityId rarity) {
    switch (rarity) {
        case RarityId::Legendary: return {"end_3", 2};
        case RarityId::Epic: return {"end_1", 1};
        default: return {"end_0", 0};
    }
}

}  // namespace

void CompGUIPopEggResult::OnAwake() {
    CompGUIPop::OnAwake();
    m_button->onClick.Add(this, &CompGUIPopEggResult::OnTap);
}

void CompGUIPopEggResult::OnTap() {
    m_stepflag.TrueSignal();
    JAudio::Instance()->PlaySFX(SoundId::egg_tap);
}

Routine CompGUIPopEggResult::Open(DataDragonEgg egg, RarityId rarityId) {
    Object().SetActive(true);
    _isComplete = false;
    m_stepflag.Reset();
    if (egg.data) m_eggImage->ShowNamed(JResources::LoadTexture(egg.data->resource, Object()));
    QueueSteps(rarityId);
    HideEffects();
    co_await UpdateEggAnimation();
    co_await CR_Burst(rarityId);
    HideEffects();
    _isComplete = true;
}

void CompGUIPopEggResult::QueueSteps(RarityId rarityId) {
    m_animationQueue.clear();
    if (rarityId > RarityId::None) m_animationQueue = {{"shake_0", "idle_0"}};
    if (rarityId > RarityId::Rare)
        m_animationQueue.insert(m_animationQueue.end(), {{"crash_0", "idle_1"}, {"shake_1", "idle_1"}});
    if (rarityId > RarityId::Epic) {
        m_animationQueue.insert(m_animationQueue.end(),
                                {{"crash_1", "idle_2"}, {"shake_2", "idle_2"}, {"crash_2", "idle_3"}});
    }
}

Routine CompGUIPopEggResult::UpdateEggAnimation() {
    while (!m_animationQueue.empty()) {
        m_stepflag.Reset();
        const AnimationPair step = m_animationQueue.front();
        m_animationQueue.pop_front();
        for (const Ref<QVAnimationUI>& part : m_animation) part->PlayQueue({step.once, step.then}, {.loop = true});
        co_await Until([&] { return !m_animation[0]->IsPlaying(step.once) || m_stepflag.HasSignal(); });
        co_await m_stepflag.Wait();
        JAudio::Instance()->PlaySFX(SoundId::egg_crack);
    }
}

/// The screen turns white at the first event of the clip, or at its end.
Routine CompGUIPopEggResult::CR_Burst(RarityId rarityId) {
    const Burst burst = BurstOf(rarityId);
    Show(frontFX[burst.effect]);
    Show(backFX[burst.effect]);
    WaitForSignal whiteOut;
    const AnimationNoti onEvent{&whiteOut, [&whiteOut](std::string_view) { whiteOut.TrueSignal(); }};
    m_animation[0]->Play(burst.clip, {.blendTime = 0.1f});
    const Playing light = m_animation[1]->Play(burst.clip, {.onNotication = onEvent, .blendTime = 0.1f});
    co_await Until([&] { return whiteOut.HasSignal() || !light; });
    JAudio::Instance()->PlaySFX(SoundId::hatch_flash);
    co_await JPop::Instance()->CR_PopFaderFadeIn(JPopFaderMgr::eFadeType::WhiteColor);
}

void CompGUIPopEggResult::HideEffects() const { Hide(frontFX, backFX); }
