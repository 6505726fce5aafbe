#pragma once

#include "client/battle/animation/QVSpineAnimationBasic.h"

/// For a figure on a canvas: it moves on while the game stands still.
class QVSpineAnimationGraphic : public QVSpineAnimationBasic {
public:
    void Binding(Ref<Animator> newAnimator) override;

    FIELDS(QVSpineAnimationGraphic);
};

/// For a figure on the field.
class QVSpineAnimationSkeleton : public QVSpineAnimationBasic {
    FIELDS(QVSpineAnimationSkeleton);
};

/// Knows how large a model is.
class QVCompSize : public Component {
public:
    float compSize = 3;

    /// Enlarges the model to this size, but never shrinks it.
    void SetSize(float size);

    FIELDS(QVCompSize, compSize);
};

/// Has several models, of which one is seen.
class QVCompModelChanger : public Component {
public:
    struct ModelInfo {
        std::string id;
        Ref<GameObject> model;
        Ref<QVSpineAnimationBasic> animation;

        FIELDS(ModelInfo, id, model, animation);
    };

    std::vector<ModelInfo> modelList;

    /// Shows the model of this id, or else the first, and answers what plays it. Empty without models.
    Ref<QVSpineAnimationBasic> ChangeModel(std::string_view id);

    FIELDS(QVCompModelChanger, modelList);
};
