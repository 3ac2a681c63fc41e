#include "overlay/UINotificationBubble.h"
#include "ava/AvAEvents.h"
#include "core/ChangeEvents.h"
#include "events/EventChangeEvents.h"
#include "events/EventRewards.h"
#include "store/StoreEvents.h"

void UINotificationBubble::OnEnable() {
    using namespace GameManager;
    const auto refresh = [this] {
        _badge->ToggleVisibility(subject_ == Prizes      ? Game::CountEventRewards()
                                 : subject_ == PiggyBank ? Game::CountPiggyBankRewards()
                                                         : Game::CountEventNotifications());
    };
    KeepFresh(refresh, UpdateEventPoints, UpdateTasksEventTasks, OnClaimedGameEventRewardsAction,
              OnUnlockEventPassAction, OnUpdateAvABattlefieldButton, UpdateStorePacks, GameLoadingHasFinished);
}

#include "moc_UINotificationBubble.cpp"
