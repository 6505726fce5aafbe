#pragma once

#include "client/game/kit/JShow3DPrefab.h"
#include "client/ui/framework/CompGUIPop.h"

class CompGUIStateGroup;
class Image;
class Label;

/// In place of an advertisement: a great dragon, for as long as one would last. Nobody can leave it without a question.
class CompGUIPopFakeAd : public CompGUIPop {
public:
    Callback<> onClose;

    /// Another dragon, from the start.
    void Refresh();
    bool IsComplete() const { return _isComplete; }

    void Close() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;

private:
    void PopCloseConfirm();
    void OnClickConfirm() { Close(); }
    void UpdateTime();

    Ref<JShow3DPrefab> show3dPrefab;
    Ref<CompGUIStateGroup> completeStateGroup;  // "Progress", "Complete"
    Ref<CompGUIStateGroup> rarityStateGroup, typeStateGroup;
    Ref<Image> fillImage, starImage, attributeImage;
    Ref<Label> remainTimeText, nameText, subNameText, tipText, storyText, rarityText;
    float duration = 30;  // unscaled seconds

    float _timer = 0;
    bool _isComplete = false;
    int32_t _prevRemainTimeInt = INT32_MAX;

    FIELDS(CompGUIPopFakeAd, show3dPrefab, completeStateGroup, rarityStateGroup, typeStateGroup, fillImage, starImage,
           attributeImage, remainTimeText, nameText, subNameText, tipText, storyText, rarityText, duration);
    ACTIONS(CompGUIPopFakeAd, PopCloseConfirm, OnClickConfirm);
};
