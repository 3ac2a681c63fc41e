#include "alliances/gifts/AllianceGift.h"
#include "core/ServerClock.h"
#include "core/utils/Text.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "store/StoreDefinitions.h"

void AllianceGift::Read(Node json) {
    *this = {};
    Fields{json}("id", ID)("giftType", Type)("playerName", PlayerName)("packId", PackId);
    const std::string status = ConvertJson::ToUtf8(json["status"]);
    IsCollected = status == "collected";
    IsAvailable = status == "available";
    IsExpired = status == "expired";
    SetReward(json["reward"]);
    const auto expires = IsCollected ? std::nullopt : Utils::GetDateValue(json["expireAt"]);
    if (!expires) return;
    ExpireDate = *expires;
    IsExpired = Game::ServerNow() > ExpireDate;
    if (IsExpired) IsAvailable = false;
}

void AllianceGift::SetReward(Node json) {
    Fields{json}("itemId", RewardItemId)("loyaltyPoints", RewardLoyaltyPoints)("gold", RewardGold);
}

void AllianceGift::UpdatePackIdAndPlayerName(const AllianceGift &before) {
    PackId = before.PackId;
    PlayerName = before.PlayerName;
}

QString AllianceGift::Reward() const {
    if (IsAvailable && Type != gold) return {};
    if (RewardGold) return Utils::FormatGold(RewardGold);
    if (RewardLoyaltyPoints)
        return ScriptLocalization::AlliancePointsAmount().replace("{AMOUNT}", Utils::FormatNumber(RewardLoyaltyPoints));
    return RewardItemId ? Game::m_Items.TitleOf(RewardItemId) : QString();
}

QString AllianceGift::RewardIcon() const {
    return RewardGold ? "gold_l" : RewardLoyaltyPoints ? "alliance_points" : Game::m_Items.IconOf(RewardItemId);
}

std::optional<Item> AllianceGift::RewardItem() const {
    return IsAvailable && Type != gold ? std::nullopt : Game::m_Items.GetItem(RewardItemId);
}

QString AllianceGift::GetGiftInfo() const {
    const auto pack = std::ranges::find(Game::m_storePacksInfo, PackId, &StorePackInfo::InternalId);
    if (PlayerName.isEmpty() || PackId == -1 || pack == Game::m_storePacksInfo.end()) return {};
    QString title;
    if (const QString &name = pack->BundleName; !name.isEmpty()) {
        title = Localization::Text(name + "Title");
        if (title.isEmpty()) title = Localization::Text(Utils::UppercaseFirst(name) + "Title");
    }
    return (title.isEmpty() ? ScriptLocalization::AllianceGiftShowCustomerBackup()
                            : ScriptLocalization::AllianceGiftShowCustomer().replace("{PACK_NAME}", title))
        .replace("{CUSTOMER_NAME}", PlayerName);
}
