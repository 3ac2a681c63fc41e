#include "account/UIDrawerChangeLanguage.h"
#include "account/AccountDoors.h"
#include "core/GameManager.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "messaging/MessagingDoors.h"
#include "messaging/chat/ChatLanguage.h"
#include "messaging/chat/ChatManager.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Drawer - Change Language", "Client/Account/UIDrawerChangeLanguage.qml");

void AccountDoors::ChooseChatLanguage() {
    ScreenManager::Instance()->OpenScreen<UIDrawerChangeLanguage>(
        "Drawer - Change Language", [](UIDrawerChangeLanguage &drawer) { drawer.SetChatLanguages(); });
}

void UIDrawerChangeLanguage::Awake() {
    _closeButton->SetButtonActions([this] { screenManager->Hide(this); });
}

// In the order of the columns in the texts file.
static void WarmUpLanguages() {
    static const std::map<QString, QString> ownNames = {{"en", "English"},  {"es", "Español"}, {"pt", "Português"},
                                                        {"ru", "Ру́сский́"},  {"tr", "Türkçe"},  {"it", "Italiano"},
                                                        {"fr", "Français"}, {"de", "Deutsch"}, {"ja", "日本語"},
                                                        {"zh", "中文"},     {"ar", "العربية"}};
    for (const auto &[name, code, enabled] : Localization::Languages()) {
        if (!enabled) continue;
        const auto own = ownNames.find(code); // published texts may have more languages
        Game::GameLanguages.emplace_back(name, own == ownNames.end() ? name : own->second);
    }
}

void UIDrawerChangeLanguage::OpenForGame() {
    ScreenManager::Instance()->OpenScreen<UIDrawerChangeLanguage>(
        "Drawer - Change Language", [](UIDrawerChangeLanguage &drawer) { drawer.SetGameLanguages(); });
}

void UIDrawerChangeLanguage::SetGameLanguages() {
    if (Game::GameLanguages.empty()) WarmUpLanguages();
    _title->setText(ScriptLocalization::GameLanguageTitle());
    _gameLanguages->setVisible(true);
    _chatLanguages->setVisible(false);
    for (const auto &[name, ownName] : Game::GameLanguages) {
        const QString label = Localization::Text(name);
        Add(_gameGroup, name, label.isEmpty() ? ownName : label, &UIDrawerChangeLanguage::ChooseGameLanguage);
    }
}

void UIDrawerChangeLanguage::SetChatLanguages() {
    _title->setText(ScriptLocalization::ChatLanguageTitle());
    _gameLanguages->setVisible(false);
    _chatLanguages->setVisible(true);
    for (const char *name : Game::LanguageChatNames)
        Add(_chatGroup, name, Localization::Text(name), &UIDrawerChangeLanguage::ChooseChatLanguage);
    StartRoutine(IShowChosen());
}

Routine<> UIDrawerChangeLanguage::IShowChosen() {
    co_await NextFrame(); // when the buttons are laid out
    if (const auto *chosen = _chatGroup->findChild<Button *>(Game::ActiveLanguageChat()))
        CenterOnItem(*_chatLanguages, *chosen, 0);
}

void UIDrawerChangeLanguage::Add(QQuickItem *group, const QString &name, const QString &label,
                                 void (UIDrawerChangeLanguage::*choose)(QString)) {
    auto *button = qobject_cast<Button *>(_languageButton->create());
    button->setParent(group);
    button->setParentItem(group);
    button->setObjectName(name);
    button->setText(label);
    if (name == (group == _gameGroup ? Localization::CurrentLanguage().name : Game::ActiveLanguageChat()))
        button->setKind(Button::Gold);
    button->SetButtonActions([this, name, choose] { (this->*choose)(name); });
}

void UIDrawerChangeLanguage::OnHide() {
    for (QQuickItem *group : {_gameGroup, _chatGroup})
        for (QQuickItem *button : group->childItems()) {
            button->setParentItem(nullptr);
            button->deleteLater(); // not at once, because the player may have just tapped one
        }
}

void UIDrawerChangeLanguage::ChooseGameLanguage(QString name) {
    if (!Localization::HasLanguage(name)) return;
    Localization::SetLanguage(name);
    Localization::TextsChanged();
    if (Game::ActiveLanguageChat() != name) Game::SetSelectedLanguageChat(name);
    GameManager::InitGame();
}

void UIDrawerChangeLanguage::ChooseChatLanguage(QString name) {
    if (Game::ActiveLanguageChat() == name) return;
    Game::SetSelectedLanguageChat(name);
    Close();
    ChatManager::Connect(ChatChannel::Type::Language, true);
    MessagingDoors::OpenChat();
}

#include "moc_UIDrawerChangeLanguage.cpp"
