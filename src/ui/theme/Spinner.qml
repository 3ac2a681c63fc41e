import Client.Ui

// Shows that something is awaited.
SpriteImage {
    sprite: "spinner"
    spinning: visible
}
