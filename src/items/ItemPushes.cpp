// Pushes about the player's items, the black market and gifts from friends.
#include "account/PlayerAccount.h"
#include "core/ServerClock.h"
#include "items/BlackMarket.h"
#include "items/ItemEvents.h"
#include "localization/ScriptLocalization.h"
#include "net/PushHandlers.h"
#include "research/ResearchEvents.h"
#include "ui/notices/UINotification.h"

using namespace GameManager;

namespace {

void OnRefreshItems(Node data) {
    std::vector<QString> ids;
    ForEach(data["items"], [&ids](std::string_view id, Node amount) {
        Game::m_Items.RefreshOwnedItem(ConvertJson::KeyTo<int>(id), ConvertJson::ToInt32(amount));
        ids.push_back(ConvertJson::KeyTo<QString>(id));
    });
    UpdatePlayerItemsViews();
    OnRefreshPlayerItemsList(ids);
    OnRefreshPlayerItems();
    OnUpdatePrisonCampWindow();
}

void OnFbGoldReceived(Node data) {
    FBGoldReceived gift;
    Fields{data}("fbSenderId", gift.SenderId);
    gift.ExpireTime = Game::ServerNow() + std::chrono::hours(24);
    // Keeps at most one open gift from each friend; a new one replaces a collected or expired one.
    std::erase_if(Game::Account.fbGoldReceived, [&gift](const FBGoldReceived &known) {
        return known.SenderId == gift.SenderId && (known.IsCollected || known.ExpireTime <= Game::ServerNow());
    });
    if (std::none_of(Game::Account.fbGoldReceived.begin(), Game::Account.fbGoldReceived.end(),
                     [&gift](const FBGoldReceived &known) { return known.SenderId == gift.SenderId; }))
        Game::Account.fbGoldReceived.push_back(gift);
    UpdateFriendsGold();
    const QString name = ConvertJson::ToString(data["fbName"]);
    UINotification::Show(ScriptLocalization::GoldGiftReceivedTitle(),
                         name.isEmpty() ? ScriptLocalization::CollectGiftsInfoTip()
                                        : ScriptLocalization::GoldGiftReceivedText().replace("{FRIEND_NAME}", name),
                         "gold_l");
}

const PushHandlers pushes{{"onRefreshItems", OnRefreshItems},
                          {"onRefreshBlackMarket", Game::SetBlackMarket},
                          {"onFbGoldReceived", OnFbGoldReceived}};

} // namespace
