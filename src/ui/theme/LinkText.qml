import Client.Ui

// A text, by the game or by another player, whose links can be tapped.
Paragraph {
    markup: true
    opensLinks: true
    linkColor: Theme.link
}
