#pragma once

#include "engine/Component.h"

class CanvasGroup;

/// On a widget that a lesson may point at. It makes itself known to the tutorial while it is on the screen.
class CompTutorialGuideSetter : public Component {
public:
    /// This one hides the pointer.
    static constexpr char Empty[] = "empty";
    /// That of the step on the star road which the lesson means.
    static constexpr char STAR_ROAD[] = "starroad_select";

    const std::string& TutorialKey() const { return tutorialKey; }
    /// Empty: no lesson points at it.
    void SetTutorialKey(std::string key);
    /// It looks otherwise now, and the guide, which shows a copy, has to make a new one.
    void Renew();

    /// In the world.
    Vector3 GetArrwowPos() const;
    Vector2 GetSize() const { return Object().Size(); }
    /// The pointer's own copy makes itself known to nobody.
    void SetClone(bool flag);
    void SetAlpha(float alpha);

    void OnAwake() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;

private:
    std::string tutorialKey;
    Ref<GameObject> arrowPos;      // none: the widget itself
    Ref<GameObject> hideChildObj;  // not seen on the copy
    float delayAddTime = 0;        // seconds of game time, in which it comes to rest
    Ref<CanvasGroup> canvasAlpha;

    bool _isClone = false, _isKnown = false;
    float _timeLeft = 0;

    FIELDS(CompTutorialGuideSetter, tutorialKey, arrowPos, hideChildObj, delayAddTime, canvasAlpha);
};
