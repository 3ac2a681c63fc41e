// What stands in the place of something that a window asks the servers for: a ring while it waits, words when there is
// nothing to show, and a way to ask again when that failed or took too long. Drawn by LoadingNote.qml, over the list.
//
//     LoadingNote { id: note; anchors.fill: list; nothing: qsTrId("AllianceGiftsNone") }
//
//     _note->Ask(GameManager::GetGifts, [this](Node message) { return ShowGifts(message); });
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
    enum Shown { Content, Waiting, Nothing, Failed };
    Q_ENUM(Shown)
    Shown shown() const { return shown_; }

    // The question is asked now, and again when the player wants so. What it brings is shown by a function that tells
    // whether there is anything to see. Of several questions only the last one counts.
    void Ask(std::function<Routine<Response>()> question, std::function<bool(Node message)> show);
    void Forget(); // the last question, also while it waits: from now on something is shown that needs none
    // For what the player has changed, or a push. Whoever shows something else from now on empties it before asking, or
    // the old rows stay in sight until the new ones are there.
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
    int latest_ = 0;
    bool isEmpty_ = true, isWaiting_ = false, hasFailed_ = false;
    Shown shown_ = Content;
    FrameLoop::Pending tooLong_;
};
