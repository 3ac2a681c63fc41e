#include "ui/notices/UILateNote.h"
#include "core/GameManager.h"
#include "net/RequestManager.h"

void UILateNote::OnEnable() {
    constexpr double moment = 0.5; // seconds; a request may be sent just before its cover appears
    WhileActive(RequestManager::ReplyIsLate.Subscribe([this, begin = FrameLoop::Now() - moment](double sentAt, bool &) {
        if (sentAt >= begin) _explanation.SetVisible(true);
    }));
}

void UILateNote::Reconnect() {
    _explanation.SetVisible(false);
    GameManager::InitGame();
}

#include "moc_UILateNote.cpp"
