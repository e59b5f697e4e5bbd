#pragma once
// What a screen asks the tutorial's overlay to show: where to look or tap, and what his pet says about it.
#include <QPointF>
#include <QString>
#include <QVector3D>
#ifndef Q_MOC_RUN
#include <functional>
#include <optional>

class QQuickItem;

struct TutorialHandGuideData {
    QPointF handOffsetPosition;        // its place relative to the guide
    double destination = 0;            // its way from there; 0: no hand
    QVector3D handRotation;            // degrees
    double animateX = 0, animateY = 0; // its steps; along y unless that is 0

    // The usual hand, which points at something below it.
    static TutorialHandGuideData Pointing() { return {{0, -35}, 50, {0, 0, 225}, 0, 5}; }
};

struct TutorialGuideData {
    QPointF showPosition; // in canvas units, from the upper left
    int ringSize = 0;     // 0: no ring
    std::optional<TutorialHandGuideData> handGuideData;

    void SetShowPositionFromTarget(const QQuickItem *target); // its middle
};

struct TutorialMessageDialog {
    int posY = 0; // above the foot of the screen; below 0: under its head
    QString dialogText;
    bool as_button = false;                               // a tap anywhere closes it
    std::function<void()> OnCloseAction, OnDestroyAction; // at that tap; however it ends
};
#endif
