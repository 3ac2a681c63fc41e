// How quests of any kind are collected: they leave their list, the servers are asked, and the rewards or the refusal
// told.
#pragma once
#include "localization/ScriptLocalization.h"
#include "quests/QuestList.h"
#include "quests/QuestRewards.h"
#include "ui/notices/Ask.h"

// Gives whether the servers agreed. The list is one of the player's record, which lives as long as the game.
template<class Quest, int Quest::*id>
Routine<bool> CollectQuests(QuestList<Quest, id> &list, std::function<bool(const Quest &)> fits,
                            std::function<Routine<Response>()> command, void (*tellChange)()) {
    const std::vector<Quest> quests = list.Take(fits);
    tellChange();
    const Response response = co_await command();
    if (response.IsOk()) {
        TellRewards(ScriptLocalization::Rewards(), SumOfRewards(quests));
        co_return true;
    }
    if (response.IsRefused()) {
        list.PutBack(quests);
        tellChange();
    }
    TellFailure(response);
    co_return false;
}
