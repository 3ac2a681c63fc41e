// Pushes one after the other to a player in the game, and after each what the client then knows and has told its
// windows.
#pragma once
#include "GameScene.h"
#include "ui/notices/UINotification.h"

class PushTest : public GameScene {
  protected:
    struct Row {
        const char *event, *payload;
        std::function<std::string()> state; // what the push should have changed, as text
        const char *expected;
        const char *raised = ""; // those of the events listened to, in their order
    };

    PushTest() {
        EnterGame();
        errorsBefore_ = ReportedErrors().size();
    }

    // The notice that a push brings: its title, text and icon.
    std::string NoticeOf(const char *event, const char *payload) {
        UINotification::StopShowingNotifications();
        server.Push(event, payload);
        time.Advance(0.1);
        const UIComponentNotification &notice = *UINotification::Instance()->_notification;
        return notice.isVisible() ? (notice.Title() + " | " + notice.Description()).toStdString() : "none";
    }

    template<class... Args> void Listen(const char *name, Event<Args...> &event) {
        subscriptions_.push_back(
            event.Subscribe([this, name](Args...) { raised_ += (raised_.empty() ? "" : " ") + std::string(name); }));
    }

    void Check(const std::vector<Row> &rows) {
        for (const Row &row : rows) {
            SCOPED_TRACE(std::string(row.event) + " " + row.payload);
            raised_.clear();
            server.Push(row.event, row.payload);
            time.Advance(0.1);
            EXPECT_EQ(row.state(), row.expected);
            EXPECT_EQ(raised_, row.raised);
        }
        EXPECT_THAT(ReportedErrors().mid(errorsBefore_), testing::IsEmpty());
    }

    // The values, with a space between.
    static std::string Text(const auto &...values) {
        std::ostringstream text;
        ((text << values << ' '), ...);
        return text.str().substr(0, text.str().size() - 1);
    }

  private:
    qsizetype errorsBefore_ = 0;
    std::string raised_;
    std::vector<Subscription> subscriptions_;
};

#define LISTEN(event) Listen(#event, GameManager::event)
