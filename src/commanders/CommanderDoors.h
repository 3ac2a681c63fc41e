// Opens the windows of commanders, for other subsystems.
#pragma once
#include <cstdint>
#include <functional>

class Item;

namespace CommanderDoors {

void OpenCommanders();
void OpenCommandersFor(const Item &item); // at one who can use this medal, talent part or experience
// The player picks one of the resting commanders; `closed` is called in any case.
void ChooseCommander(std::uint32_t current, std::function<void(std::uint32_t)> chosen,
                     std::function<void()> closed = {});

} // namespace CommanderDoors
