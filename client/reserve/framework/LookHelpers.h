#pragma once

#include "client/DOduradira/SharedWithServer/Define/ScreenTypes.h"
#include "client/data/tables/system/eLanguage.h"
#include "engine/draw/Filters.h"
#include "engine/widgets/Image.h"

/// Below a Mask, it is seen everywhere but within that: a cover with a hole. Without a picture it is plain.
class CompGUICutoutMaskUI : public Image, public CoverAroundClip {
public:
    void SetToCanvasSize();
    void Draw(const Pen& pen) override;

    FIELDS(CompGUICutoutMaskUI);
};

/// Lifts the canvas of its object over all of the lower layers, whatever their orders.
class CompCanvasSortingLayer : public Component {
public:
    SortingLayerType sortingLayerId = SortingLayerType::Default;

    void OnStart() override;

    FIELDS(CompCanvasSortingLayer, sortingLayerId);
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
