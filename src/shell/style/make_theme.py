#!/usr/bin/env python3
"""Writes Theme.qml and the colours of the web pages from tokens.json, so that they never drift apart."""
import json
import pathlib
import re

here = pathlib.Path(__file__).parent
tokens = json.loads((here / "tokens.json").read_text())


def numbers(group):
    return [f"    readonly property real {group}{name[0].upper()}{name[1:]}: {value}" for name, value in tokens[group].items()]


lines = [
    "// Made from tokens.json by make_theme.py: change it there.",
    "pragma Singleton",
    "import QtQuick",
    "import Velmina",
    "",
    "QtObject {",
    "    id: theme",
    "",
    "    // Who is beside her, and in which mood: oru, ibe, oruYami or ibeYami. Pictures follow at once,",
    "    // colours change slowly.",
    '    property string mode: Look.mode',
    '    readonly property bool ibe: mode.startsWith("ibe")',
    '    readonly property string boy: ibe ? "02" : "01"',
    "",
]
for group in ("type", "radius", "space", "motion"):
    lines += numbers(group) + [""]
lines += [f'    readonly property color {name}: "{value}"' for name, value in tokens["common"].items()] + [""]
lines += ["    readonly property var themes: ({"]
lines += [f'        "{name}": {json.dumps(theme)},' for name, theme in tokens["themes"].items()]
lines[-1] = lines[-1].rstrip(",")
lines += ["    })", "    readonly property var now: themes[mode] || themes.oru"]
for name, value in tokens["themes"]["oru"].items():
    if isinstance(value, bool):
        lines.append(f"    readonly property bool {name}: now.{name}")
    else:
        lines += [
            f"    property color {name}: now.{name}",
            f"    Behavior on {name} {{ ColorAnimation {{ duration: theme.motionMood; easing.type: Easing.InOutQuad }} }}",
        ]
lines += [
    "    property real night: dark ? 1 : 0",
    "    Behavior on night { NumberAnimation { duration: theme.motionMood; easing.type: Easing.InOutQuad } }",
    "",
    "    // For a colour that has no name: the one of the day, that of his dark mood, or what lies between them.",
    "    function mix(day, dark)",
    "    {",
    "        const a = Qt.lighter(day, 1), b = Qt.lighter(dark, 1);",
    "        return Qt.rgba(a.r + (b.r - a.r) * night, a.g + (b.g - a.g) * night, a.b + (b.b - a.b) * night, a.a + (b.a - a.a) * night);",
    "    }",
]
lines += [f'    readonly property color ink{name.title()}: mix("{day}", "{dark}")' for name, (day, dark) in tokens["inks"].items()]
lines.append('    readonly property color photoPaper: Qt.tint("white", Qt.alpha(accent, .14 * night))')
(here / "Theme.qml").write_text("\n".join(lines + ["}"]) + "\n")

css = ["/* Made from src/shell/style/tokens.json by make_theme.py: change it there. */"]
for name, theme in tokens["themes"].items():
    place = ":root" if name == "oru" else f":root[data-look={name}]"
    colours = {re.sub("([A-Z])", r"-\1", key).lower(): value for key, value in theme.items() if re.fullmatch("#.{6}", str(value))}
    rules = [f"--{key}: {value};" for key, value in colours.items()]
    css.append(f"{place} {{ {' '.join(rules)} color-scheme: {'dark' if theme['dark'] else 'light'}; }}")
(here.parents[2] / "content/texts/web/looks.css").write_text("\n".join(css) + "\n")
