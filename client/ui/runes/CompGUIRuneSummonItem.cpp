/*
 * Draws one summoned rune and turns it from its back to its front. Set keeps the id and count, and
 * every drawing method looks up the table row again by that id, so Set comes before the others.
 * PlayReveal turns the rune over in time, ShowImmediate jumps to the end, and both finish in the
 * same glow.
 */
#include "client/ui/runes/CompGUIRuneSummonItem.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/Text.h"
#include "client/data/tables/summons/SubTable_Rune.h"
#include "engine/Effect.h"

COMPONENT(CompGUIRuneSummonItem);

namespace {

constexpr std::string_view kBack = "Anim_RuneSummonResult_Back", kFront = "Anim_RuneSummonResult_Front";
constexpr int32_t kSounds[] = {SoundId::summon_common,    SoundId::summon_common,
                               SoundId::summon_rare,      SoundId::summon_epic,
                               SoundId::summon_legendary, SoundId::summon_chronicle};  // by band

}  // namespace

void CompGUIRuneSummonItem::Set(const RuneIdAndCountDto& rune) {
    _rune = rune;
    Hide(particle);
    Refresh();
}

void CompGUIRuneSummonItem::Refresh() {
    const SubTableItem_Rune* row = FindRuneRow(_rune.id);
    if (!row) return;
    Draw(imgRune, ResourceManager::Get_Sprite(row->iconName));
    Write(txtTierName, OrderText(row->order));
    Write(txtName, Text(row->name) + " " + OrderText(row->order));
    // A count below 0 is drawn as 0.
    Write(txtCount, TimesText(std::max<int64_t>(_rune.count, 0)));
    Apply(gradeStateGroup, GetRarityStateName(row->rarity));
    Apply(tierStateGroup, FormatValue(row->order));
}

void CompGUIRuneSummonItem::ShowAlone(bool isAlone) const {
    Show(frame, !isAlone);
    Show(txtTierName, !isAlone);
    Show(txtName, isAlone);
    // By itself, a single copy says no count; two or more do.
    Show(txtCount, !isAlone || _rune.count > 1);
}

void CompGUIRuneSummonItem::Shine() { ShowBandEffect(particle, paticles, FindRuneRow(_rune.id)); }

Routine CompGUIRuneSummonItem::PlayReveal(float nextRevealNormalizedTime) {
    Hide(particle);
    animator->Play(kBack, {.blend = 0});
    co_await NextFrame();
    const Playing turn = animator->Play(kFront, {.blend = 0});
    // The glow waits in a routine of its own, because this one may end long before the turn does.
    StartRoutine([this, turn]() -> Routine {
        co_await turn;
        Shine();
    });
    if (const SubTableItem_Rune* row = FindRuneRow(_rune.id)) {
        const int32_t band = GetParticleIndex(int32_t(row->rarity));
        // A band of -1 is clamped to 0 and sounds common; rarity 7 is band 2 and sounds rare.
        JAudio::Instance()->PlaySFX(kSounds[size_t(std::clamp(band, 0, int32_t(std::size(kSounds)) - 1))]);
    }
    const float share = std::clamp(nextRevealNormalizedTime, 0.f, 1.f);
    // With a share of 0.25, a turn of 2 seconds lets the caller go on after 0.5. A turn that no
    // longer plays ends the wait too.
    co_await Until([turn, share] { return !turn || turn.Time() >= share * turn.Length(); });
}

void CompGUIRuneSummonItem::ShowImmediate() {
    // Stopped first, or a glow still waiting for its turn could come a second time.
    StopAllRoutines();
    animator->Play(kFront, {.blend = 0}).Finish();
    Shine();
}
