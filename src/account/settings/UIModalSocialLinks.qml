pragma ComponentBehavior: Bound
import Client.Account
import Client.Ui

UIModalSocialLinks {
    id: panel

    _scroller: list
    implicitHeight: list.contentHeight

    ScrollList {
        id: list
        anchors.fill: parent
        delegate: SocialLinkRow {
            width: list.width
        }
    }
}
