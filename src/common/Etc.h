#pragma once
// Functions that every screen uses. Nothing here keeps state between calls.
#include "common/Enums.h"

#include <QDateTime>
#include <QImage>
#include <QRectF>
#include <QString>
#include <QVector>
#ifndef Q_MOC_RUN
#include <functional>
#include <limits>
#include <optional>

class QQuickItem;

namespace Drov::Etc {
// The text of the key, or `text` as it came in when there is none, and for an empty one what the game was built with; then
// each tag is replaced by its value.
// The first form also leaves the result in `text`, which is how text holders load themselves.
QString FillTextByKey(const QString &key, QString &text, bool autoDetectNewLine = true, bool addSpaceBetweenText = false,
                      const QString &dynamicValueTag1 = {}, const QString &dynamicValue1 = {}, const QString &dynamicValueTag2 = {},
                      const QString &dynamicValue2 = {});
QString FillTextByKey(const QString &key, const QString &defaultText = {}, bool autoDetectNewLine = true, bool addSpaceBetweenText = false,
                      const QString &dynamicValueTag1 = {}, const QString &dynamicValue1 = {}, const QString &dynamicValueTag2 = {},
                      const QString &dynamicValue2 = {});

QString NumberTo99Plus(int number);
QString NumberTo200Plus(int number);
QString NumberTo9999Plus(int number);
QString Md5Sum(const QByteArray &bytes); // for cache keys

// The clock on a wall in Japan, as a date and time without a zone of its own (it reads as UTC).
QDateTime UnixTimeStampToJpDateTimeObj(qint64 seconds);
// The server's time in seconds; the game clock plugs itself in.
inline std::function<qint64()> GameUnixTime;

void AdjustSizeOfUI(QQuickItem *item, double width, double height);
// Fits a picture into its own rectangle or that of `reference`, keeping its shape; returns the new size.
QSizeF SizeToParent(QQuickItem *image, double padding = 0);
QSizeF SizeToParent(QQuickItem *image, double padding, QQuickItem *reference);
// `safeArea` in the canvas's pixels; the item takes the same share of its parent.
void ApplySafeArea(QQuickItem *canvas, QQuickItem *item, const QRectF &safeArea);

// Nothing is called when she closes them without choosing.
void ShowDatePicker(std::function<void(int year, int month, int day)> callback, int year = -1, int month = -1, int day = -1);
void ShowTimePicker(std::function<void(int hour, int minute)> callback); // opens at the device's time

// One request to the wheel dialog. `Done` gets each wheel's selected text, or nothing when cancelled.
struct PickerRequest {
    struct Wheel {
        QString Name;
        QStringList Rows;
        int Selected = 0;
    };
    QString TitleText, OkText, CancelText;
    QVector<Wheel> Wheels;
    QQuickItem *CallingScreen = nullptr;
    std::function<void(std::optional<QHash<QString, QString>>)> Done;
};
inline std::function<void(const PickerRequest &)> OpenPickerDialog; // the dialog plugs itself in
inline constexpr int NothingPicked = std::numeric_limits<int>::min();
// The callback gets `NothingPicked` twice when cancelled.
void ShowCustomMonthAndDayPicker(const QString &title, const QString &ok, const QString &cancel, int month, int day,
                                 std::function<void(int month, int day)> callback, QQuickItem *callingScreen);

void PickImage(std::function<void(QImage, Enums::ImagePickerStatus)> callback);
void ShareToSocial(const QString &text, const QVector<QImage> &images, Enums::SocialType type,
                   std::function<void(bool tooMany, int limit)> onTooManyImages, std::function<void(Enums::SocialShareResult)> callback);
void OpenTwitter(const QString &accountName, std::function<void(bool openedInApp)> callback);
void ShowOSSettingDialog();
double GetFreeSpace(); // MB

// Opens an address in the browser if it is http or https; other schemes are refused.
bool OpenAddress(const QString &address);
bool IsWebAddress(const QString &address);
} // namespace Drov::Etc

namespace StringEx {
QString HanToZenNum(const QString &text);
}
#endif
