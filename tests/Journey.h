#pragma once

#include "tests/Mirror.h"
#include "tests/OnlineTest.h"
#include "tests/support/PromptHttp.h"

/// A player's way through the game, against the real server: `Tap`, `DragOnto`, and by `Do` whatever else his fingers
/// can do, such as `swipe` with one or two of them and `text`. Client and server go by one clock, which moves with
/// every frame, also while the test waits. Each answer comes before the next frame, unless an order delays it.
class Journey : public OnlineTest {
protected:
    /// Its pictures go into this folder below build/pictures.
    explicit Journey(std::string pictures, NewPlayer newPlayer = NewPlayer::Beginner);

    /// Logs in, and plays on until he stands in the main battle.
    void EnterBattle();

    /// Who has done well is asked for a review, once. He has answered it.
    void DeclineReview();

    void OpenMenu();
    /// What one of the menu's buttons leads to, such as "clanButton".
    void OpenRoom(std::string_view button);

    /// For the publisher, whom QuickStart leaves out: its store, and a guest who has signed in.
    static void OpenStore();
    static void SignIn();

    /// Afterwards, whenever input is free, the client must hold what a login at that moment would bring.
    std::string Do(std::string_view script);
    /// As soon as nothing holds input.
    void Tap(std::string_view path);
    /// For what asks the server: on until it has answered, and so long after.
    void TapAndWait(std::string_view path, double seconds = 1);
    /// For what stands on the battlefield: the finger holds it by its middle.
    void DragOnto(const Component& dragged, const Component& other);
    /// Where that is seen, in units.
    static Vector2 PlaceOf(const Component& fighter);

    /// A station of the journey. What a player would call a fault in it fails the test.
    void Picture(const std::string& station);

    void Frame() override;
    /// Also after the last answer, since a difference that the next one mends is none.
    void LookTwiceIntoTheMirror();
    void TearDown() override;

    PromptHttp http;

private:
    void LookIntoMirror();
    virtual void TellDifference(const std::string& difference) { ADD_FAILURE() << difference; }

    Mirror _mirror;
    const std::string _pictures;
};
