#include "ui/notices/UILoadingNote.h"
#include "net/RequestManager.h"
#include "platform/CrashLog.h"
#include "ui/notices/Ask.h"

void UILoadingNote::Awake() {
    _againButton->SetButtonActions([this] { AskAgain(); });
}

void UILoadingNote::Ask(std::function<Routine<Response>()> question, std::function<bool(Node)> show) {
    question_ = std::move(question);
    show_ = std::move(show);
    oldest_ = latest_ + 1;
    AskAgain();
}

void UILoadingNote::AskAgainSoon(double pause) {
    if (again_.IsWaiting()) return;
    const double seconds = std::max(1., askedAt_ + pause - FrameLoop::Now());
    // The last reply comes first: on a slow line, none would ever count.
    again_ = FrameLoop::After(seconds, [this] { request_ == Waiting ? AskAgainSoon() : AskAgain(); });
}

void UILoadingNote::AskAgain() {
    constexpr double patience = 10; // seconds; a later reply is still shown
    again_.Cancel();
    askedAt_ = FrameLoop::Now();
    request_ = Waiting;
    tooLong_ = FrameLoop::After(patience, [this] {
        request_ = Late;
        Update();
    });
    ::StartRoutine(IAsk(this, question_(), ++latest_));
    Update();
}

// Continues while the note is hidden.
Routine<> UILoadingNote::IAsk(QPointer<UILoadingNote> note, Routine<Response> question, int own) {
    const Response response = co_await question;
    if (!note || own < note->oldest_) co_return;
    // Whether no other attempt was answered.
    const bool isMissed = own == note->latest_ && (note->request_ == Waiting || note->request_ == Late);
    if (!response.IsOk() && !isMissed) co_return;
    note->oldest_ = own;
    note->Take(response);
}

void UILoadingNote::Take(const Response &response) {
    tooLong_.Cancel();
    request_ = Failed; // also if the reply can't be read
    if (response.IsOk())
        CrashLog::Guarded([&] {
            isEmpty_ = !std::function(show_)(response.Message()); // a copy: it may send another request
            if (request_ == Failed) request_ = Nothing;
        });
    else if (!isEmpty_) {
        // In a notice, as the old content is still there. A window that has closed meanwhile needs none: the request
        // may have been refused because the player has left the alliance, for example.
        if (RequestManager::HasSession() && parentItem()->isVisible()) ShowFailure(response);
    } else if (response.Code() == Response::NOT_FOUND)
        request_ = Nothing; // however often the player tries
    Update();
}

void UILoadingNote::Forget() {
    oldest_ = ++latest_;
    again_.Cancel();
    tooLong_.Cancel();
    request_ = Nothing;
    Update();
}

void UILoadingNote::SetEmpty(bool isEmpty) {
    isEmpty_ = isEmpty;
    Update();
}

void UILoadingNote::Update() {
    const Shown shown = isEmpty_ ? request_ : Content;
    if (std::exchange(shown_, shown) != shown) emit shownChanged();
}

#include "moc_UILoadingNote.cpp"
