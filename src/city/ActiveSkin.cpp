#include "city/ActiveSkin.h"
#include "bonuses/Booster.h"
#include "city/scene/CityMap.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "state/Game.h"

namespace Game {
::ActiveSkin ActiveSkin;
}

static std::shared_ptr<BaseItemCastleSkin> ItemOf(const QString &id) {
    return std::dynamic_pointer_cast<BaseItemCastleSkin>(Game::m_Items.GetItemConfig(id.toInt()));
}

void ActiveSkin::Read(Node json) {
    *this = {};
    if (!json.IsObject()) return;
    IsDefaultSkin = false;
    SkinItemId = ConvertJson::ToString(json["itemId"]);
    IsPermanent = ConvertJson::HasEmptyValue(json["expire_at"]);
    ExpireDate = Utils::GetDateValue(json["expire_at"]);
    ShowAsBoost();
}

void ActiveSkin::ChangeSkin(const QString &skinItemId) {
    if (!IsDefaultSkin) Game::RemoveActiveBooster(Booster::castleSkin);
    *this = {};
    const auto item = ItemOf(skinItemId);
    if (!item || item->IsDefaultSkin) return;
    SkinItemId = skinItemId;
    IsDefaultSkin = false;
    IsPermanent = item->IsPermanent;
    ExpireDate = Game::ServerNow() + std::chrono::seconds(item->Quantity);
    ShowAsBoost();
}

void ActiveSkin::ShowAsBoost() const {
    if (IsPermanent)
        Game::AddActiveBoost(Booster(0, Booster::castleSkin));
    else
        Game::AddActiveBoost(
            Booster(Utils::GetTimeLeft(ExpireDate.value_or(DateTime())), 0, Booster::castleSkin, false));
}

bool ActiveSkin::IsAsItem(const BaseItemCastleSkin &item) const {
    return IsDefaultSkin == item.IsDefaultSkin && (IsDefaultSkin || SkinItemId == item.Id);
}

bool ActiveSkin::IsRunning() const {
    return !IsDefaultSkin && (IsPermanent || (ExpireDate && Utils::GetTimeLeft(*ExpireDate) > 0));
}

// A newer server may know skins that this game has no picture of.
QString ActiveSkin::SpriteName() const {
    const bool isFireworksOnly = SkinItemId == "2060" || SkinItemId == "2061";
    const auto item = IsRunning() && !isFireworksOnly ? ItemOf(SkinItemId) : nullptr;
    const QString sprite = item ? "castle_" + item->SkinType : QString();
    return CityMap::Get().sprites.contains(sprite) ? sprite : QString();
}
