// Creates or edits a bookmark: a place on the map with a name and a label.
#pragma once
#include "map/PlayerMap.h"
#include "ui/controls/Image.h"
#include "ui/controls/InputField.h"
#include "ui/controls/Toggle.h"
#include "ui/framework/BaseScreen.h"

class UIModalBookmarks : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Toggle, _favourite)
    SCENE_REF(Toggle, _friend)
    SCENE_REF(Toggle, _enemy)
    SCENE_REF(InputField, nameInput)
    SCENE_REF(Label, charsLeftLabel)
    SCENE_REF(Label, modalTitle)
    SCENE_REF(Label, coordinatesLabel)
    SCENE_REF(Image, statusIcon)
    SCENE_REF(Button, confirmButton)

  public:
    // Sets the initial name and label. Slot 0 creates a bookmark, any other edits that one.
    void SetBookmarkModal(GridPosition place, const QString &name, Bookmark::AvatarType label, int slot);

    // Opens the window if a slot is free. If not, tells the player or, with offersSlots, offers items for more slots.
    static void OpenFor(GridPosition place, const QString &name, Bookmark::AvatarType label, bool offersSlots);

  protected:
    void Awake() override;

  private:
    void Choose(Bookmark::AvatarType label);
    void CheckForValidInput();

    Bookmark bookmark_;
};
