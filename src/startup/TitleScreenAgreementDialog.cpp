#include "startup/TitleScreenAgreementDialog.h"

#include "engine/assets/Packaged.h"
#include "net/PlayerDataManager.h"
#include "shell/sound/SoundUtil.h"
#include "startup/TitleScreenMain.h"

#include <QMetaEnum>

using namespace Qt::StringLiterals;

namespace Drov {
using RowType = TitleScreenAgreementDialog::EulaRow::RowType;

static std::optional<RowType> TypeOf(const QString &text)
{
    static const QStringList names{u"TopHeader"_s, u"Spacer"_s, u"Text"_s, u"Header"_s, u"Signature"_s, u"BottomFooter"_s};
    bool number = false;
    int value = text.toInt(&number);
    if (!number) value = int(names.indexOf(text));
    return value >= 0 && value < names.size() ? std::optional(RowType(value)) : std::nullopt;
}

static QString Unquoted(QString text)
{
    while (text.startsWith(u'"')) text.remove(0, 1);
    while (text.endsWith(u'"')) text.chop(1);
    return text;
}

std::vector<TitleScreenAgreementDialog::EulaRow> TitleScreenAgreementDialog::LoadEulaData(const QString &eulaCsv)
{
    std::vector<EulaRow> rows;
    int count = 0;
    for (const QString &record : eulaCsv.split(u",;"_s)) {
        if (!record.trimmed().startsWith(u"LOAD"_s)) continue;
        ++count;
        const QStringList fields = record.split(u',');
        const auto type = TypeOf(fields.value(1));
        if (!type || fields.size() < 6) continue;
        EulaRow row;
        row.RowCount = count;
        row.EulaRowType = *type;
        bool readable = true, alsoReadable = true;
        if (*type == RowType::Spacer) {
            row.Height = fields[5].toInt(&readable);
        } else {
            row.FontSize = fields[2].toInt(&readable);
            row.LineSpacing = fields[3].toFloat(&alsoReadable);
            row.NumberText = Unquoted(fields[4]);
            row.Text = Unquoted(fields[5]);
        }
        if (readable && alsoReadable) rows.push_back(row);
    }
    return rows;
}

void TitleScreenAgreementDialog::Show(DisplayOption option)
{
    if (const auto *own = ExactOption<CommonDialogUIDisplayOptionBase>(option)) onOkButtonPressed = own->OnOkButtonPressed;
    for (const EulaRow &row : LoadEulaData(QString::fromUtf8(Packaged::Read(u"terms.csv"_s))))
        rows.push_back(QVariantMap{{u"type"_s, int(row.EulaRowType)},
                                   {u"fontSize"_s, row.FontSize},
                                   {u"lineSpacing"_s, row.LineSpacing},
                                   {u"number"_s, row.NumberText},
                                   {u"text"_s, row.Text},
                                   {u"height"_s, row.Height}});
    emit rowsChanged();
    SoundUtil::PlaySe(SoundUtil::SeType::Popup);
    UIBase::Show(std::move(option), true);
}

void TitleScreenAgreementDialog::CheckScrollPos(double position)
{
    if (readToEnd || position >= 0.02) return;
    readToEnd = true;
    emit readToEndChanged();
}

void TitleScreenAgreementDialog::SetAgreed(bool on)
{
    if (!readToEnd || agreed == on) return;
    agreed = on;
    emit agreedChanged();
    SoundUtil::PlaySe(SoundUtil::SeType::Select);
}

void TitleScreenAgreementDialog::Accept()
{
    if (!agreed) return;
    PlayerDataManager::SetAgreementAccepted();
    const auto accepted = onOkButtonPressed;
    Hide(false);
    if (accepted) accepted();
}

void TitleScreenAgreementDialog::OnAndroidBackButtonPressed()
{
    SoundUtil::PlaySe(SoundUtil::SeType::Cancel);
    Cancel();
}

void TitleScreenAgreementDialog::Cancel() { TitleScreenMain::ShowAppicationQuitConfirmation(); }
} // namespace Drov

#include "moc_TitleScreenAgreementDialog.cpp"
