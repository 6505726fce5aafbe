#pragma once

#include "client/DOduradira/SharedWithServer/Define/ScreenTypes.h"
#include "client/data/tables/system/eLanguage.h"
#include "engine/canvas/GreyGroup.h"
#include "engine/draw/Filters.h"
#include "engine/widgets/Image.h"

/// Greys out all at its object and below, while it is enabled.
class CompGUIGrayScale : public GreyGroup {
    FIELDS(CompGUIGrayScale);
};

/// Below a Mask, it is seen everywhere but within that: a cover with a hole. Without a picture it is plain.
class CompGUICutoutMaskUI : public Image, public CoverAroundClip {
public:
    void SetToCanvasSize();
    void Draw(const Pen& pen) override;

    FIELDS(CompGUICutoutMaskUI);
};

/// Is not seen, but touched.
class JEmptyGraphic : public TouchArea {
    FIELDS(JEmptyGraphic);
};

/// Lifts the canvas of its object over all of the lower layers, whatever their orders.
class CompCanvasSortingLayer : public Component {
public:
    SortingLayerType sortingLayerId = SortingLayerType::Default;

    void OnStart() override;

    FIELDS(CompCanvasSortingLayer, sortingLayerId);
};

/// A gauge of any shape, mostly a ring, of which an image's fill is the needle.
class JGuiCircleSlider : public Component {
public:
    Ref<Image> circleFillImage;
    Vector2 range{0, 1};  // the fill at 0, and at 1

    float NormalizedValue() const { return normalizedValue; }
    /// Kept between 0 and 1.
    void SetNormalizedValue(float value);
    void Refresh();

    void OnAwake() override { SetNormalizedValue(normalizedValue); }

private:
    float normalizedValue = 0;

    FIELDS(JGuiCircleSlider, circleFillImage, range, normalizedValue);
};

/// Whenever it is enabled, an image gets the picture for the player's language, if there is one.
class JTextureLocalization : public Component {
public:
    struct LocalizationChangeInfo {
        std::string texture;
        eLanguage language = eLanguage::English;

        FIELDS(LocalizationChangeInfo, texture, language);
    };

    Ref<RawImage> image;
    std::string firstTexture;  // what the image begins with, and so shows in all other languages
    std::vector<LocalizationChangeInfo> localizationChangeInfos;

    void OnAwake() override;
    void OnEnable() override;

    FIELDS(JTextureLocalization, image, firstTexture, localizationChangeInfos);
};
