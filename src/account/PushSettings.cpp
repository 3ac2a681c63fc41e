#include "account/PushSettings.h"
#include "account/AccountRequests.h"
#include "core/BatchSender.h"
#include "core/ChangeEvents.h"
#include "net/RequestManager.h"
#include "ui/controls/Button.h"
#include "ui/notices/Ask.h"

std::vector<PushSettingsItem> Game::PushSettings;
static const Subscription playerChange = GameManager::PlayerChanged.Subscribe([] { Game::PushSettings.clear(); });

static constexpr const char *names[] = {"off", "textOnly", "on"}; // by PushSettingsItem::Sound

static Routine<> ISendModified() {
    json::object changes;
    const std::vector<PushSettingsItem> sent = Game::PushSettings;
    for (const PushSettingsItem &item : sent)
        if (item.Modified) changes[std::to_string(item.ItemId)] = names[static_cast<int>(item.Value)];
    if (changes.empty()) co_return;
    const Waiting waiting(nullptr);
    const Response response = co_await RequestManager::ChangePushNotificationSettings(std::move(changes));
    if (response.Code() == 0 && !RequestManager::HasSession()) co_return; // the next session sends them again
    for (std::size_t i = 0; i < std::min(sent.size(), Game::PushSettings.size()); ++i) {
        PushSettingsItem &item = Game::PushSettings[i];
        item.Modified = item.Value != sent[i].Value; // again, and is sent next
        if (response.IsOk())
            item.Saved = sent[i].Value;
        else if (response.IsRefused() && !item.Modified)
            item.Value = item.Saved;
    }
    if (response.IsOk()) co_return;
    GameManager::UpdatePushSettings();
    ShowFailure(response);
}

void PushSettingsItem::UpdateValue(Sound value) {
    static BatchSender sending(ISendModified);
    Value = value;
    Modified = true;
    sending.Changed();
}

void GameManager::CreatePushSettingsObject(Node settings) {
    // Item ids by category, in display order.
    static const std::vector<std::uint32_t> categories[] = {
        {8, 9, 14, 15, 17, 20}, {2, 5, 6, 7, 18, 19}, {1, 4, 10}, {42, 43}};
    if (!settings.IsObject()) return;
    const std::vector<PushSettingsItem> before = std::exchange(Game::PushSettings, {});
    for (std::uint32_t category = 1; const auto &items : categories) {
        for (const std::uint32_t id : items) {
            PushSettingsItem &item = Game::PushSettings.emplace_back(PushSettingsItem{category, id});
            const Node value = settings[std::to_string(id)];
            if (!value) continue;
            const std::string name = ConvertJson::ToUtf8(value);
            item.Value = name == "on"    ? PushSettingsItem::Sound::On
                         : name == "off" ? PushSettingsItem::Sound::Off
                                         : PushSettingsItem::Sound::TextOnly;
            item.Saved = item.Value;
        }
        ++category;
    }
    // The last session may have ended before the servers confirmed the player's changes.
    for (std::size_t i = 0; i < before.size(); ++i)
        if (before[i].Modified) Game::PushSettings[i].UpdateValue(before[i].Value);
}
