// The windows of commanders that other subsystems lead to.
#pragma once

class Item;

namespace CommanderDoors {

void OpenCommanders();
void OpenCommandersFor(const Item &item); // at whom a medal or a part of a talent is for

} // namespace CommanderDoors
