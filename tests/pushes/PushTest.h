// Sends pushes to the running game, one after the other. Checks the client's state and the raised events after each.
#pragma once
#include "GameScene.h"
#include "core/utils/Text.h"
#include "ui/notices/UINotification.h"

class PushTest : public GameScene {
  protected:
    struct Row {
        const char *event, *payload;
        std::function<std::string()> state; // returns the state that the push changes, as text
        const char *expected;
        const char *raised = ""; // the raised events among those passed to Listen(), in order
    };

    PushTest() {
        EnterGame();
        errorsBefore_ = ReportedErrors().size();
    }

    // Title and text of the notice that a push shows, or "none".
    std::string NoticeOf(const char *event, const char *payload) {
        UINotification::StopShowingNotifications();
        server.Push(event, payload);
        time.Advance(0.1);
        const UIComponentNotification &notice = *UINotification::Instance()->_notification;
        const QString text = notice.Title() + " | " + notice.Description();
        return notice.isVisible() ? Utils::WithoutIdleIsolation(text).toStdString() : "none";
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

    // The values, separated by spaces.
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
