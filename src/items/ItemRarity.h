// How rare an item is; its frame shows it.
#pragma once
#include "platform/Json.h"

enum class ItemRarity : std::int32_t { Unset = 0, Common = 1, Rare = 2, Epic = 3, Legendary = 4, None = 99 };

// Leaves the rarity as it is if the value is invalid.
void ReadRarity(Node json, ItemRarity &rarity);
