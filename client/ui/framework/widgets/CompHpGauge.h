#pragma once

#include "engine/Component.h"

class Gauge;
class Image;

/// A gauge that glides to its value: in each second of game time it closes `m_speed` times the gap that is left.
class CompHpGauge : public Component {
public:
    float Value() const { return m_value; }
    void SetValue(float value) { m_value = value; }
    /// Without gliding.
    void Set(float value);
    void SetSpeed(float speed) { m_speed = speed; }

    void OnAwake() override;
    void OnFrame() override;

private:
    float& Shown() const;

    Ref<Gauge> m_gauge;  // without one: that of its object
    Ref<Image> m_image;  // is filled in place of a gauge
    float m_speed = 1, m_value = 0;

    FIELDS(CompHpGauge, m_gauge, m_image, m_speed, m_value);
};

/// Its object's picture is as full as another one. When that shrinks it follows later: so one sees what a hit has cost.
class FillTrail : public Component {
public:
    Ref<Image> leader;
    float delay = 0.3f;  // seconds of game time until it follows
    float speed = 1;     // shares of the whole in a second

    void OnAwake() override;
    void OnFrame() override;

private:
    Ref<Image> _image;
    float _waited = 0;

    FIELDS(FillTrail, leader, delay, speed);
};
