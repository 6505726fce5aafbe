#include "client/game/kit/JPopBoss.h"

#include "engine/motion/Animator.h"

COMPONENT(JPopBoss);

void JPopBoss::Show() {
    Object().SetActive(false);
    Object().SetActive(true);
    if (!IsRunning()) Object().SetActive(false);  // nobody sees it now, and later it would be too late
}

void JPopBoss::OnFrame() {
    if (animator->Clip() == "CampaignBoss_Out" && !animator->Now()) Object().SetActive(false);
}

void JPopBoss::OnDisable() { Object().SetActive(false); }
