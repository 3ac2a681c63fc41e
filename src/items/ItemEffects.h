// What is special about using a kind of item: a row of the table in ItemEffects.cpp. Kinds that only change counts,
// resources or running jobs need no row, as pushes update those.
#pragma once
#include "items/ItemCommands.h"
#include "net/Response.h"

struct ItemEffect {
    using ItemUse = GameManager::ItemUse;
    struct Question {
        QString title, text;
    };

    const char *category; // the servers' name for it

    // Before the request: `askFirst` returns a question if much of the item would be wasted, or something else lost
    // (otherwise an empty text). Then `prepare` does what must happen first. It returns false if the item can't be used
    // now, after telling the player why.
    Question (*askFirst)(const Item &item, const ItemUse &use) = nullptr;
    bool (*prepare)(const Item &item) = nullptr;
    bool *isInUse = nullptr; // true until the reply

    // After the reply: `apply` applies it; `showResult` replaces the notice "You have received …"; `showRefusal`
    // reports a refusal.
    void (*apply)(const Item &item, const ItemUse &use, Node message) = nullptr;
    void (*showResult)(const Item &item, const ItemUse &use) = nullptr;
    void (*showRefusal)(const Item &item, const ItemUse &use, Node message) = nullptr;
};

const ItemEffect &EffectOf(const Item &item);

namespace GameManager {
void AddBookmarks(std::uint32_t places);
}
