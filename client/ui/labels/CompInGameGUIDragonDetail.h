#pragma once

#include "client/battle/actors/ActorRef.h"
#include "client/ui/labels/DragonLabelState.h"
#include "engine/Component.h"

class Button;
class CompGUIStateGroup;
class CompGUIUserProfileItem;
class Image;
class Label;
class StaysInSight;
struct Profile;

/// Floats over one dragon: its life, more about it while the player holds it, and the price of healing a hurt one.
class CompInGameGUIDragonDetail : public Component {
public:
    using eState = DragonLabelState;

    /// The `attackProfile` is that of whoever attacks; null for none.
    void Init(CompActor& actor, eState state, const Profile* attackProfile = nullptr, bool showDetail = false);

    Event<CompActor&> OnClickEvent;

    void RefreshHp();
    /// From 0 to 1, of its hit points.
    float GetShieldByNormalized() const;
    void UpdateRecoveryCost(bool immediately);

    void OnFrame() override;

private:
    enum class eRecoverState { Enough, NotEnough };

    /// Nothing, when its dragon has left with the rival whom another has replaced.
    void OnClickDetail() {
        if (compActor) OnClickEvent.Raise(*compActor);
    }
    void OnRecovery();
    void OnHpChanged() { RefreshHp(); }

    void Unbind();
    void ShowWho();
    void ShowView(eState state, const Profile* attackProfile);
    void ShowRecovery(eState state);
    void ShowShield();
    void Fill(const std::vector<Ref<Image>>& images, float share) const;

    Ref<Label> level_Text, name_Text, powerAmount_Text, shiedlValue;
    Ref<Image> attributeImage, starImage, goddessStarImage;
    Ref<Label> targetPowerText;  // these two: while it can be attacked
    Ref<Image> targetAttributeImage;
    std::vector<Ref<Image>> dragonStatusGauge;
    Ref<CompGUIStateGroup> recoveryCostState;  // Enough, NotEnough
    Ref<Label> recoveryCost, recoveryDescText, recoveryButtonDescText;
    Ref<Button> recoveryButton;
    Ref<StaysInSight> recovery;
    std::vector<Ref<Button>> detailButtons;
    std::vector<Ref<Image>> _hp_Images, _shield_Images;
    float _hp_rangeEnd = 1;                 // how far a full bar is filled
    std::vector<Ref<GameObject>> m_states;  // normal, attack, recovery
    Ref<CompGUIUserProfileItem> profileItem, attackProfileItem;
    std::vector<Ref<CompGUIStateGroup>> stateGroups;  // Injury, Dying
    Ref<GameObject> detailObject, crossHairGroupObject;
    Ref<GameObject> hurtObject;  // is there only while something is lacking
    std::string m_restoreFX;     // an effect

    ActorRef compActor;
    int64_t _currentShieldPoint = 0, recoveryCostValue = 0;
    eRecoverState recoveryState = eRecoverState::Enough;
    std::optional<float> _revivingFor;  // seconds
    float refreshTime = 1;              // seconds until the price is looked at again

    FIELDS(CompInGameGUIDragonDetail, level_Text, name_Text, powerAmount_Text, attributeImage, starImage,
           goddessStarImage, targetPowerText, targetAttributeImage, dragonStatusGauge, shiedlValue, recoveryCostState,
           recoveryCost, recoveryDescText, recoveryButtonDescText, recoveryButton, recovery, detailButtons, _hp_Images,
           _shield_Images, _hp_rangeEnd, m_states, profileItem, attackProfileItem, stateGroups, detailObject,
           crossHairGroupObject, hurtObject, m_restoreFX);
    ACTIONS(CompInGameGUIDragonDetail, OnClickDetail, OnRecovery);
};
