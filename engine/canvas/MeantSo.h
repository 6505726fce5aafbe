#pragma once

#include "engine/objects/Component.h"

/// What a player would call a fault in a picture.
enum class PictureFault {
    Overlap,        // a text or control that another one lies on, or a text that an icon touches
    Cut,            // a text without enough room
    OffScreen,      // a text or control that reaches beyond the screen
    RawText,        // an id, or a place such as {0}
    NameAsCaption,  // words that come from the name of an object
    NoPicture,      // a picture that is missing, or an icon in its place
    EmptyStage,     // a place for a model that has none
    Scrollers,      // more than one thing that scrolls
    Contrast,       // letters that can hardly be told from their ground
    SmallTarget,    // a control that a finger can't hit
    TouchThrough,   // a control that touches reach through what covers the screen
    NoPlace,        // something without a place in a screen that is placed by hand
};
NAMES(PictureFault, Overlap, Cut, OffScreen, RawText, NameAsCaption, NoPicture, EmptyStage, Scrollers, Contrast,
      SmallTarget, TouchThrough, NoPlace);

/// Exempts its object, and all below it, from the inspection of pictures: what looks like these faults is meant so.
class MeantSo : public Component {
public:
    std::vector<PictureFault> faults;  // none: all of them

    FIELDS(MeantSo, faults);
};
