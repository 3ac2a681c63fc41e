// How rare a thing is, which its frame shows.
#pragma once
#include "platform/Json.h"

enum class ItemRarity : std::int32_t { Unset = 0, Common = 1, Rare = 2, Epic = 3, Legendary = 4, None = 99 };

// Keeps the rarity when the value is none.
void ReadRarity(Node json, ItemRarity &rarity);
