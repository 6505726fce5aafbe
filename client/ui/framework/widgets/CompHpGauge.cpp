/*
 * Two components that move a fill frame by frame: one towards a stored value, the other after a
 * leading image.
 */
#include "client/ui/framework/widgets/CompHpGauge.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "engine/math/Scalars.h"
#include "engine/widgets/Gauge.h"
#include "engine/widgets/Image.h"

COMPONENT(CompHpGauge);
COMPONENT(FillTrail);

void CompHpGauge::OnAwake() {
    if (!m_gauge) m_gauge = GetComponent<Gauge>();
}

float& CompHpGauge::Shown() const { return m_image ? m_image->fill : m_gauge->value; }
void CompHpGauge::Set(float value) { Shown() = m_value = value; }
// With a speed of 5 and a frame of 0.02 s it closes a tenth of the gap.
void CompHpGauge::OnFrame() { Shown() = Lerp(Shown(), m_value, Time::Delta() * m_speed); }

void FillTrail::OnAwake() { _image = GetComponent<Image>(); }

void FillTrail::OnFrame() {
    if (_image->fill <= leader->fill) {
        _image->fill = leader->fill;
        _waited = 0;
        return;
    }
    _waited += Time::Delta();
    // Stops at the leader. A further drop while it follows does not start the wait anew.
    if (_waited >= delay) _image->fill = std::max(leader->fill, _image->fill - Time::Delta() * speed);
}
