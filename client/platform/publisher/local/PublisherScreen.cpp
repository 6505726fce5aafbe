/*
 * Builds a screen from its template, keeps it across scene loads and turns a button or the back
 * key into one answer.
 */
#include "client/platform/publisher/local/PublisherScreen.h"

#include "client/DOduradira/JKernel.h"

COMPONENT(PublisherScreen);

Ref<GameObject> PublisherScreen::Build(std::string_view name, Answer onAnswer) {
    const Ref<GameObject> object = BuildObject(name);
    if (const Ref<JKernel> kernel = JKernel::Instance()) kernel->DontDestroyOnLoad(object);
    object->GetComponent<PublisherScreen>()->_onAnswer = std::move(onAnswer);
    return object;
}

void PublisherScreen::OnKey(Key key) {
    if (key == Key::Back) Leave();
}

void PublisherScreen::Say(bool isYes) {
    // Taken out before the screen is destroyed, so that the answer outlives it and can't be given
    // twice.
    const Answer answer = std::exchange(_onAnswer, nullptr);
    Destroy(Object());
    if (answer) answer(isYes);
}
