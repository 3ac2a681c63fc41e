#include "account/PushSettings.h"
#include "account/AccountRequests.h"
#include "core/BatchSender.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/notices/Ask.h"

std::vector<PushSettingsItem> Game::PushSettings;

static constexpr const char *names[] = {"off", "textOnly", "on"}; // by PushSettingsItem::Sound

static Routine<> ISendModified() {
    json::object changes;
    const std::vector<PushSettingsItem> sent = Game::PushSettings;
    for (const PushSettingsItem &item : sent)
        if (item.Modified) changes[std::to_string(item.ItemId)] = names[static_cast<int>(item.Value)];
    const int player = Game::m_User->Id;
    Response response = co_await RequestManager::ChangePushNotificationSettings(changes);
    if (response.Code() == 0) { // The connection was lost. The next session has read the settings without the changes.
        co_await Until(RequestManager::HasSession);
        if (Game::m_User->Id != player) co_return;
        for (std::size_t i = 0; i < std::min(sent.size(), Game::PushSettings.size()); ++i)
            if (PushSettingsItem &item = Game::PushSettings[i]; sent[i].Modified && !item.Modified)
                item.Value = sent[i].Value;
        GameManager::UpdatePushSettings();
        response = co_await RequestManager::ChangePushNotificationSettings(changes);
    }
    for (std::size_t i = 0; i < std::min(sent.size(), Game::PushSettings.size()); ++i) {
        PushSettingsItem &item = Game::PushSettings[i];
        const bool isChangedAgain = item.Value != sent[i].Value; // and is sent next
        if (response.IsOk())
            item.Saved = sent[i].Value;
        else if (response.IsRefused() && !isChangedAgain)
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
    Game::PushSettings.clear();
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
}
