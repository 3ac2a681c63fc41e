#include "ui/notices/UILateNote.h"
#include "core/GameManager.h"
#include "net/RequestManager.h"

void UILateNote::OnEnable() {
    WhileActive(RequestManager::ReplyIsLate.Subscribe([this] { _explanation.SetVisible(true); }));
}

void UILateNote::Reconnect() {
    _explanation.SetVisible(false);
    GameManager::InitGame();
}

#include "moc_UILateNote.cpp"
