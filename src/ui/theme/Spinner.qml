import Client.Ui

// Shows that something is loading.
SpriteImage {
    sprite: "spinner"
    spinning: visible
}
