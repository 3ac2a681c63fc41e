import Client.Ui

// A text of the game's own or of another player whose links can be tapped.
Paragraph {
    markup: true
    opensLinks: true
    linkColor: Theme.link
}
