#pragma once
// The terms of use, which must be read to their end before they can be accepted. Refusing only offers to quit.
#include "shell/screens/UIBase.h"

#include <QVariantList>

namespace Drov {
class TitleScreenAgreementDialog : public Drov::UIBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVariantList rows READ Rows NOTIFY rowsChanged) // type, fontSize, lineSpacing, number, text, height
    Q_PROPERTY(bool readToEnd MEMBER readToEnd NOTIFY readToEndChanged)
    Q_PROPERTY(bool agreed MEMBER agreed NOTIFY agreedChanged)
public:
    struct CommonDialogUIDisplayOptionBase : ScreenBase::DisplayOptionBase {
        std::function<void()> OnOkButtonPressed;
    };
    // One row of the terms table.
    struct EulaRow {
        enum class RowType { TopHeader = 0, Spacer = 1, Text = 2, Header = 3, Signature = 4, BottomFooter = 5 };
        int RowCount = 0;
        RowType EulaRowType = RowType::Spacer;
        int FontSize = 20;
        float LineSpacing = 1;
        QString NumberText, Text;
        int Height = -1;
    };
    // Rows that break the table's format are left out.
    static std::vector<EulaRow> LoadEulaData(const QString &eulaCsv);

    using UIBase::Show;
    using UIBase::UIBase;
    void Show(DisplayOption option) override;
    void OnAndroidBackButtonPressed() override;

    // 0 is the end of the terms, 1 their beginning. Terms that fit the view count as read.
    Q_INVOKABLE void CheckScrollPos(double position);
    Q_INVOKABLE void SetAgreed(bool on);
    Q_INVOKABLE void Accept();
    Q_INVOKABLE void Cancel();
    QVariantList Rows() const { return rows; }

signals:
    void rowsChanged();
    void readToEndChanged();
    void agreedChanged();

private:
    QVariantList rows;
    std::function<void()> onOkButtonPressed;
    bool readToEnd = false, agreed = false;
};
} // namespace Drov
