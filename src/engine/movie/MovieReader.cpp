#include "engine/movie/MovieReader.h"

#include "engine/sound/Mixer.h"

#include <QVideoFrameFormat>
#include <algorithm>
#include <cstring>
extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/channel_layout.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

MovieReader::MovieReader(QByteArray m, const std::atomic<bool> &s)
    : movie(std::move(m)), stop(s), frame(av_frame_alloc()), packet(av_packet_alloc())
{
}

MovieReader::~MovieReader()
{
    for (Stream *stream : {&pictures, &sound}) {
        for (AVPacket *waiting : stream->packets) av_packet_free(&waiting);
        avcodec_free_context(&stream->codec);
    }
    sws_freeContext(scaler);
    swr_free(&resampler);
    av_packet_free(&packet);
    av_frame_free(&frame);
    if (!format) return;
    AVIOContext *access = format->pb;
    avformat_close_input(&format);
    av_freep(&access->buffer);
    avio_context_free(&access);
}

int MovieReader::ReadBytes(void *self, unsigned char *out, int size)
{
    auto *reader = static_cast<MovieReader *>(self);
    const qint64 count = std::min<qint64>(size, reader->movie.size() - reader->at);
    if (count <= 0 || reader->stop) return AVERROR_EOF;
    std::memcpy(out, reader->movie.constData() + reader->at, size_t(count));
    reader->at += count;
    return int(count);
}

int64_t MovieReader::Seek(void *self, int64_t offset, int from)
{
    auto *reader = static_cast<MovieReader *>(self);
    const qint64 size = reader->movie.size();
    if (from == AVSEEK_SIZE) return size;
    from &= ~AVSEEK_FORCE;
    const qint64 to = offset + (from == SEEK_SET ? 0 : from == SEEK_CUR ? reader->at : size);
    return to < 0 || to > size ? -1 : reader->at = to;
}

bool MovieReader::Open()
{
    av_log_set_level(AV_LOG_FATAL); // a damaged movie is told by how it ends
    constexpr int BufferSize = 32768;
    AVFormatContext *opening = avformat_alloc_context();
    AVIOContext *access =
        avio_alloc_context(static_cast<unsigned char *>(av_malloc(BufferSize)), BufferSize, 0, this, ReadBytes, nullptr, Seek);
    opening->pb = access;
    // The bytes may come from the network: nothing but the formats that our movies are made of is tried on them.
    AVDictionary *options = nullptr;
    av_dict_set(&options, "format_whitelist", "matroska,webm", 0);
    av_dict_set(&options, "codec_whitelist", "vp8,vp9,opus,libopus,vorbis", 0);
    const int opened = avformat_open_input(&opening, "", nullptr, &options);
    av_dict_free(&options);
    if (opened < 0) {
        av_freep(&access->buffer);
        avio_context_free(&access);
        return false;
    }
    format = opening;
    if (avformat_find_stream_info(format, nullptr) < 0 || !OpenStream(pictures, AVMEDIA_TYPE_VIDEO)) return false;
    if (!OpenStream(sound, AVMEDIA_TYPE_AUDIO)) return true;
    AVChannelLayout stereo = AV_CHANNEL_LAYOUT_STEREO;
    if (swr_alloc_set_opts2(&resampler, &stereo, AV_SAMPLE_FMT_FLT, Mixer::Rate, &sound.codec->ch_layout, sound.codec->sample_fmt,
                            sound.codec->sample_rate, 0, nullptr) < 0 ||
        swr_init(resampler) < 0)
        avcodec_free_context(&sound.codec);
    return true;
}

bool MovieReader::OpenStream(Stream &stream, int type)
{
    stream.index = av_find_best_stream(format, AVMediaType(type), -1, -1, nullptr, 0);
    if (stream.index < 0) return false;
    const AVCodecParameters *parameters = format->streams[stream.index]->codecpar;
    const AVCodec *codec = avcodec_find_decoder(parameters->codec_id);
    if (!codec) return false;
    stream.codec = avcodec_alloc_context3(codec);
    stream.codec->max_pixels = 4096 * 4096;
    stream.codec->pkt_timebase = format->streams[stream.index]->time_base;
    if (avcodec_parameters_to_context(stream.codec, parameters) < 0 || avcodec_open2(stream.codec, codec, nullptr) < 0)
        avcodec_free_context(&stream.codec);
    return stream.codec;
}

// Gives the decoder of a stream its next packet, or tells it that there are no more.
bool MovieReader::NextPacket(Stream &stream)
{
    while (stream.packets.empty()) {
        if (av_read_frame(format, packet) < 0) {
            if (std::exchange(stream.drained, true)) return false;
            avcodec_send_packet(stream.codec, nullptr);
            return true;
        }
        Stream *owner = packet->stream_index == pictures.index ? &pictures : packet->stream_index == sound.index ? &sound : nullptr;
        if (owner && owner->codec) owner->packets.push_back(av_packet_clone(packet));
        av_packet_unref(packet);
    }
    AVPacket *next = stream.packets.front();
    stream.packets.pop_front();
    avcodec_send_packet(stream.codec, next); // a damaged one is left out
    av_packet_free(&next);
    return true;
}

bool MovieReader::Decode(Stream &stream)
{
    while (!stop) {
        const int got = avcodec_receive_frame(stream.codec, frame);
        if (got == 0) return true;
        if (got == AVERROR_EOF || !NextPacket(stream)) return false;
    }
    return false;
}

bool MovieReader::NextPicture(QVideoFrame &picture, double &when)
{
    if (!Decode(pictures)) return false;
    when = double(frame->best_effort_timestamp) * av_q2d(format->streams[pictures.index]->time_base);
    return ToPicture(picture);
}

bool MovieReader::ToPicture(QVideoFrame &picture)
{
    QVideoFrameFormat kind(QSize(frame->width, frame->height), QVideoFrameFormat::Format_YUV420P);
    kind.setColorSpace(frame->colorspace == AVCOL_SPC_BT709 ? QVideoFrameFormat::ColorSpace_BT709 : QVideoFrameFormat::ColorSpace_BT601);
    picture = QVideoFrame(kind);
    if (!picture.map(QVideoFrame::WriteOnly)) return false;
    uint8_t *planes[4] = {picture.bits(0), picture.bits(1), picture.bits(2)};
    const int strides[4] = {picture.bytesPerLine(0), picture.bytesPerLine(1), picture.bytesPerLine(2)};
    if (frame->format == AV_PIX_FMT_YUV420P) {
        for (int plane = 0; plane < 3; ++plane) {
            const int width = plane ? (frame->width + 1) / 2 : frame->width, height = plane ? (frame->height + 1) / 2 : frame->height;
            for (int line = 0; line < height; ++line)
                std::memcpy(planes[plane] + line * strides[plane], frame->data[plane] + line * frame->linesize[plane], size_t(width));
        }
    } else {
        scaler = sws_getCachedContext(scaler, frame->width, frame->height, AVPixelFormat(frame->format), frame->width, frame->height,
                                      AV_PIX_FMT_YUV420P, SWS_BILINEAR, nullptr, nullptr, nullptr);
        if (scaler) sws_scale(scaler, frame->data, frame->linesize, 0, frame->height, planes, strides);
    }
    picture.unmap();
    return true;
}

bool MovieReader::NextSound(std::vector<float> &samples)
{
    if (!Decode(sound)) return false;
    if (!std::exchange(soundBegun, true)) { // sound that begins after the first picture
        const double when = double(frame->best_effort_timestamp) * av_q2d(format->streams[sound.index]->time_base);
        samples.resize(samples.size() + 2 * size_t(std::clamp(when, 0.0, 60.0) * Mixer::Rate));
    }
    const size_t before = samples.size();
    const int most = swr_get_out_samples(resampler, frame->nb_samples);
    samples.resize(before + 2 * size_t(std::max(most, 0)));
    uint8_t *out[] = {reinterpret_cast<uint8_t *>(samples.data() + before)};
    const int got = swr_convert(resampler, out, most, const_cast<const uint8_t **>(frame->extended_data), frame->nb_samples);
    samples.resize(before + 2 * size_t(std::max(got, 0)));
    return true;
}

double MovieReader::Duration() const
{
    const bool told = format->duration > 0 && format->duration_estimation_method != AVFMT_DURATION_FROM_BITRATE;
    return told ? double(format->duration) / AV_TIME_BASE : 0;
}

bool MovieReader::IsWhole(const QByteArray &movie)
{
    const std::atomic<bool> stop = false;
    MovieReader reader(movie, stop);
    if (movie.isEmpty() || !reader.Open()) return false;
    double end = 0;
    for (AVPacket *packet = reader.packet; av_read_frame(reader.format, packet) >= 0; av_packet_unref(packet))
        if (packet->pts != AV_NOPTS_VALUE)
            end = std::max(end, double(packet->pts + packet->duration) * av_q2d(reader.format->streams[packet->stream_index]->time_base));
    return end > 0 && end + Tolerance >= reader.Duration();
}
