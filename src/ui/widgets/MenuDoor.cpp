#include "ui/widgets/MenuDoor.h"

void ShowDoors(RowRepeater &rows, std::span<const MenuDoor> doors) {
    std::vector<const MenuDoor *> offered;
    for (const MenuDoor &door : doors)
        if (!door.isOffered || door.isOffered()) offered.push_back(&door);
    const std::size_t count = offered.size();
    rows.Fill<MenuDoorControl>(count, [offered = std::move(offered)](MenuDoorControl &door, int i) {
        door.Set(*offered[static_cast<std::size_t>(i)]);
    });
}

void MenuDoorControl::Set(const MenuDoor &door) {
    _icon->setSprite(door.icon);
    _name->setText(door.name());
    _notification->ToggleVisibility(door.waiting ? door.waiting() : 0);
    _button->SetButtonActions(door.open);
}

#include "moc_MenuDoor.cpp"
