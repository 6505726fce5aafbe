#pragma once

#include "client/ui/labels/CompInGameGUIFollowParticleImg.h"
#include "engine/motion/Playing.h"

class Image;

/// A symbol that flies to its counter.
class CompInGameGUISlotResult : public CompInGameGUIFollowParticleImg {
public:
    void ChangImage(std::string sprite);

private:
    Ref<Image> mainImg;

    FIELDS(CompInGameGUISlotResult, mainImg);
};
