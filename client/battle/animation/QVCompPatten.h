#pragma once

#include "client/battle/actors/IAlive.h"
#include "client/battle/actors/MinMaxRandom.h"
#include "engine/Component.h"

class QVCompController;
class ShortForm;

/// Attacks that follow one another. A template of its own, each attack with its pause, state and weapon slot:
///
///     KingFirst : QVCompPattenData
///       pattenList = 2 attack 0 | 3.5..4.4 skill 1
class QVCompPattenData : public Component {
public:
    struct PattenInfo {
        MinMaxRandom delay;  // seconds that a fighter of speed 1 stands idle after it
        std::string animation;
        int32_t weaponIndex = 0;

        void ReadShort(const ShortForm& written);
        FIELDS(PattenInfo, delay, animation, weaponIndex);
    };

    std::vector<PattenInfo> pattenList;

    FIELDS(QVCompPattenData, pattenList);
};

/// Leads a boss's attacks in place of its controller's own loop: it plays one pattern after another, drawn at random.
class QVCompPatten : public Component, public IWeaponControll {
public:
    void Stop_Weapon() override { Begin(false); }
    void Play_Weapon() override { Begin(true); }

    void OnAwake() override;
    void OnFrame() override;

protected:
    Ref<QVCompController> controller;  // none: that of its own object
    bool _isPlaying = false;

private:
    void Begin(bool isPlaying);
    bool HasNextAttack() const;

    std::vector<Ref<QVCompPattenData>> pattenInfos;

    Ref<QVCompPattenData> _currentPatten;
    size_t _currentPattenIndex = 0;
    float _checkTime = 0;  // seconds until the next attack; a new start doesn't change it

    FIELDS(QVCompPatten, controller, pattenInfos);
};
