#!/usr/bin/env node
// Generates assets/settings/countries.json: the names of all countries that have a flag, in the game's languages and in
// their alphabetical order, which Qt doesn't know on phones.
const fs = require("fs"), path = require("path");
const isCurrent = code => Intl.getCanonicalLocales("und-" + code)[0] == "und-" + code; // some codes have been replaced
const codes = fs.readdirSync(path.join(__dirname, "../icons/flags")).map(file => file.slice(0, 2)).filter(isCurrent);
const titles = fs.readFileSync(path.join(__dirname, "texts.csv"), "utf8").split("\n", 1)[0];
const breaks = { // where long names may be hyphenated (|), and each language's mark for it
    de: ["\u00ad", "Sonder|verwaltungs|region", "Palästinen|sische Autonomie|gebiete", "Äquatorial|guinea",
         "Nord|mazedonien", "Zentral|afrikanische"],
    ja: ["\u200b", "サウス|ジョージア・|サウス|サンド|ウィッチ", "セント|クリスト|ファー・|ネーヴィス", "リヒテン|シュタイン",
         "パプア|ニューギニア", "セント|ビンセント|及び|グレナ|ディーン", "アゼル|バイジャン", "コート|ジボワール", "ディエゴ|ガルシア",
         "トルクメニ|スタン", "ニュー|カレドニア", "ニュー|ジーランド"]};
const withBreaks = (name, [mark, ...words] = []) =>
    words.reduce((whole, word) => whole.replace(word.replaceAll("|", ""), word.replaceAll("|", mark)), name);
const names = {};
for (const [, language] of titles.matchAll(/\[(\w+)\]/g)) {
    const regions = new Intl.DisplayNames(language, {type: "region", fallback: "none"});
    const order = new Intl.Collator(language);
    const known = codes.map(code => [code, regions.of(code)]).filter(([, name]) => name)
        .sort(([, a], [, b]) => order.compare(a, b));
    names[language] = Object.fromEntries(known.map(([code, name]) => [code, withBreaks(name, breaks[language])]));
}
const lines = Object.entries(names).map(([language, countries]) => `"${language}":${JSON.stringify(countries)}`);
fs.writeFileSync(path.join(__dirname, "../settings/countries.json"), `{\n${lines.join(",\n")}\n}\n`);
