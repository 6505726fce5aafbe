/*
 * Keeps a label over one dragon in step with its actor. Init ties the label to the actor's hit and
 * recovery events, fills in who it is, and picks the view by state. From then on events redraw the
 * life bar, while OnFrame polls what sends no event here: the shield, the revival animation and,
 * once a second, the healing price. Price and affordability are cached in fields, and OnRecovery
 * relies on that cached price when the player pays. Much of the code returns early without an
 * actor, since the reference can become empty while the label lives.
 */
#include "client/ui/labels/CompInGameGUIDragonDetail.h"

#include <algorithm>

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/Text.h"
#include "client/battle/actors/CompActor.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DragonCommands.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "client/ui/labels/StaysInSight.h"
#include "client/ui/views/CompGUIUserProfileItem.h"
#include "engine/Effect.h"
#include "engine/Widgets.h"
#include "engine/math/Scalars.h"
#include "engine/values/Numbers.h"

COMPONENT(CompInGameGUIDragonDetail);

namespace {

constexpr float kRevivalTime = 3;  // seconds

// An empty picture name hides the image, so callers pass "" for whatever does not apply to this
// dragon. A template may leave the image out.
void ShowPicture(const Ref<Image>& image, const std::string& picture) {
    if (!image) return;
    image->picture = picture;
    image->Object().SetActive(!picture.empty());
}

/// While his whole team lies there no enemy falls, whose death would count his income.
bool Affords(int64_t gold) { return ChangePlayerData().Get<SubPlayerData_GameInfo>().AffordsWithIncome(gold); }

}  // namespace

// Can be called again for another actor. The actor must have a party member, which is dereferenced
// here without a test.
void CompInGameGUIDragonDetail::Init(CompActor& actor, eState state, const Profile* attackProfile, bool showDetail) {
    // Must come before compActor is replaced: afterwards the former actor could no longer be
    // reached, and its hits would go on redrawing this label.
    Unbind();
    compActor = actor;
    actor.OnBeHit.Add(this, &CompInGameGUIDragonDetail::OnHpChanged);
    actor.onRecovery.Add(this, &CompInGameGUIDragonDetail::OnHpChanged);

    ShowWho();
    // Starting from 0 makes the next OnFrame notice a shield the actor already has, and refresh
    // hurtObject along with it.
    _currentShieldPoint = 0;
    ShowShield();
    if (detailObject) detailObject->SetActive(showDetail);
    if (shiedlValue) shiedlValue->Object().SetActive(false);
    // Relies on the order of the enum: Normal and Attack come before Recovery, while Recovery and
    // RecoveryDetail go to ShowRecovery.
    state < eState::Recovery ? ShowView(state, attackProfile) : ShowRecovery(state);

    const PartyMember& member = *actor.GetPartyMember();
    for (const auto& group : stateGroups) group->Apply(member.IsDeathState() ? "Dying" : "Injury");
    for (const auto& gauge : dragonStatusGauge) gauge->fill = 1 - member.WasAttacked_Nor();
    // Comes last because it also restarts or clears the revival animation that a former actor may
    // have left in _revivingFor.
    RefreshHp();
}

void CompInGameGUIDragonDetail::Unbind() {
    if (!compActor) return;
    compActor->OnBeHit.RemoveAllOf(this);
    compActor->onRecovery.RemoveAllOf(this);
}

void CompInGameGUIDragonDetail::ShowWho() {
    const PartyMember& member = *compActor->GetPartyMember();
    const SubTableItem_Character& row = *member.subTableItem;
    level_Text->text = LevelText(member.level);
    powerAmount_Text->text = CompGUINumberSimplyManager::ApplyNumberSimply(Saturate<int64_t>(member.powerAmount));
    name_Text->text = row.CharacterName();
    const bool isCommon = row.characterType == CharacterType::Common;
    // A Common dragon shows no attribute here, but the target's image below gets the icon for his
    // type too.
    ShowPicture(attributeImage, isCommon ? "" : ResourceManager::GetSprite_AttributeIcon(row.mainAttributeId));
    if (targetPowerText) targetPowerText->text = powerAmount_Text->text;
    ShowPicture(targetAttributeImage, ResourceManager::GetSprite_AttributeIcon(row.mainAttributeId));
    ShowPicture(starImage, row.rarityId == RarityId::None ? "" : ResourceManager::GetSprite_Star(row, true));
    ShowPicture(goddessStarImage, ResourceManager::GetSprite_Star(row.starCount, row.rarityId, true));
}

void CompInGameGUIDragonDetail::ShowView(eState state, const Profile* attackProfile) {
    // The state doubles as an index: Normal lights entry 0 and Attack entry 1.
    for (size_t i = 0; i < m_states.size(); ++i) m_states[i]->SetActive(i == size_t(state));
    if (crossHairGroupObject) crossHairGroupObject->SetActive(true);
    if (!attackProfileItem) return;
    attackProfileItem->Object().SetActive(attackProfile != nullptr);
    if (attackProfile) attackProfileItem->SetData({}, *attackProfile);
}

void CompInGameGUIDragonDetail::ShowRecovery(eState state) {
    constexpr size_t kNormal = 0, kRecovery = 2;
    // RecoveryDetail is 3 but has no entry of its own: it lights entries 0 and 2 together, whereas
    // Recovery lights 2 alone.
    for (size_t i = 0; i < m_states.size(); ++i)
        m_states[i]->SetActive(i == kRecovery || (i == kNormal && state == eState::RecoveryDetail));
    const PartyMember& member = *compActor->GetPartyMember();
    recoveryDescText->text = Text(member.IsDeathState() ? StringId::Str_UI_DragonDetail_Recovery_Death
                                                        : StringId::Str_UI_DragonDetail_Recovery_Injury);
    // Forced, because the cached price and state may equal the new ones (0 and Enough on a fresh
    // label) and the widgets would then never be written.
    UpdateRecoveryCost(true);

    if (!profileItem) return;
    const auto& attackers = MyPlayerData().Get<SubPlayerData_Character>().attackerProfileList;
    // The attacker is looked up by the id of this dragon's set; with no match the profile is
    // hidden.
    const auto attacker = std::ranges::find(attackers, member.EvoSetId(), &Profile::evoSetId);
    profileItem->Object().SetActive(attacker != attackers.end());
    if (attacker != attackers.end()) profileItem->SetData({}, *attacker);
}

// Maps a share onto the part of the picture that the bar covers: with _hp_rangeEnd at 0.8, half
// life fills 0.4. Life and shield use the same range.
void CompInGameGUIDragonDetail::Fill(const std::vector<Ref<Image>>& images, float share) const {
    for (const auto& image : images) image->fill = _hp_rangeEnd * Clamp01(share);
}

// Redraws life from the actor's present state. A call during a revival starts the climb again from
// 0 if the actor is still ReviveReady, and otherwise ends it.
void CompInGameGUIDragonDetail::RefreshHp() {
    _revivingFor.reset();
    if (!compActor) return;
    const float share = compActor->GetPartyMember()->HpNormal();
    if (compActor->AliveStatus() == AliveStatus::ReviveReady) _revivingFor = 0.f;
    // Tests whether the optional holds a value, not the value: 0 seconds still counts as reviving,
    // so the bar starts empty and OnFrame raises it.
    Fill(_hp_Images, _revivingFor ? 0 : share);
    // The body of who has fallen drifts off with the ground, and would leave his bar behind.
    const bool hasFallen = share <= 0 && !_revivingFor;
    // Full life without a shield needs no bar. Full life with one does, so a shield change must
    // come through here as well.
    if (hurtObject) hurtObject->SetActive(!hasFallen && (share < 1 || _currentShieldPoint > 0));
}

// A shield of 250 on 1000 hit points gives 0.25; one larger than the hit points gives 1. No actor,
// or no hit points at all, gives 0, which avoids dividing by zero.
float CompInGameGUIDragonDetail::GetShieldByNormalized() const {
    const double most = compActor ? compActor->GetPartyMember()->maxHp : 0;
    return most > 0 ? Clamp01(float(double(compActor->shieldPoint) / most)) : 0;
}

void CompInGameGUIDragonDetail::ShowShield() { Fill(_shield_Images, GetShieldByNormalized()); }

void CompInGameGUIDragonDetail::OnFrame() {
    if (!compActor) return;
    // The exchange stores the new shield and returns the old one, so the branch runs once for a
    // change.
    if (std::exchange(_currentShieldPoint, compActor->shieldPoint) != compActor->shieldPoint) {
        ShowShield();
        RefreshHp();
    }
    // Climbs in proportion to time: 1.5 of 3 seconds at half life shows a quarter. The last step
    // may pass the end by part of a frame; after it the bar is left alone.
    if (_revivingFor && *_revivingFor <= kRevivalTime) {
        *_revivingFor += Time::Delta();
        Fill(_hp_Images, *_revivingFor / kRevivalTime * compActor->GetPartyMember()->HpNormal());
    }
    // The price and the player's gold can change without an event to this label, hence the look
    // once a second.
    refreshTime -= Time::Delta();
    if (refreshTime > 0) return;
    refreshTime = 1;
    UpdateRecoveryCost(false);
}

// Writes the widgets on a change, or in any case when `immediately` is set. It does nothing until
// both managers exist.
void CompInGameGUIDragonDetail::UpdateRecoveryCost(bool immediately) {
    if (JTableManager::IsNull() || JPlayerDataManager::IsNull() || !compActor) return;
    // The price depends on whether the dragon is dead or just injured, so it can jump when he dies
    // under an open label.
    const int64_t cost = DataTeamPreset::GetRecoveryCost(MyPlayerData(), compActor->GetPartyMember()->IsDeathState());
    if (std::exchange(recoveryCostValue, cost) != cost || immediately)
        recoveryCost->text = CompGUINumberSimplyManager::ApplyNumberSimply(cost);
    const eRecoverState state = Affords(cost) ? eRecoverState::Enough : eRecoverState::NotEnough;
    if (std::exchange(recoveryState, state) != state || immediately)
        recoveryCostState->Apply(state == eRecoverState::Enough ? "Enough" : "NotEnough");
    // Set even when nothing changed. StaysInSight reads it in its late frame to decide which of
    // two overlapping labels gives way.
    recovery->canWait = state == eRecoverState::NotEnough;  // behind what he can pay for
}

void CompInGameGUIDragonDetail::OnRecovery() {
    // Checks the price last shown, which may be up to a second old.
    if (!Affords(recoveryCostValue))
        return Toast(Text(StringId::Str_UI_DragonDetail_Recovery_No_Gold), ToastLook::Fail);
    // The id and the finished message are copied into the callback, as this label may show another
    // dragon or be gone when the answer arrives. For the same reason the actor is looked up
    // afresh.
    const std::string line(compActor->GetPartyMember()->EvoSetId());
    const std::string attacker = profileItem && profileItem->profile ? profileItem->profile->nick : "";
    const std::string news = attacker.empty()
                                 ? Text(StringId::Str_UI_DragonDetail_Recovery_Success)
                                 : Text(StringId::Str_UI_DragonDetail_Recovery_Success_2, attacker, name_Text->text);
    // Whom the answer heals has no more need of this label.
    const auto celebrate = [line, news, effect = m_restoreFX](const ResHealDragon& answer) {
        // Any status but 0 ends here without a message or effect.
        if (answer.status != 0) return;
        Toast(news, ToastLook::Success);
        const CompActor* healed = CompActor::Find_CompActor(line);
        if (healed && !effect.empty()) ShowEffect(effect, healed->Object());
    };
    JGameServer::Instance()->Send<PacketEnum::DragonHeal>({.evoSetIds = {line}}, {&MyPlayerData(), celebrate});
}
