#pragma once

#include "client/DOduradira/JCoreSingleton.h"

class Label;

/// The developers' log viewer: the errors that the panel has passed on, at their full length, the latest first.
class JReporter : public JCoreSingleton<JReporter> {
public:
    void Add(const std::string& error);
    void Show() { logObj->SetActive(true); }
    void Close() { logObj->SetActive(false); }

private:
    void OnCreated() override { Close(); }

    Ref<GameObject> logObj;
    Ref<Label> logText;

    FIELDS(JReporter, logObj, logText);
    ACTIONS(JReporter, Close);
};
