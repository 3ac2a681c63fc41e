import QtQuick
import Client.Ava
import Client.Ui

UIModalAvAEventDetails {
    id: screen

    cancelSelection: frame.closeButton
    _infoButton: info
    _rankings: rankings
    _avaAnnouncedStatus: announced
    _startsInTimer: startsIn
    _allianceRegisteredText: registered
    _avaStatus: score
    _description: description
    _leaderboardNotificationDot: prize
    _toggleGroup: tabs
    _eventView: event
    _rewardsView: rewards

    PageFrame {
        id: frame
        title: qsTrId("AvaEventTitle")
        onCloseClicked: screen.Close()

        RoundButton {
            id: info
            x: 18
            y: 34
            width: 40
            height: 40
            icon: "info"
        }
        RoundButton {
            id: rankings
            x: frame.width - width - 18
            y: 34
            width: 40
            height: 40
            icon: "profile_menu_rankings"

            RedDot {
                id: prize
                x: parent.width - width + 6
                y: -6
            }
        }
        Paragraph {
            id: description
            x: 66
            y: 34
            width: frame.width - 132
            height: 40
            fontSizeMode: Text.Fit
            minimumPixelSize: 11
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
        }
        ScoreBoard {
            id: score
            x: 18
            y: 82
            width: frame.width - 36
            showsWinner: true
        }
        Panel {
            id: announced
            x: 18
            y: 82
            width: frame.width - 36
            height: registered.text !== "" && registered.visible ? 62 : 44

            Countdown {
                id: startsIn
                x: 12
                y: 8
                width: parent.width - 24
                height: 28
                markup: true
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 12
                horizontalAlignment: Text.AlignHCenter
                verticalAlignment: Text.AlignVCenter
            }
            Label {
                id: registered
                x: 12
                y: 34
                width: parent.width - 24
                text: qsTrId("AvAEventRegisterSuccessNotificationTitle")
                tone: Label.Ready
                font.pixelSize: 15
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 11
                horizontalAlignment: Text.AlignHCenter
            }
        }
        TabBar {
            id: tabs
            x: 18
            y: (score.visible ? score.y + score.height : announced.y + announced.height) + 10
            width: frame.width - 36
        }
        BattleEventTab {
            id: event
            x: 18
            y: tabs.y + tabs.height + 6
            width: frame.width - 36
            height: frame.height - y - 18
        }
        BattleRewardsTab {
            id: rewards
            x: event.x
            y: event.y
            width: event.width
            height: event.height
        }
    }
}
