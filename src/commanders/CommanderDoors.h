// The windows of commanders that other subsystems lead to.
#pragma once
#include <cstdint>
#include <functional>

class Item;

namespace CommanderDoors {

void OpenCommanders();
void OpenCommandersFor(const Item &item); // at whom a medal or a part of a talent is for
// The player picks one of those at rest; `closed` follows in any case.
void ChooseCommander(std::uint32_t current, std::function<void(std::uint32_t)> chosen,
                     std::function<void()> closed = {});

} // namespace CommanderDoors
