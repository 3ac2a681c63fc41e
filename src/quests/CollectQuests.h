// Collects quests of any type: takes them out of their list, asks the servers, and shows the rewards or the failure.
#pragma once
#include "localization/ScriptLocalization.h"
#include "quests/QuestList.h"
#include "quests/QuestRewards.h"
#include "ui/notices/Ask.h"

// Returns whether the servers accepted. The list must be one of Game::Quests, which live as long as the game.
template<class Quest, int Quest::*id>
Routine<bool> CollectQuests(QuestList<Quest, id> &list, std::function<bool(const Quest &)> fits,
                            std::function<Routine<Response>()> command, void (*notifyChange)()) {
    const std::vector<Quest> quests = list.Take(fits);
    notifyChange();
    const Waiting waiting(nullptr);
    const Response response = co_await command();
    if (response.IsOk()) {
        ShowRewardNotice(ScriptLocalization::Rewards(), SumOfRewards(quests));
        co_return true;
    }
    if (response.IsRefused()) {
        list.PutBack(quests);
        notifyChange();
    }
    ShowFailure(response);
    co_return false;
}
