pragma ComponentBehavior: Bound
import QtQuick
import Client.Overlay
import Client.Quests
import Client.Ui

// The overlay of the city and the map. At the top: header, resources and running jobs. At the right edge: events and
// offers, below them marches and alliance help. At the bottom: quest advice, chat and menu.
MainUIView {
    id: overlay

    readonly property real lowerEdge: height - 130 // above the chat and the menu
    readonly property real wider: width / 450 // relative to a phone: the header's plates use a tablet's extra width

    _userHeader: header
    _resourcesDisplay: resources
    _queueDisplay: queues
    _bottomMenu: menu
    _mainGoldButton: goldButton
    _chatPreview: chat
    _joinAllianceGoldButton: joinGold

    MarchWarning {
        y: 92 // between the header and the chat
        width: overlay.width
        height: overlay.lowerEdge - y
    }

    // The frames extend beyond the edges, behind notches and system bars.
    Frame {
        x: -4
        y: -100
        width: overlay.width + 8
        height: 200
        frame: "wood"
        solid: true
    }

    UIComponentUserHeader {
        id: header
        width: overlay.width
        height: 60
        _powerButton: power
        _vipButton: vip
        _avatarButton: avatar
        _redDot: vipDot
        _notification: accountDot
        _vipIcon: vip.picture
        _shineEffect: shine
        _powerText: power.label
        _vipText: vip.label
        _avatarImage: portrait.picture
        _staminaProgressBar: stamina

        ButtonControl {
            id: avatar
            x: 8
            y: 4
            width: 52
            height: 52
            frame: ""

            Face {
                id: portrait
                anchors.fill: parent
            }
            ProgressBar {
                id: stamina
                x: 4
                y: 44
                width: 44
                height: 9
                kind: ProgressBarControl.Blue
            }
            RedDot {
                id: accountDot
                x: 36
                y: -4
            }
        }
        StatPlate {
            id: power
            x: 68
            y: 14
            width: vip.x - x - 8
            icon: "power"
        }
        StatPlate {
            id: vip
            x: goldButton.x - width - 8
            y: 14
            width: 98 * overlay.wider
            icon: "vip"

            Item {
                anchors.fill: parent
                anchors.margins: 4
                anchors.rightMargin: 10 // the plate's end is round
                clip: true

                Rectangle {
                    id: shine
                    x: -width
                    y: -12
                    width: 24
                    height: 48
                    rotation: 20
                    opacity: Math.min(x, parent.width - width - x) / 12 // fades before the edges would cut it off
                    gradient: Gradient {
                        orientation: Gradient.Horizontal
                        GradientStop { position: 0; color: Qt.alpha(Theme.light, 0) }
                        GradientStop { position: 0.5; color: Qt.alpha(Theme.light, 0.5) }
                        GradientStop { position: 1; color: Qt.alpha(Theme.light, 0) }
                    }
                }
            }
            RedDot {
                id: vipDot
                x: vip.width - 16
                y: -8
            }
        }
    }

    UIComponentMainGoldButton {
        id: goldButton
        x: overlay.width - width - 8
        y: 14
        width: 138 * overlay.wider
        height: 32
        _button: gold
        _amount: gold.label
        _goldCoin: gold.picture
        _redDot: storeDot

        StatPlate {
            id: gold
            spends: "gold" // leads to the store
            width: goldButton.width
            sound: ButtonControl.StoreAccess
            icon: "gold"

            SpriteImage {
                x: gold.width - 30
                y: 4
                width: 24
                height: 24
                visible: !gold.dimmed
                sprite: gold.loading ? "spinner" : "plus"
                spinning: gold.loading
            }
        }
        RedDot {
            id: storeDot
            x: gold.width + Math.min(-16, 6 - width)
            y: -8
        }
    }

    UIComponentResourcesDisplay {
        id: resources

        readonly property real plateWidth: (width - 18) / 5

        x: 10
        y: 62
        z: 1 // what comes in flies in front of the jobs
        width: overlay.width - 16
        height: 28
        _resource1Button: food
        _resource2Button: wood
        _resource3Button: stone
        _resource4Button: iron
        _resource5Button: silver

        Row {
            spacing: 4

            ResourcePlate { id: food; width: resources.plateWidth; resourceType: ResourceButton.Food }
            ResourcePlate { id: wood; width: resources.plateWidth; resourceType: ResourceButton.Wood }
            ResourcePlate { id: stone; width: resources.plateWidth; resourceType: ResourceButton.Stone }
            ResourcePlate { id: iron; width: resources.plateWidth; resourceType: ResourceButton.Iron }
            ResourcePlate { id: silver; width: resources.plateWidth; resourceType: ResourceButton.Silver }
        }
    }

    // Jobs, quest advice and the buttons at the edge are hidden while a window replaces the city or the map.
    UIComponentQueueDisplay {
        id: queues

        readonly property bool showsAll: isOpen || rows <= 3
        readonly property real rowHeight: 48
        readonly property real floor: overlay.inCityView ? advice.y : overlay.height - 450 // for the map's own buttons
        readonly property real room: Math.max(2 * rowHeight, floor - y - 40)

        x: 8
        y: 106
        // Up to the buttons at the edge, because the names of jobs are long in many languages.
        width: Math.min(360, offers.x + offers.width - offers.implicitWidth - 20 - x)
        height: list.height + 36
        visible: !overlay.isWindowVisible
        _item: Component {
            QueueRow {}
        }
        _verticalLayoutGroup: column
        _toggleCollapseButton: more

        ScrollAreaControl {
            id: list
            width: parent.width
            height: Math.min(queues.room, (queues.showsAll ? queues.rows : 2) * queues.rowHeight)
            contentHeight: column.height
            interactive: queues.showsAll && contentHeight > height + 4
            boundsBehavior: Flickable.DragOverBounds
            clip: true

            Behavior on height {
                enabled: list.Window.window !== null // no animation before it is visible

                NumberAnimation {
                    duration: 200
                }
            }
            onInteractiveChanged: contentY = 0

            Column {
                id: column
                width: parent.width
                spacing: 4
            }
        }
        ButtonControl {
            id: more
            y: list.height
            width: 96
            height: 30
            frame: "plate"

            Label {
                anchors.fill: parent
                text: more.text
                tone: Label.Gold
                font.pixelSize: 14
                horizontalAlignment: Text.AlignHCenter
                verticalAlignment: Text.AlignVCenter
            }
        }
    }

    // Starts a second column if the screen is short; the running jobs make room for it.
    Flow {
        id: offers
        x: overlay.width - width - 10
        y: 108
        width: 112
        height: calls.y - y - spacing
        visible: !overlay.isWindowVisible
        flow: Flow.TopToBottom
        layoutDirection: Qt.RightToLeft // qmllint disable
        spacing: 8

        UIComponentEventsButton {
            _button: events
            _label: events.label

            EdgeButton { id: events }
            UINotificationBubble { _badge: events.badge }
        }
        UIComponentBoostsButton {
            _button: boosts
            _label: boosts.label

            EdgeButton { id: boosts }
        }
        UIComponentSpecialPromosButton {
            _button: promos
            _label: promos.label

            EdgeButton { id: promos }
        }
        UITavernButton {
            visible: overlay.inCityView
            _button: tavern
            _timer: tavern.label
            _freeIndicator: tavern.badge

            EdgeButton {
                id: tavern
                objectName: "tavern"
                icon: "tavern"
            }
        }
        UICollectGoldButton {
            _button: friendsGold
            timer: friendsGold.label

            EdgeButton {
                id: friendsGold
                kind: ButtonControl.Gold
                icon: "gold_l"
            }
        }
        EdgeButton { // coins alone would look like the store
            id: joinGold
            kind: ButtonControl.Gold
            icon: "alliance"
            label.text: "+100" // the gold for the first alliance
        }
    }

    Column {
        id: calls
        x: overlay.width - 62
        y: overlay.lowerEdge - overlay.scoreRoom - 8 - height
        visible: !overlay.isWindowVisible
        spacing: 8

        UIAvAHospitalButton {
            _button: fieldHospital

            EdgeButton {
                id: fieldHospital
                icon: "ava_heal_troops"
            }
        }
        UIComponentIncomingMarchesButton {
            _button: incoming
            _label: incoming.label

            EdgeButton {
                id: incoming
            }
        }
        UIComponentMarchMenuButton {
            _button: marches
            _label: marches.label

            EdgeButton {
                id: marches
                kind: ButtonControl.Blue
                icon: "march"
            }
        }
        UIComponentHelpAllButton {
            _button: helpAll
            _notification: helpAll.badge

            EdgeButton {
                id: helpAll
                kind: ButtonControl.Green
                icon: "help"
            }
        }
    }

    Item {
        id: advice
        x: 8
        y: overlay.lowerEdge - 8 - height
        width: 292 // at most
        height: 48
        visible: overlay.inCityView && !overlay.isWindowVisible

        ChapterBookWidget { width: parent.width }
        RecommendedQuest { width: parent.width }
    }

    ChatPreview {
        id: chat
        y: overlay.lowerEdge
        width: overlay.width
    }

    Frame {
        x: -4
        y: overlay.height - 84
        width: overlay.width + 8
        height: 184
        frame: "wood"
        solid: true
    }
    Row {
        x: 90
        y: overlay.height - 86

        SpriteImage {
            id: decoration
            width: 45
            height: 8
            fit: SpriteImage.Stretch // to the full width, or gaps would show between the pieces
        }
        Repeater {
            model: Math.max(0, Math.ceil((overlay.width - 90) / 45) - 1)

            SpriteImage {
                width: 45
                height: 8
                fit: decoration.fit
                sprite: decoration.sprite
            }
        }
    }

    UIComponentSwitchViewButton {
        id: viewSwitchHolder
        x: 4
        y: overlay.height - 92
        width: 84
        height: 88
        _button: viewSwitch

        ButtonControl {
            id: viewSwitch
            objectName: "viewSwitch"
            width: 84
            height: 88
            kind: ButtonControl.Gold

            SpriteImage {
                x: 16
                y: 6
                width: 52
                height: 52
                sprite: viewSwitchHolder.isMapLoading ? "spinner" : viewSwitch.icon
                spinning: viewSwitchHolder.isMapLoading
            }
            Label {
                x: 4
                y: 60
                width: 76
                text: viewSwitch.text
                font.pixelSize: 14
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 11
                horizontalAlignment: Text.AlignHCenter
            }
        }
    }

    UIComponentBottomMenu {
        id: menu
        x: 90
        y: overlay.height - 76
        width: overlay.width - x - 4
        height: 72
        _decoration: decoration
        _menuButton1: missions
        _menuButton2: commanders
        _menuButton3: items
        _menuButton4: mail
        _menuButton5: alliance
        _menuButton1Notification: missions.badge
        _menuButton2Notification: commanders.badge
        _menuButton3Notification: items.badge
        _menuButton4Notification: mail.badge
        _menuButton5Notification: alliance.badge

        Row {
            SameTextSize {}
            MenuButton { id: missions; objectName: "missions"; width: menu.width / 5; icon: "missions"; text: qsTrId("Quests") }
            MenuButton { id: commanders; width: menu.width / 5; icon: "commanders"; text: qsTrId("Commanders") }
            MenuButton { id: items; width: menu.width / 5; icon: "items"; text: qsTrId("Items") }
            MenuButton { id: mail; width: menu.width / 5; icon: "mail"; text: qsTrId("Mail") }
            MenuButton { id: alliance; width: menu.width / 5; icon: "alliance"; text: qsTrId("Alliance") }
        }
    }
}
