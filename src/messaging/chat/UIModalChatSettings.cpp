#include "messaging/chat/UIModalChatSettings.h"
#include "account/AccountRequests.h"
#include "account/PlayerAccount.h"
#include "core/ChangeEvents.h"
#include "items/ItemEvents.h"
#include "items/ItemsHandler.h"
#include "localization/ScriptLocalization.h"
#include "messaging/MessagingDoors.h"
#include "messaging/MessagingEvents.h"
#include "store/StoreEvents.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/WaitTogether.h"

static const ScreenAsset asset("Modal - Chat Settings", "Client/Messaging/UIModalChatSettings.qml");

void MessagingDoors::OpenChatSettings() { ScreenManager::Instance()->OpenScreen("Modal - Chat Settings"); }

Routine<Response> GameManager::UseVanityChatBubble(int chatBubble) {
    Response response = co_await RequestManager::UseVanityChatBubble(chatBubble);
    if (response.IsOk()) {
        Game::Account.ActiveChatBubbleId = chatBubble;
        OnRefreshChatPersonalize();
    }
    co_return response;
}

void UIChatBubbleListing::Set(int chatBubble) {
    const std::optional<Item> item = Game::m_Items.GetItem(chatBubble);
    const bool isSelected = Game::Account.ActiveChatBubbleId == chatBubble;
    _sample->SetForDisplay(chatBubble, item ? item->GetTitle() : ScriptLocalization::DefaultChatBubbleTitle());
    _checkmark->setVisible(isSelected);
    WaitTogether("chat bubble", {this});
    SetButtonActions([this, chatBubble, isSelected] {
        if (!isSelected) Ask(this, this, GameManager::UseVanityChatBubble(chatBubble));
    });
}

void UIModalChatSettings::OnEnable() {
    KeepFresh([this] { Show(); }, GameManager::OnRefreshChatPersonalize, GameManager::OnRefreshPlayerItems,
              GameManager::OnRefreshUser, GameManager::UpdateVipData);
}

void UIModalChatSettings::Show() {
    bubbles_ = {0};
    for (const Item &item : Game::m_Items.GetMyItems(ItemCategory::VanityChat)) bubbles_.push_back(item.IntegerId());
    _bubbles->Fill<UIChatBubbleListing>(
        bubbles_.size(), [this](UIChatBubbleListing &row, int i) { row.Set(bubbles_[static_cast<std::size_t>(i)]); });
}

#include "moc_UIModalChatSettings.cpp"
