#include "engine/sound/SoundOutput.h"

#include "engine/sound/Mixer.h"

#include <QAudioDevice>
#include <QAudioSink>
#include <QElapsedTimer>
#include <QMediaDevices>
#include <QTimer>
#include <array>
#include <memory>

namespace {
constexpr int BlockBytes = Mixer::Block * 2 * int(sizeof(float));
constexpr int BufferBlocks = 6; // 60 ms: enough for a busy phone, still prompt at a tap

// Lives on the output's thread.
class Speaker : public QObject {
public:
    Speaker()
    {
        timer.setTimerType(Qt::PreciseTimer);
        connect(&timer, &QTimer::timeout, this, &Speaker::Push);
        connect(&devices, &QMediaDevices::audioOutputsChanged, this, [this] {
            if (device != QMediaDevices::defaultAudioOutput()) Open();
        });
        Open();
    }

    void Wake()
    {
        if (timer.isActive()) return;
        if (sink) sink->resume();
        Restart();
    }

private:
    void Open()
    {
        device = QMediaDevices::defaultAudioOutput();
        io = nullptr;
        sink.reset();
        if (!device.isNull()) {
            QAudioFormat format;
            format.setSampleRate(Mixer::Rate);
            format.setChannelCount(2);
            format.setSampleFormat(QAudioFormat::Float);
            sink = std::make_unique<QAudioSink>(device, format);
            sink->setBufferSize(BufferBlocks * BlockBytes);
            io = sink->start();
            if (sink->error() != QAudio::NoError) io = nullptr;
        }
        if (!io) sink.reset();
        Restart();
    }

    void Restart()
    {
        clock.start();
        rendered = quietSince = taken = 0;
        timer.start(sink ? 10 : 20);
    }

    void Push()
    {
        // After the app was frozen, what was not heard is left out.
        if (!sink && clock.elapsed() - rendered * 1000 / Mixer::Rate > 1000) Restart();
        std::array<float, size_t(2 * Mixer::Block)> block;
        while (sink ? sink->bytesFree() >= BlockBytes : rendered * 1000 / Mixer::Rate < clock.elapsed()) {
            Mixer::Get().Render(block.data());
            rendered += Mixer::Block;
            taken = clock.elapsed();
            if (io && io->write(reinterpret_cast<const char *>(block.data()), BlockBytes) != BlockBytes) break;
        }
        // A device that takes nothing any more has gone, whatever it says. It may come back.
        if (sink && (sink->error() == QAudio::IOError || clock.elapsed() - taken > 4000)) {
            io = nullptr;
            sink.reset();
            Restart();
            QTimer::singleShot(10000, this, &Speaker::Open);
        }
        Mixer::Get().Latency = sink ? double(sink->bufferSize() - sink->bytesFree()) / BlockBytes * Mixer::Block / Mixer::Rate : 0;
        if (!Mixer::Get().Idle())
            quietSince = rendered;
        else if (rendered - quietSince > Mixer::Rate) {
            timer.stop();
            if (sink) sink->suspend();
        }
    }

    QMediaDevices devices;
    QAudioDevice device;
    std::unique_ptr<QAudioSink> sink;
    QIODevice *io = nullptr;
    QTimer timer;
    QElapsedTimer clock;
    qint64 rendered = 0;
    qint64 quietSince = 0;
    qint64 taken = 0; // when the device last took a block
};
} // namespace

// The first look at the devices also looks for a sound server. A machine without one is an ordinary place to run, but
// would be complained about.
static void FindDevicesQuietly()
{
    static QtMessageHandler usual;
    usual = qInstallMessageHandler([](QtMsgType type, const QMessageLogContext &context, const QString &message) {
        if (!message.startsWith(QStringLiteral("PulseAudioService"))) usual(type, context, message);
    });
    QMediaDevices::defaultAudioOutput();
    qInstallMessageHandler(usual);
}

SoundOutput::SoundOutput()
{
    setObjectName(QStringLiteral("sound"));
    Mixer::Get().SetOutput([this] { Wake(); });
}

SoundOutput::~SoundOutput()
{
    quit();
    wait();
    Mixer::Get().SetOutput({});
}

void SoundOutput::Wake()
{
    if (isRunning()) {
        emit Needed();
    } else {
        FindDevicesQuietly();
        start(TimeCriticalPriority);
    }
}

void SoundOutput::run()
{
    Speaker speaker;
    connect(this, &SoundOutput::Needed, &speaker, &Speaker::Wake);
    exec();
}

#include "moc_SoundOutput.cpp"
