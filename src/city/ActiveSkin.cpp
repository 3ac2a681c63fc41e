#include "city/ActiveSkin.h"
#include "bonuses/Booster.h"
#include "city/City.h"
#include "city/scene/CityMap.h"
#include "core/ServerClock.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"

namespace Game {
::ActiveSkin ActiveSkin;
}

static std::shared_ptr<BaseItemCastleSkin> ItemOf(const QString &id) {
    return std::dynamic_pointer_cast<BaseItemCastleSkin>(Game::m_Items.GetItemConfig(id.toInt()));
}

void ActiveSkin::Read(Node json) {
    *this = {};
    if (!json.IsObject()) return;
    SkinItemId = ConvertJson::ToString(json["itemId"]);
    if (const Node end = json["expire_at"]; !ConvertJson::HasEmptyValue(end))
        ExpireDate = Utils::GetDateValue(end).value_or(DateTime());
    ShowAsBoost();
}

void ActiveSkin::ChangeSkin(const QString &skinItemId) {
    Game::RemoveActiveBooster(Booster::castleSkin);
    *this = {};
    const auto item = ItemOf(skinItemId);
    if (!item || item->IsDefaultSkin) return;
    SkinItemId = skinItemId;
    if (!item->IsPermanent) ExpireDate = Game::ServerNow() + std::chrono::seconds(item->Quantity);
    ShowAsBoost();
}

void ActiveSkin::ShowAsBoost() const {
    if (!ExpireDate) return Game::AddActiveBoost(Booster(0, Booster::castleSkin));
    Game::AddActiveBoost(Booster(Utils::GetTimeLeft(*ExpireDate), 0, Booster::castleSkin, false));
    Game::ScheduleEvent(*ExpireDate, GameManager::OnRefreshCity); // to show the default look again
}

bool ActiveSkin::IsAsItem(const BaseItemCastleSkin &item) const {
    return IsDefaultSkin() ? item.IsDefaultSkin : !item.IsDefaultSkin && SkinItemId == item.Id;
}

bool ActiveSkin::IsDefaultSkin() const {
    return SkinItemId.isEmpty() || (ExpireDate && Utils::GetTimeLeft(*ExpireDate) < 1);
}

// Newer servers may know skins that this client has no picture for.
QString ActiveSkin::SpriteName() const {
    const auto item = !IsDefaultSkin() && !IsFireworksOnly(SkinItemId) ? ItemOf(SkinItemId) : nullptr;
    const QString sprite = item ? "castle_" + item->SkinType : QString();
    return CityMap::Get().sprites.contains(sprite) ? sprite : QString();
}
