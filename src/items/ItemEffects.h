// What is particular about using a kind of item: a row of the table in ItemEffects.cpp. The new counts, resources and
// shorter jobs come by pushes and need none.
#pragma once
#include "items/ItemCommands.h"
#include "net/Response.h"

struct ItemEffect {
    using ItemUse = GameManager::ItemUse;
    struct Question {
        QString title, text;
    };

    const char *category; // as the servers call it

    // Before it is sent: whether the player wants to lose so much of it (no text when little is lost); and what happens
    // first, which returns false when the item can't be used now and has told why.
    Question (*askFirst)(const Item &item, const ItemUse &use) = nullptr;
    bool (*begin)(const Item &item) = nullptr;
    bool *isInUse = nullptr; // true until the servers have answered

    // After their reply: what it brings; the words for that, in place of "you have received …"; those for their
    // refusal.
    void (*bring)(const Item &item, const ItemUse &use, Node message) = nullptr;
    void (*tell)(const Item &item, const ItemUse &use) = nullptr;
    void (*tellRefusal)(const Item &item, const ItemUse &use, Node message) = nullptr;
};

const ItemEffect &EffectOf(const Item &item);

namespace GameManager {
void AddBookmarks(std::uint32_t places);
}
