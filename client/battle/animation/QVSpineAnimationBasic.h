#pragma once

#include "client/battle/animation/QVAnimationStateData.h"
#include "client/game/motion/QVAnmationEvent.h"
#include "engine/math/Color.h"

class Animator;
class Figure;

/// Plays the states of a fighter: each is a list of clips, and may hand over to another state. A state or clip that is
/// missing is passed over in silence.
class QVSpineAnimationBasic : public Component {
public:
    struct IEventListener {
        virtual ~IEventListener() = default;
        virtual void OnBeginAnimation(std::string_view clip) = 0;
        virtual void OnReceiveAnimEvent(std::string_view event) = 0;
    };

    QVAnimationStateData stateMachinData;  // without states: the default ones
    Ref<QVAnmationEvent> customeEventList;
    float animatorSpeed = 1;  // of the first clip of each state, from the next Play on

    Event<std::string_view> onBeginState, onFinishState;

    /// Begins at this share of its first clip. In `blendTime` seconds the clip after that takes over.
    void Play(std::string_view stateName, float speed = 1, float blendTime = 0.1f, float normailzeTime = 0);
    /// So many seconds after the clip before it has begun; 0: at the end of that.
    Playing AddAnimation(std::string_view animation, float speed, bool looping, float delayTime);

    /// The figure walks wherever a state has the clip "idle".
    void SetWalking(bool walks);

    /// It was the last to be asked for.
    bool IsPlayingState(std::string_view stateName) const { return animator && _currentPlayStateName == stateName; }
    bool IsPlayingAnimation(std::string_view animationName) const;
    bool IsHasAnimation(std::string_view animation) const;
    std::vector<std::string> GetAnimationList() const { return States().GetStateList(); }
    const std::string& CurrentPlayStateName() const { return _currentPlayStateName; }

    void SetAnimationSpeed(float speed) { animatorSpeed = speed; }
    void SetEventListener(Ref<IEventListener> listener) { _listener = listener; }
    /// Another one plays the clips from now on.
    virtual void Binding(Ref<Animator> newAnimator);
    void SetAlpha(float alpha);
    /// Its alpha stays.
    void SetColor(Color color);
    /// A figure is drawn as another one, until ResetMaterial. With two names only if it is drawn as the first now.
    void ChangeMaterial(std::string_view otherFigure);
    void ChangeMaterial(std::string_view figure, std::string_view otherFigure);
    void ResetMaterial();

    void OnAwake() override;
    void OnEnable() override;

private:
    Figure* AsFigure() const;
    const QVAnimationStateData& States() const;
    std::string_view SeenFor(std::string_view clip) const;
    Routine CR_CheckAnimationEnd(Playing last, std::string nextState);
    void OnBeginAnimation(std::string_view clip);
    void OnClipEvent(std::string_view written);
    void OnReceiveAnimEvent(const QVAnmationEvent::EventKey& event);

    Ref<Animator> animator;  // none: the first at its object or below

    std::string _originalMat;  // the figure that it was made as; empty while it is drawn as that
    std::string _currentPlayStateName;
    float _blendTime = 0.1f;
    bool _walks = false;
    Ref<IEventListener> _listener;
    RoutineHandle _checkStateEnd, _addedEvents;

    FIELDS(QVSpineAnimationBasic, stateMachinData, customeEventList, animatorSpeed, onBeginState, onFinishState,
           animator);
};
