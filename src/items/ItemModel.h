// A reward as the servers send it: an item's id and how many of it. Gold is a single item 61, whose Quantity is the
// amount of gold.
#pragma once
#include "platform/Json.h"

struct ItemModel {
    QString Id;
    std::uint64_t Amount = 0;
    std::uint64_t Quantity = 0; // the size of one, if it has a size

    static ItemModel Gold(std::uint64_t gold) { return {"61", 1, gold}; }
    void Read(Node json) {
        Fields{json}("id", Id);
        Amount = static_cast<std::uint64_t>(ConvertJson::ToInt32(json["amount"]));
    }
    bool operator==(const ItemModel &) const = default;
};
