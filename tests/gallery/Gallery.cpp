/*
 * Lets a player open one exhibit at a time from a menu and leave it again. PutGalleryForTitle
 * mounts the gallery's content and puts a door in the title scene's place; the door logs a player
 * in and only then loads the gallery.
 */
#include "tests/gallery/Gallery.h"

#include "client/DOduradira/Services/JTouchInput.h"
#include "engine/Widgets.h"
#include "engine/content/Content.h"
#include "engine/templates/Scene.h"
#include "engine/templates/Templates.h"
#include "tests/RichPlayer.h"

namespace {

/// The menu of all exhibits, each of which is a template.
class Gallery : public Component {
public:
    void OnAwake() override { JTouchInput::Instance()->Add_OnBackButtonClickedEvent({this, &Gallery::OnClickBack}); }
    // Checked every frame, so the menu also returns when an exhibit deactivates itself, as
    // FeedDragonPop does on closing.
    void OnFrame() override { menu->SetActive(!_exhibit || !_exhibit->IsActive()); }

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
        // Built under the gallery's own object, since home is inactive here and would hide its
        // children.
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

/// The game's own widgets need its services, tables and a player.
class GalleryDoor : public Component {
public:
    void OnStart() override {
        LogInRichPlayer();
        Scene::Load("Gallery");
    }

    FIELDS(GalleryDoor);
};
COMPONENT(GalleryDoor);

}  // namespace

void PutGalleryForTitle() {
    Content::Mount(Content::InProject("tests/gallery/content"));
    Content::Put("scenes/JGameStarter.txt", "GalleryDoor");
}
