/*
 * Logs why the start-up failed and puts up a single screen whose button and back key both quit the
 * game.
 */
#include "client/DOduradira/StartUpFailure.h"

#include "client/DOduradira/JSystemString.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "engine/Widgets.h"
#include "engine/device/Application.h"
#include "engine/input/Input.h"

COMPONENT(StartUpFailure);

void StartUpFailure::Show(std::string_view reason) {
    Log::Error("[JKernel] " + std::string(reason));
    // Whatever has switched the input off before, the player must be able to press the quit
    // button.
    Input::SetCanvasInput(true);
    // A further failure is logged but builds no second screen over the first.
    if (!Scene::FindComponent<StartUpFailure>()) Scene::Keep(BuildObject("StartUpFailure"));
}

void StartUpFailure::OnAwake() {
    // From JSystemString and not from the tables, which may not have been loaded when this
    // appears.
    title->text = JSystemString::Get_String(StringId::Str_System_StartUpFailedTitle);
    message->text = JSystemString::Get_String(StringId::Str_System_StartUpFailed);
    quitButton->caption = JSystemString::Get_String(StringId::Str_System_StartUpFailedQuit);
}

void StartUpFailure::OnFrame() {
    if (Input::WasReleased(Key::Back)) OnClickQuit();
}

void StartUpFailure::OnClickQuit() { Application::Quit(); }
