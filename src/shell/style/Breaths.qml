pragma Singleton
import QtQml

// Breaks what somebody says where one takes a breath, instead of in the middle of a word, into lines as even as can be.
QtObject {
    // A phrase ends after its marks, after を, and where kana turn into kanji or katakana: 今日は|ケーキの|日。
    function phrases(text) {
        const kana = /[ぁ-ゖ]/, heavy = /[ァ-ヺ一-龯々]/, open = /[「『（]/, mark = /[、。！？…」』）〜♪ 　]/
        const parts = []
        let begin = 0
        for (let i = 1; i < text.length; ++i) {
            const last = text[i - 1], next = text[i]
            const pause = /[ 　]/.test(last) && next === "…" // ……あれ
            if (!pause && (mark.test(next) || open.test(last) || /[ 　]…+$/.test(text.slice(0, i)))) continue
            const polite = /[おご]/.test(last) && !(i > 1 && kana.test(text[i - 2])) // お名前
            const quoted = /[」』）]/.test(last) && kana.test(next) // 「また」って
            if (pause || mark.test(last) && !quoted || open.test(next) || last === "を" && kana.test(next) || kana.test(last) && heavy.test(next) && !polite) {
                parts.push(text.slice(begin, i))
                begin = i
            }
        }
        parts.push(text.slice(begin))
        return parts
    }
    // In widths of a full letter; spaces at the end take none.
    function length(text) {
        let sum = 0
        for (const letter of text.replace(/\s+$/, "")) sum += letter.charCodeAt(0) < 0x100 ? .45 : 1
        return sum
    }
    function fill(parts, room) {
        const lines = [""]
        for (const part of parts) {
            const whole = lines[lines.length - 1] + part
            if (length(whole) <= room) lines[lines.length - 1] = whole
            else lines.push(part)
        }
        return lines.filter(line => line.length).map(line => line.trim())
    }
    // `room` is how many letters a line holds. Words too long for a line stay as they are.
    function lay(text, room) { return text.split("\n").map(line => paragraph(line, room)).join("\n") }
    function paragraph(text, room) {
        const all = length(text)
        if (all <= room) return text
        const parts = phrases(text)
        if (parts.some(part => length(part) > room)) return text
        const count = fill(parts, room).length
        if (count > Math.ceil(all / room) + 1) return text
        let even = room
        while (even > 1 && fill(parts, even - 1).length === count && !parts.some(part => length(part) > even - 1)) --even
        return fill(parts, even).join("\n")
    }
}
