#!/usr/bin/env node
// Generates assets/icons/flags, one flag per country code, from the npm package @iconify-json/circle-flags.
// XX, for players who have not chosen a country, is drawn for the game: both sides' colours and a crown.
const fs = require("fs"), os = require("os"), path = require("path"), {execFileSync} = require("child_process");

const cache = path.join(os.homedir(), ".cache", "circle-flags");
const file = path.join(cache, "node_modules/@iconify-json/circle-flags/icons.json");
if (!fs.existsSync(file)) {
    fs.mkdirSync(cache, {recursive: true});
    execFileSync("npm", ["install", "--silent", "--prefix", cache, "@iconify-json/circle-flags@1.2.11"], {stdio: "inherit"});
}
const {icons} = JSON.parse(fs.readFileSync(file)), regions = new Intl.DisplayNames("en", {type: "region", fallback: "none"});
const folder = path.join(__dirname, "flags");
fs.mkdirSync(folder, {recursive: true});
for (const [code, {body}] of Object.entries(icons)) {
    if (!/^[a-z]{2}$/.test(code) || !regions.of(code.toUpperCase())) continue;
    // The package's flags are round; this removes the mask and restores the rectangle.
    const flag = body.replace(/^<mask.*?<\/mask><g mask=[^>]*>(.*)<\/g>$/s, "$1");
    fs.writeFileSync(path.join(folder, code.toUpperCase() + ".svg"),
                     `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 512 360"><g transform="scale(1 .704)">${flag}</g></svg>\n`);
}
