// Where the player names a place of the map and labels it, to find it again among the bookmarks.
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
    // The name and the label are proposals. Slot 0 is a new bookmark, any other the one to be edited.
    void SetBookmarkModal(QPoint gridPosition, const QString &name, Bookmark::AvatarType label, int slot);

    // For the chosen place, once a free slot is there. Otherwise the player is told so, or led to items that give more.
    static void OpenFor(QPoint gridPosition, const QString &name, Bookmark::AvatarType label, bool offersSlots);

  protected:
    void Awake() override;

  private:
    void Choose(Bookmark::AvatarType label);
    void CheckForValidInput();

    Bookmark bookmark_;
};
