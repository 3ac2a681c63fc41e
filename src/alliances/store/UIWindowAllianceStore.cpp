#include "alliances/store/UIWindowAllianceStore.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceState.h"
#include "items/ItemEvents.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/PlayerMap.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Window - Alliance Store", "Client/Alliances/UIWindowAllianceStore.qml");

// Hides extra bookmark slots once the player's slots and unused items reach the maximum.
static bool IsOffered(const Item &item) {
    if (!item.Is("bookmarkSlots")) return true;
    constexpr int placesOfAnItem = 5, mostItems = 9;
    const std::vector<Item> owned = Game::m_Items.GetMyItems("bookmarkSlots");
    return static_cast<int>(Game::Places.m_BookmarksCapacity) / placesOfAnItem + (owned.empty() ? 0 : owned[0].Amount)
           <= mostItems;
}

void UIWindowAllianceStore::Open(const std::optional<Item> &item) {
    ScreenManager::Instance()->OpenScreen<UIWindowAllianceStore>(
        "Window - Alliance Store",
        [id = item ? item->IntegerId() : 0](UIWindowAllianceStore &window) { window.ForceSelectItemId(id); });
}

void UIWindowAllianceStore::OnEnable() {
    ReturnToStart(*_scroller);
    KeepFresh([this] { RefreshAlliancePoints(); }, GameManager::UpdateAlliancePoints);
    KeepFresh([this] { LoadData(); }, GameManager::OnRefreshPlayerItems);
}

void UIWindowAllianceStore::LoadData() {
    _data = Game::m_Items.GetAllianceStoreItems();
    std::erase_if(_data, std::not_fn(IsOffered));
    _emptyState->setVisible(_data.empty());
    _scroller->Fill<UIDisplayAmountItem>(_data.size(), [this](UIDisplayAmountItem &tile, int i) {
        const Item &item = _data[static_cast<std::size_t>(i)];
        const int id = item.IntegerId();
        tile.SetData(item);
        tile.setText(Utils::FormatNumberKilo(item.GoldCost));
        tile.setChosen(id == _selectedItem);
        tile.SetButtonActions([this, id] { OnSelectItem(id == _selectedItem ? 0 : id); });
    });
    if (std::ranges::find(_data, _selectedItem, &Item::IntegerId) == _data.end()) OnSelectItem(0);
}

void UIWindowAllianceStore::RefreshAlliancePoints() {
    _alliancePoints->setText(
        Label::Marked(ScriptLocalization::AlliancePoints() + ": {POINTS}",
                      {{"{POINTS}", Utils::FormatNumber(Game::OwnAlliance.m_AlliancePoints), "b"}}));
}

void UIWindowAllianceStore::OnSelectItem(int itemId) {
    _selectedItem = itemId;
    const auto found = std::ranges::find(_data, itemId, &Item::IntegerId);
    const bool isThere = itemId && found != _data.end();
    _scroller->KeepVisible(isThere ? static_cast<int>(found - _data.begin()) : -1);
    if (isThere)
        _bottomMenu->Setup({.Item = *found, .Type = InventoryBottomMenuData::WindowType::AllianceStore});
    else
        _bottomMenu->setVisible(false);
    _scroller->Refresh();
}

void UIWindowAllianceStore::ForceSelectItemId(int itemId) {
    LoadData();
    OnSelectItem(itemId);
}

#include "moc_UIWindowAllianceStore.cpp"
