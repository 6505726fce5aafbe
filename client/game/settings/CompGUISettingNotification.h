#pragma once

#include "engine/Component.h"

class CompGUISetting;
class CompGUISettingToggleGroup;

/// Which notices reach the player while he is away.
class CompGUISettingNotification : public Component {
public:
    void Init(Ref<CompGUISetting> popup) { settingManager = popup; }

    /// After a login: what was switched on the title, where nobody is logged in.
    static void TellOfTitle();

    void OnEnable() override;

private:
    struct Notice;
    static std::span<const Notice> Notices();

    void OnToggle(const Notice& notice, bool isOn);
    void LetNoticesIn() const;
    void OnPushAllToggle(bool isOn);

    Ref<CompGUISettingToggleGroup> pushAllToggleGroup, attackToggleGroup, raidToggleGroup, nightToggleGroup,
        keyToggleGroup, summonToggleGroup, eggToggleGroup;

    Ref<CompGUISetting> settingManager;
    bool _isWired = false;

    FIELDS(CompGUISettingNotification, pushAllToggleGroup, attackToggleGroup, raidToggleGroup, nightToggleGroup,
           keyToggleGroup, summonToggleGroup, eggToggleGroup);
};
