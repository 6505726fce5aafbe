/*
 * Plays one film of a merge and makes sure that its owner hears a signal, whatever becomes of the
 * film. The signal comes from an event in the film, else at its end, else when the popup is
 * disabled; _hasSignalled tells the last two whether it is still due. ShowTimeLine opens and
 * starts it, and CR_UntilResult builds on that to wait for the signal.
 */
#include "client/ui/results/CompGUIJPopWindowItem_MergeTimeLine.h"

#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Util/WaitForSignal.h"
#include "client/ui/framework/Screen.h"
#include "engine/motion/Animator.h"

COMPONENT(CompGUIJPopWindowItem_MergeTimeLine);

Ref<CompGUIJPopWindowItem_MergeTimeLine> CompGUIJPopWindowItem_MergeTimeLine::ShowTimeLine(int32_t index,
                                                                                           bool autodestory) {
    const auto film = ShowPopup<CompGUIJPopWindowItem_MergeTimeLine>();
    if (!film) return nullptr;
    film->autoDestory = autodestory;
    film->Show(index);
    return film;
}

Routine CompGUIJPopWindowItem_MergeTimeLine::CR_UntilResult(int32_t index) {
    const auto film = ShowTimeLine(index, true);
    if (!film) co_return;
    WaitForSignal result;
    // This is in time even for a missing film, as CR_Watch lets a frame pass before it signals.
    film->onNotication = {&result, &WaitForSignal::TrueSignal};
    co_await result.Wait();
}

void CompGUIJPopWindowItem_MergeTimeLine::OnAwake() {
    CompGUIPop::OnAwake();
    for (const Ref<Animator>& film : timeLines) {
        // The event's name is ignored: whichever event a film raises counts as the signal.
        film->onEvent.Add(this, [this](std::string_view) { OnReceveSignalEvent(); });
    }
}

void CompGUIJPopWindowItem_MergeTimeLine::Show(int32_t index) {
    Hide(timeLines);
    _hasSignalled = false;
    // An index outside the list, such as -1, leaves the film empty. The sound still plays and
    // CR_Watch goes straight to the end.
    const bool isThere = index >= 0 && index < std::ssize(timeLines);
    const Ref<Animator> film = isThere ? timeLines[size_t(index)] : nullptr;
    ::Show(film);
    JAudio::Instance()->PlaySFX(SoundId::merge_done);
    StartRoutine(CR_Watch(film));
}

Routine CompGUIJPopWindowItem_MergeTimeLine::CR_Watch(Ref<Animator> film) {
    co_await NextFrame();  // until then its owner says what shall follow
    if (film) co_await film->Now();
    // The signal goes first, so an owner with both callbacks hears of the result before the end.
    SignalAtLeastOnce();
    onComplete();
    if (autoDestory) Close();
}

void CompGUIJPopWindowItem_MergeTimeLine::OnReceveSignalEvent() {
    // The flag is set before the callback. If that closes the popup, OnDisable finds the signal
    // given and doesn't repeat it.
    _hasSignalled = true;
    onNotication();
}

void CompGUIJPopWindowItem_MergeTimeLine::SignalAtLeastOnce() {
    if (!_hasSignalled) OnReceveSignalEvent();
}

void CompGUIJPopWindowItem_MergeTimeLine::OnDisable() {
    // A popup closed early still releases whoever waits in CR_UntilResult.
    SignalAtLeastOnce();
    CompGUIPop::OnDisable();
}
