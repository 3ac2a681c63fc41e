#include "account/settings/UIModalPushSettings.h"
#include "account/profile/ProfileContent.h"
#include "account/settings/UIComponentOptionsToggle.h"
#include "core/GameManager.h"
#include "localization/Localization.h"

static const ProfileContent content(PlayerProfileModal::PushNotifications, "Client/Account/UIModalPushSettings.qml");

using Sound = PushSettingsItem::Sound;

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

void UIModalPushSettings::OnDisable() {
    if (GameManager::isShuttingDown) return;
    std::vector<PushSettingsItem> modified;
    std::ranges::copy_if(Game::PushSettings, std::back_inserter(modified), &PushSettingsItem::Modified);
    if (!modified.empty()) GameManager::ChangePushNotificationSettings(modified);
}

void UIExpandablePushCategory::Set(std::uint32_t categoryId) {
    title = Localization::Text("PushCategoryTitle" + QString::number(categoryId));
    emit titleChanged();
    std::vector<std::uint32_t> items;
    for (const PushSettingsItem &item : Game::PushSettings)
        if (item.CategoryId == categoryId) items.push_back(item.ItemId);
    const std::size_t count = items.size();
    _group->Fill<UIComponentOptionsToggle>(count, [items = std::move(items)](UIComponentOptionsToggle &row, int i) {
        // A new session replaces the settings, so they are found by their ids.
        const auto find = [id = items[static_cast<std::size_t>(i)]] {
            const auto found = std::ranges::find(Game::PushSettings, id, &PushSettingsItem::ItemId);
            return found == Game::PushSettings.end() ? nullptr : &*found;
        };
        const PushSettingsItem *item = find();
        row.Set(Localization::Text("PushTitle" + QString::number(items[static_cast<std::size_t>(i)])),
                item && item->Value != Sound::Off, [find](bool on) {
                    if (PushSettingsItem *changed = find()) changed->UpdateValue(on ? Sound::On : Sound::Off);
                });
    });
}

#include "moc_UIModalPushSettings.cpp"
