// Uses what the player has of a kind of item. Without one, the store's is offered, which is then bought and used at
// once.
#pragma once
#include "items/ItemsHandler.h"

void NeedItem(const char *serverCategory, const QString &question, std::function<void(const Item &item)> use);
