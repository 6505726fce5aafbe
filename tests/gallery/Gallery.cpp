#include "engine/Widgets.h"
#include "engine/templates/Templates.h"

namespace {

/// The menu of all exhibits, each of which is a template.
class Gallery : public Component {
public:
    void OnFrame() override {
        if (Input::WasReleased(Key::Back)) OnClickBack();
        menu->SetActive(!_exhibit || !_exhibit->IsActive());
    }

private:
    /// Over the field.
    void OpenWindow(std::string name) {
        Destroy(_exhibit);
        _exhibit = BuildObject(name, home);
    }

    /// In place of it.
    void OpenRoom(std::string name) {
        Destroy(_exhibit);
        home->SetActive(false);
        backButton->Object().SetActive(true);
        _exhibit = BuildObject(name, Object());
    }

    void OnClickBack() {
        Destroy(_exhibit);
        home->SetActive(true);
        backButton->Object().SetActive(false);
    }

    Ref<GameObject> home, menu;
    Ref<Button> backButton;
    Ref<GameObject> _exhibit;

    FIELDS(Gallery, home, menu, backButton);
    ACTIONS(Gallery, OpenWindow, OpenRoom, OnClickBack);
};
COMPONENT(Gallery);

}  // namespace
