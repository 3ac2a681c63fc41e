import Client.Ui

UIComponentUtcTime {
    _utcTime: time
    implicitWidth: time.implicitWidth
    implicitHeight: time.implicitHeight

    Caption {
        id: time
    }
}
