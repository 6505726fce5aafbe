#pragma once

#include "client/DOduradira/Util/UpdateInterval.h"
#include "client/battle/actors/ActorTypes.h"
#include "engine/Component.h"
#include "engine/math/Color.h"

class Image;

/// The life of a fighter. It shows itself for a moment after each change.
class CompInGameGUIHpBar : public Component {
public:
    void Init(AllyFlagsType side, float maxHp, float hp);
    float MaxHp() const { return _maxHp; }
    float Hp() const { return _hp; }
    /// Of several in a frame only the last is shown.
    void SetHp(float hp);

    void OnFrame() override;
    void OnLateFrame() override;

private:
    void Refresh_AllyFillColor();
    void ShowHp();

    Ref<GameObject> _hpSlider;
    Ref<Image> _hpBg, _hpFill;
    Color _goodAllyBgColor{0, 0, 0}, _evilAllyBgColor{0, 0, 0}, _neutralAllyBgColor{0, 0, 0};
    Color _goodAllyFillColor{0, 1, 0}, _evilAllyFillColor{1, 0, 0}, _neutralAllyFillColor{1, 235 / 255.f, 4 / 255.f};
    bool _useShowDuration = true;
    float _showDuration = 1;  // seconds of game time

    AllyFlagsType _allyType = AllyFlagsType::Good;
    float _maxHp = 1, _hp = 1;
    double _hpSetTime = 0;
    bool needUpdateHp = false;
    UpdateInterval _updateInterval{0.1f};

    FIELDS(CompInGameGUIHpBar, _hpSlider, _hpBg, _hpFill, _goodAllyBgColor, _evilAllyBgColor, _neutralAllyBgColor,
           _goodAllyFillColor, _evilAllyFillColor, _neutralAllyFillColor, _useShowDuration, _showDuration);
};
