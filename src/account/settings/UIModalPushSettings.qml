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
                        delegate: OptionsToggle {
                            width: category.width
                        }
                    }
                }
            }
        }
    }
}
