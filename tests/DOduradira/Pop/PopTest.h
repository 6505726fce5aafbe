/*
 * Gives popup tests a screen with a button to click and a way to see which callbacks ran. The
 * constructor starts the services before it builds the screen, and Note and Noted share one list,
 * so the order of the notes is the order of the calls.
 */
#pragma once

#include "client/DOduradira/Services/JTouchInput.h"
#include "client/ui/framework/Screen.h"
#include "engine/canvas/MeantSo.h"
#include "engine/drive/Drive.h"
#include "engine/drive/Shown.h"
#include "tests/Game.h"

/// The services over a meadow, and callbacks that leave a note.
class PopTest : public GameTest, public Tracked {
protected:
    using Notes = std::vector<std::string>;

    PopTest() {
        StartServices();
        // On a canvas 1280 wide the offset -110 54 puts the button at 1170 54, where a test taps.
        // Move both together.
        screen = BuildObject(R"(
Meadow : Canvas, MeantSo
  faults = Overlap | SmallTarget
  layer = 5
  far : Image
    picture = bg/valley_far
    keepsForm = false
    anchors = 0 0 1 1
  near : Image
    picture = bg/valley_near
    keepsForm = false
    anchors = 0 0 1 1
  shopButton : Button
    caption = Shop
    anchors = 1 0 0 0
    offset = -110 54
    size = 170 60)");
    }

    static JPop& Pop() { return *JPop::Instance(); }
    static JTouchInput& Touches() { return *JTouchInput::Instance(); }

    Callback<> Note(std::string word) {
        return {this, [this, word] { _notes.push_back(word); }};
    }
    /// Since the last call.
    Notes Noted() { return std::exchange(_notes, {}); }

    /// For people to look at.
    void Photograph(const std::string& name) { SavePicture("pop/" + name); }

    Ref<GameObject> screen;

private:
    Notes _notes;
};
