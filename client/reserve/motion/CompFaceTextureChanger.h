#pragma once

#include "client/game/motion/JPlayableMono.h"
#include "engine/base/Names.h"

class Sprite;

/// Gives a character a changing face: expressions, sequences of them, and eyes that blink.
class CompFaceTextureChanger : public JPlayableMono {
public:
    enum class FaceType { Normal, Angry, Smile, Sleep, Disappoint, Happy, Fury, LookLeft, LookRight };
    struct FaceInfo {
        FaceType faceType = FaceType::Normal;
        std::string texture;
        bool canBlink = false;
        std::string blinkTexture;  // with its eyes shut
        FIELDS(FaceInfo, faceType, texture, canBlink, blinkTexture);
    };
    struct FaceSequenceInfo {
        FaceType faceType = FaceType::Normal;
        float duration = 0;  // seconds
        FIELDS(FaceSequenceInfo, faceType, duration);
    };
    struct FaceSequenceClipInfo {
        std::string faceSequenceClipId;
        bool isDefault = false;  // Play begins with it
        bool loop = false;
        std::vector<FaceSequenceInfo> faceSequenceInfo_List;
        FIELDS(FaceSequenceClipInfo, faceSequenceClipId, isDefault, loop, faceSequenceInfo_List);
    };

    void Play() override;
    void Stop() override;
    /// After so many seconds it becomes Normal again; 0 keeps it. One that has no picture is Normal.
    void Set_Face(FaceType type, float duration);
    void Play_Blink() { _canBlink = true; }
    void Stop_Blink();

    void OnEnable() override;
    void OnFrame() override;

private:
    static constexpr float BLINK_DURATION = 0.07f;

    const FaceInfo* FaceOf(FaceType type) const;
    void UpdateSequence();
    void UpdateBlink();
    void OpenEyes();

    std::vector<FaceInfo> faceInfo_List;
    std::vector<FaceSequenceClipInfo> faceSequenceClipInfo_List;
    Ref<Sprite> faceRenderer;

    const FaceInfo* _currentFaceInfo = nullptr;
    float _currentFace_StartedTime = 0, _currentFace_ToBeEndTime = 0;
    bool _canBlink = true, _isBlink = false;
    float _blinkChangedTime = 0, _blinkTimeInterval = 0.5f;
    const FaceSequenceClipInfo* _clip = nullptr;  // while it plays
    float _clipStartedTime = 0;
    int32_t _clipIndex = -1;

    FIELDS(CompFaceTextureChanger, faceInfo_List, faceSequenceClipInfo_List, faceRenderer);
};
NAMES(CompFaceTextureChanger::FaceType, Normal, Angry, Smile, Sleep, Disappoint, Happy, Fury, LookLeft, LookRight);
