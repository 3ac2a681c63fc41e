#include "account/settings/UIModalPushSettings.h"
#include "account/profile/ProfileContent.h"
#include "localization/Localization.h"

static const ProfileContent content(PlayerProfileModal::PushNotifications, "Client/Account/UIModalPushSettings.qml");

void UIModalPushSettings::OnEnable() {
    ReturnToStart(*_scroller);
    std::vector<std::uint32_t> categories;
    for (const PushSettingsItem &item : Game::PushSettings)
        if (categories.empty() || categories.back() != item.CategoryId) categories.push_back(item.CategoryId);
    const std::size_t count = categories.size();
    _categories->Fill<UIExpandablePushCategory>(
        count, [categories = std::move(categories)](UIExpandablePushCategory &category, int i) {
            category.Set(categories[static_cast<std::size_t>(i)]);
        });
}

void UIExpandablePushCategory::Set(std::uint32_t categoryId) {
    title = Localization::Text("PushCategoryTitle" + QString::number(categoryId));
    emit titleChanged();
    std::vector<std::uint32_t> items;
    for (const PushSettingsItem &item : Game::PushSettings)
        if (item.CategoryId == categoryId) items.push_back(item.ItemId);
    const std::size_t count = items.size();
    _group->Fill<UIPushSettingsItem>(count, [items = std::move(items)](UIPushSettingsItem &row, int i) {
        row.Set(items[static_cast<std::size_t>(i)]);
    });
}

// Looks up settings by id, because a new session replaces them.
static PushSettingsItem *Find(std::uint32_t itemId) {
    const auto found = std::ranges::find(Game::PushSettings, itemId, &PushSettingsItem::ItemId);
    return found == Game::PushSettings.end() ? nullptr : &*found;
}

void UIPushSettingsItem::Awake() {
    connect(_choice, &TabsControl::chosen, this, [this](int choice) {
        if (PushSettingsItem *item = Find(itemId_)) item->UpdateValue(static_cast<PushSettingsItem::Sound>(choice));
    });
    WhileAlive(GameManager::UpdatePushSettings.Subscribe([this] { Set(itemId_); }));
}

void UIPushSettingsItem::Set(std::uint32_t itemId) {
    itemId_ = itemId;
    _title->setText(Localization::Text("PushTitle" + QString::number(itemId)));
    if (const PushSettingsItem *item = Find(itemId)) _choice->SetCurrent(static_cast<int>(item->Value));
}

#include "moc_UIModalPushSettings.cpp"
