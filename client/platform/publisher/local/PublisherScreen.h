#pragma once

#include <functional>

#include "engine/Component.h"
#include "engine/input/Input.h"

/// What the publisher shows over the game, until the player has answered. No finger and no back key reaches the game
/// meanwhile, and it is reached itself while the game blocks all input. A reset of the game takes it away unanswered.
class PublisherScreen : public Component, public Typist {
public:
    using Answer = std::function<void(bool isYes)>;

    /// From the template of its class.
    template <class Screen> static Ref<Screen> Show(Answer onAnswer) {
        return Build(ComponentClass::Of<Screen>().Name(), std::move(onAnswer))->template GetComponent<Screen>();
    }

    void OnFrame() override { Input::SetTypist(this); }
    void OnTyped(std::string_view) override {}
    void OnKey(Key key) override;
    void OnPressElsewhere() override {}

private:
    static Ref<GameObject> Build(std::string_view name, Answer onAnswer);

    void Say(bool isYes);
    void Agree() { Say(true); }
    void Leave() { Say(false); }

    Answer _onAnswer;

    FIELDS(PublisherScreen);
    ACTIONS(PublisherScreen, Agree, Leave);
};
