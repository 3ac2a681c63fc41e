pragma ComponentBehavior: Bound
import QtQuick
import Client.Account
import Client.Ui

UIModalPushSettings {
    id: panel

    _scroller: area
    _categories: categories
    implicitHeight: area.contentHeight

    ScrollArea {
        id: area
        anchors.fill: parent

        RowRepeater {
            id: categories
            delegate: UIExpandablePushCategory {
                id: category

                _group: items
                width: area.width
                height: foldout.height

                Foldout {
                    id: foldout
                    width: category.width
                    title: category.title

                    RowRepeater {
                        id: items
                        delegate: UIPushSettingsItem {
                            id: item

                            _title: title
                            _choice: choice
                            width: category.width
                            height: 52

                            Card {
                                anchors.fill: parent
                            }
                            Label {
                                id: title
                                x: 14
                                width: choice.x - x - 8
                                height: item.height
                                wrapMode: Text.Wrap
                                fontSizeMode: Text.Fit
                                minimumPixelSize: 12
                                horizontalAlignment: Text.AlignLeft
                                verticalAlignment: Text.AlignVCenter
                            }
                            TabBar {
                                id: choice
                                x: item.width - width - 8
                                y: 4
                                width: 192
                                tabs: [qsTrId("Off"), qsTrId("PushTextOnly"), qsTrId("PushTextAndSound")]
                            }
                        }
                    }
                }
            }
        }
    }
}
