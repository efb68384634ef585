/*
 * Punches its object's position in real time, first stopping a punch still under way.
 */
#include "Domains/Data/Widgets/PunchPositionAnimation.h"

void PunchPositionAnimation::Punch() {
    _running.Stop();
    _running = Play(PunchPosition(this, _punchValues, _duration, _vibration, _elasticity).Ease(_ease).Real());
}

COMPONENT(PunchPositionAnimation)
