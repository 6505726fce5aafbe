#include "client/reserve/motion/CompFaceTextureChanger.h"

#include <algorithm>
#include <utility>

#include "engine/Component.h"
#include "engine/values/Random.h"
#include "engine/view/Sprite.h"

COMPONENT(CompFaceTextureChanger);

static float NextBlink() { return Random::Shared().NextFloat(1, 4); }

const CompFaceTextureChanger::FaceInfo* CompFaceTextureChanger::FaceOf(FaceType type) const {
    const auto face = std::ranges::find(faceInfo_List, type, &FaceInfo::faceType);
    return face != faceInfo_List.end() ? &*face : nullptr;
}

void CompFaceTextureChanger::OnEnable() {
    _clip = nullptr;
    _clipIndex = -1;
    Set_Face(FaceType::Normal, 0);
    JPlayableMono::OnEnable();
}

void CompFaceTextureChanger::Play() {
    JPlayableMono::Play();
    _blinkChangedTime = CurrentTime();
    _blinkTimeInterval = NextBlink();
    _canBlink = true;
    const auto first = std::ranges::find(faceSequenceClipInfo_List, true, &FaceSequenceClipInfo::isDefault);
    _clip = first != faceSequenceClipInfo_List.end() ? &*first : nullptr;
    _clipIndex = -1;
    _clipStartedTime = CurrentTime();
    OnFrame();
}

void CompFaceTextureChanger::Stop() {
    JPlayableMono::Stop();
    _clip = nullptr;
    OpenEyes();
    Set_Face(FaceType::Normal, 0);
}

void CompFaceTextureChanger::Stop_Blink() {
    _canBlink = false;
    OpenEyes();
}

/// Else they would stay shut when nobody blinks any more.
void CompFaceTextureChanger::OpenEyes() {
    if (std::exchange(_isBlink, false)) faceRenderer->picture = _currentFaceInfo->texture;
}

void CompFaceTextureChanger::Set_Face(FaceType type, float duration) {
    const FaceInfo* normal = FaceOf(FaceType::Normal);
    const FaceInfo* face = FaceOf(type);
    if (!face) face = normal;
    if (!normal || face == _currentFaceInfo) return;
    _blinkChangedTime = 0;
    _currentFaceInfo = face;
    faceRenderer->picture = face->texture;
    _currentFace_StartedTime = CurrentTime();
    _currentFace_ToBeEndTime = CurrentTime() + duration;
}

void CompFaceTextureChanger::OnFrame() {
    if (!IsPlaying() || !_currentFaceInfo) return;
    if (_clip) {
        UpdateSequence();
    } else if (_currentFace_StartedTime != _currentFace_ToBeEndTime && CurrentTime() > _currentFace_ToBeEndTime) {
        Set_Face(FaceType::Normal, 0);
    }
    if (_currentFaceInfo->canBlink && _canBlink) UpdateBlink();
}

void CompFaceTextureChanger::UpdateSequence() {
    float end = _clipStartedTime;
    const auto& faces = _clip->faceSequenceInfo_List;
    for (int32_t i = 0; i < std::ssize(faces); ++i) {
        end += faces[size_t(i)].duration;
        if (end <= CurrentTime()) continue;
        if (i != _clipIndex) Set_Face(faces[size_t(i)].faceType, 0);
        _clipIndex = i;
        return;
    }
    if (_clip->loop) {
        _clipStartedTime = CurrentTime();
        _clipIndex = -1;
    } else {
        _clip = nullptr;
        Set_Face(FaceType::Normal, 0);
    }
}

void CompFaceTextureChanger::UpdateBlink() {
    if (CurrentTime() < _blinkChangedTime + _blinkTimeInterval) return;
    _isBlink = !_isBlink;
    _blinkChangedTime = CurrentTime();
    _blinkTimeInterval = _isBlink ? BLINK_DURATION : NextBlink();
    faceRenderer->picture = _isBlink ? _currentFaceInfo->blinkTexture : _currentFaceInfo->texture;
}
