// How an event is played, in the player's words.
#pragma once
#include "events/GameEvent.h"

class ShopEvent;

struct EventRules {
    QString Title;
    QStringList Paragraphs; // in the marks that Label::Marked knows; none where there is nothing to explain
    QString MoreText = {};  // of a button that leads on; none where nothing does
    std::function<void()> ShowMore = {};
};

EventRules RulesOf(const GameEvent &event);
EventRules RulesOf(const ShopEvent &shop);
