// The rules of an event, as texts for the player.
#pragma once
#include "events/GameEvent.h"

class ShopEvent;

struct EventRules {
    QString Title;
    QStringList Paragraphs; // markup for Label::Marked(); empty if there is nothing to explain
    QString MoreText = {};  // text of the button that runs ShowMore; empty for no button
    std::function<void()> ShowMore = {};
};

EventRules RulesOf(const GameEvent &event);
EventRules RulesOf(const ShopEvent &shop);
