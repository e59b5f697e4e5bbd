/*
 * Builds Ogg and WebM files wholly in memory with FFmpeg, and cue sheets byte by byte, so tests
 * need no files of their own. Tone and Movie both go through Writer: add the streams, begin, put
 * the frames, drain each encoder, end. The pictures have one flat brightness and the tones a known
 * height and pitch, so what comes out of a player can be compared with what went in. Power gives
 * the measure for sound.
 */
#pragma once
// Makes small sounds, cue sheets and movies for the tests, so that what is heard and seen can be measured.
#include <QByteArray>
#include <QColor>
#include <QList>
#include <QSize>
#include <QtEndian>
#include <cmath>
#include <functional>
#include <map>
#include <numbers>
extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/channel_layout.h>
#include <libavutil/opt.h>
}

namespace Samples {

// Streams are numbered in the order of Add, and all of them must be added before Begin writes the
// header. The context that Add returns belongs to the caller, who frees it; End frees the file, so
// a Writer is good for one file and must not be used after it.
class Writer {
public:
    explicit Writer(const char *format)
    {
        avformat_alloc_output_context2(&file, nullptr, format, nullptr);
        avio_open_dyn_buf(&file->pb);
    }
    AVCodecContext *Add(const char *codec, const std::function<void(AVCodecContext *)> &set)
    {
        const AVCodec *encoder = avcodec_find_encoder_by_name(codec);
        auto *context = avcodec_alloc_context3(encoder);
        set(context);
        // Such formats keep the codec's setup data in the file header and not in the packets; the
        // flag only works if it is set before the codec is opened.
        if (file->oformat->flags & AVFMT_GLOBALHEADER) context->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
        // The result is ignored on purpose of use: an encoder that lacks this option, as libopus
        // does, just leaves it unset.
        av_opt_set(context->priv_data, "deadline", "realtime", 0);
        if (avcodec_open2(context, encoder, nullptr) < 0) qFatal("%s", codec);
        AVStream *stream = avformat_new_stream(file, nullptr);
        avcodec_parameters_from_context(stream->codecpar, context);
        stream->time_base = context->time_base;
        return context;
    }
    void Begin() { (void)avformat_write_header(file, nullptr); }
    void Put(AVCodecContext *context, int stream, const AVFrame *frame)
    {
        AVPacket *packet = av_packet_alloc();
        avcodec_send_frame(context, frame);
        // One frame may yield no packet yet, or several, so everything that is ready is taken. A
        // null frame tells the encoder that no more will come and brings out what it still holds.
        while (avcodec_receive_packet(context, packet) == 0) {
            packet->stream_index = stream;
            // Writing the header may change a stream's time base, so the times are converted from
            // the encoder's to the one the stream has now.
            av_packet_rescale_ts(packet, context->time_base, file->streams[stream]->time_base);
            av_interleaved_write_frame(file, packet);
        }
        av_packet_free(&packet);
    }
    QByteArray End()
    {
        av_write_trailer(file);
        uint8_t *bytes = nullptr;
        const int size = avio_close_dyn_buf(file->pb, &bytes);
        // Copies the bytes, so that FFmpeg's buffer can be freed right after.
        QByteArray all(reinterpret_cast<char *>(bytes), size);
        av_free(bytes);
        avformat_free_context(file);
        return all;
    }

private:
    AVFormatContext *file = nullptr;
};

inline AVCodecContext *AddSound(Writer &writer)
{
    return writer.Add("libopus", [](AVCodecContext *c) {
        c->sample_rate = 48000;
        // With one tick per sample, a frame's pts is simply the number of its first sample.
        c->time_base = {1, 48000};
        c->sample_fmt = AV_SAMPLE_FMT_FLT;
        av_channel_layout_default(&c->ch_layout, 2);
        c->bit_rate = 128000;
    });
}

// A sine of this height (0 .. 1) on both channels.
inline void PutTone(Writer &writer, AVCodecContext *context, int stream, double seconds, float height, double hertz)
{
    const int all = int(seconds * 48000);
    for (int from = 0; from < all; from += context->frame_size) {
        AVFrame *frame = av_frame_alloc();
        // The last frame takes what is left: 0.05 seconds are 2400 samples, which at a frame size
        // of 960 makes 960, 960 and 480.
        frame->nb_samples = std::min(context->frame_size, all - from);
        frame->format = context->sample_fmt;
        av_channel_layout_copy(&frame->ch_layout, &context->ch_layout);
        av_frame_get_buffer(frame, 0);
        frame->pts = from;
        auto *out = reinterpret_cast<float *>(frame->data[0]);
        // Left and right lie side by side in one plane. The angle counts from the start of the
        // tone, not of the frame, so the wave has no jump where two frames meet.
        for (int i = 0; i < frame->nb_samples; ++i)
            out[2 * i] = out[2 * i + 1] = height * float(std::sin(2 * std::numbers::pi * hertz * (from + i) / 48000));
        writer.Put(context, stream, frame);
        av_frame_free(&frame);
    }
    writer.Put(context, stream, nullptr);
}

inline QByteArray Tone(double seconds, float height = 0.5f, double hertz = 500)
{
    Writer writer("ogg");
    AVCodecContext *sound = AddSound(writer);
    writer.Begin();
    PutTone(writer, sound, 0, seconds, height, hertz);
    avcodec_free_context(&sound);
    return writer.End();
}

// One picture of each brightness (16 .. 235), 30 a second; with a tone as long as the pictures, if wanted.
inline QByteArray Movie(const QList<int> &pictures, float tone = 0, QSize size = {64, 64})
{
    Writer writer("webm");
    AVCodecContext *video = writer.Add("libvpx", [&](AVCodecContext *c) {
        c->width = size.width();
        c->height = size.height();
        c->pix_fmt = AV_PIX_FMT_YUV420P;
        c->time_base = {1, 30};
        c->bit_rate = 1200000;
    });
    AVCodecContext *sound = tone > 0 ? AddSound(writer) : nullptr;
    writer.Begin();
    for (int i = 0; i < pictures.size(); ++i) {
        AVFrame *frame = av_frame_alloc();
        frame->width = size.width();
        frame->height = size.height();
        frame->format = AV_PIX_FMT_YUV420P;
        av_frame_get_buffer(frame, 0);
        frame->pts = i;
        // Plane 0 is brightness, and 128 in the two colour planes means no colour. Those have half
        // the rows, rounded up, so a height of 65 gives 33. linesize may be wider than the
        // picture, and the padding is filled along with it.
        for (int plane = 0; plane < 3; ++plane)
            memset(frame->data[plane], plane ? 128 : pictures[i],
                   size_t(frame->linesize[plane] * (plane ? (size.height() + 1) / 2 : size.height())));
        writer.Put(video, 0, frame);
        av_frame_free(&frame);
    }
    writer.Put(video, 0, nullptr);
    // 60 pictures make a tone of 2 seconds. It is put after all the pictures; the muxer sorts the
    // packets of both streams by time.
    if (sound) PutTone(writer, sound, 1, double(pictures.size()) / 30, tone, 500);
    avcodec_free_context(&video);
    // Does nothing if there is no sound, as FFmpeg accepts a null context here.
    avcodec_free_context(&sound);
    return writer.End();
}

// A sheet that is not enciphered (key 0); content/sound/scripts/write_sheets.py makes the others.
inline QByteArray Sheet(const std::map<QByteArray, QByteArray> &cues)
{
    const auto number = [](qint64 value) {
        QByteArray bytes(4, 0);
        qToLittleEndian(quint32(value), bytes.data());
        return bytes;
    };
    // Where the first sound begins: 16 bytes of file header, 8 for "CUES" and the count, then per
    // cue its name and five numbers of 4 bytes. For cues "a" and "b" that is 24 + 21 + 21 = 66,
    // and if the first sound has 3 bytes, the second begins at 69. A change to the layout of an
    // entry must change the 20 as well.
    qint64 at = 16 + 8;
    for (auto &[name, sound] : cues) at += 20 + name.size();
    QByteArray index = "CUES" + number(qint64(cues.size())), sounds;
    for (auto &[name, sound] : cues) {
        index += number(name.size()) + name + number(0) + number(0) + number(at + sounds.size()) + number(sound.size());
        sounds += sound;
    }
    return "VCUE0001" + QByteArray(8, 0) + index + sounds;
}

// The root mean square over both channels; a full sine of height 0.5 gives about 0.354. frames
// counts pairs of samples and must be above zero, since the sum is divided by it.
inline double Power(const float *stereo, int frames)
{
    double sum = 0;
    for (int i = 0; i < 2 * frames; ++i) sum += double(stereo[i]) * stereo[i];
    return std::sqrt(sum / (2 * frames));
}

} // namespace Samples
