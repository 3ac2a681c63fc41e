// The entries ("doors") of a menu: a picture, a name, and a badge with how much waits there. Each is a line of a table;
// MenuDoor.qml draws it, as the delegate of a RowRepeater.
//
//     const MenuDoor doors[] = {{"alliance_menu_members", Texts::Members, OpenMembers}, …};
//     ShowDoors(*_doors, doors);
#pragma once
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/UIComponentRedDot.h"
#include <span>

struct MenuDoor {
    const char *icon;
    QString (*name)();
    void (*open)();
    std::int64_t (*waiting)() = nullptr;
    bool (*isOffered)() = nullptr; // null: always
};

void ShowDoors(RowRepeater &rows, std::span<const MenuDoor> doors); // only those that are offered now

class MenuDoorControl : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _button)
    SCENE_REF(Image, _icon)
    SCENE_REF(Label, _name)
    SCENE_REF(UIComponentRedDot, _notification)

  public:
    void Set(const MenuDoor &door);
};
