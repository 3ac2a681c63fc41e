// Takes the place of content that a window requests from the servers: a spinner while it waits, a text if there is
// nothing to show, and a button to try again if the request failed or took too long. Drawn by LoadingNote.qml, over the
// list.
//
//     LoadingNote { id: note; anchors.fill: list; nothing: qsTrId("NoInvites") }
//
//     _note->Ask(GameManager::GetAllianceInvites, [this](Node) { return !data_.empty(); });
#pragma once
#include "net/Response.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"

class UILoadingNote : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _againButton)
    Q_PROPERTY(Shown shown READ shown NOTIFY shownChanged)

  public:
    enum Shown { Content, Waiting, Late, Nothing, Failed }; // Late: the reply may still come
    Q_ENUM(Shown)
    Shown shown() const { return shown_; }

    // Sends the request now, and again when the player taps the button. `show` displays the reply and returns whether
    // there is anything to see. Replies to an earlier question don't count.
    void Ask(std::function<Routine<Response>()> question, std::function<bool(Node message)> show);
    // For news, which may come in a row: repeats the request after a second, but only this long after the last one.
    void AskAgainSoon(double pause = 1);
    void Forget(); // drops the last request, even if it still waits: the window now shows something that needs none
    // For changes by the player or by a push. Before a request for other content, set it to true: otherwise the old
    // rows stay visible until the new ones arrive.
    void SetEmpty(bool isEmpty);

  signals:
    void shownChanged();

  protected:
    void Awake() override;

  private:
    static Routine<> IAsk(QPointer<UILoadingNote> note, Routine<Response> question, int own);
    void AskAgain();
    void Take(const Response &response);
    void Update();

    std::function<Routine<Response>()> question_;
    std::function<bool(Node message)> show_;
    int latest_ = 0, oldest_ = 0; // numbers of the last request, and of the first whose reply is still welcome
    double askedAt_ = 0;
    bool isEmpty_ = true;
    Shown request_ = Nothing; // what the last request shows while there is no content
    Shown shown_ = Content;
    FrameLoop::Pending tooLong_, again_;
};
