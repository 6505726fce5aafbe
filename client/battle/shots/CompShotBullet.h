#pragma once

#include "client/DOduradira/Services/JPoolObject.h"

class CompShotSatellite;

/// The part of a shot that flies. At first a satellite may carry it.
class CompShotBullet : public Component, public IJPoolObjectEvent {
public:
    Ref<CompShotSatellite> followCompShotSatellite;  // may be none; never one that follows the bullet
    bool followRotation = false;                     // else it looks where it goes

    bool isfollowing = false;

    /// A step at once, besides that of each frame.
    void ManaualUpdate();

    void OnSpawnedBeforeEnable() override;
    void OnDespawned() override {}
    void OnFrame() override {
        if (isfollowing) ManaualUpdate();
    }

private:
    Vector3 _prevPosition;
    bool _isFirstFrame = false;

    FIELDS(CompShotBullet, followCompShotSatellite, followRotation);
};
