#include "client/game/kit/JPopBoss.h"

#include "engine/motion/Animator.h"

COMPONENT(JPopBoss);

void JPopBoss::Show() {
    Object().SetActive(false);
    Object().SetActive(true);
}

void JPopBoss::OnFrame() {
    if (animator->Clip() == "CampaignBoss_Out" && !animator->Now()) Object().SetActive(false);
}
