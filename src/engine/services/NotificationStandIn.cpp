// Notes hang on the desktop's own board where it has one, otherwise at the top of the window.
#include "engine/services/DesktopWindows.h"
#include "engine/services/StandIns.h"
#include "engine/services/SystemNotes.h"

QVector<NotificationService::Note> NotificationStandIn::Shown() const
{
    QVector<Note> shown;
    for (const Note &note : notes)
        if (IsDue(note)) shown << note;
    return shown;
}

bool NotificationStandIn::IsDue(const Note &note) { return !note.At.isValid() || note.At <= FrameLoop::Get().WallClock(); }

int NotificationStandIn::Send(Note note)
{
    // An id that the caller filled in is replaced. Send returns at once, and the task hangs the
    // note when it is due.
    note.Id = ++last;
    notes << note;
    Start([this, note]() -> Task {
        co_await Until([note] { return IsDue(note); });
        // Remove may have taken the note out during the wait; then it must not appear.
        if (std::ranges::any_of(notes, [&](const Note &other) { return other.Id == note.Id; })) Hang(note);
    });
    return last;
}

void NotificationStandIn::Tapped(int id)
{
    // Static, so a tap that comes late looks up the service of that moment instead of holding a
    // pointer to an old one.
    auto *notes = dynamic_cast<NotificationStandIn *>(Device::Get().Notifications.get());
    if (notes && notes->Open(id)) DesktopWindows::Raise();
}

void NotificationStandIn::Hang(const Note &note) const
{
    const auto inWindow = [note] { DesktopWindows::ShowNote(note.Id, note.Title, note.Text, [id = note.Id] { Tapped(id); }); };
    if (!OnDesktop) return inWindow();
    auto &system = SystemNotes::Get();
    // The board is shared, so the handler is added only while there is none; a second one would
    // open a note twice.
    if (system.Tapped.Empty()) system.Tapped.Add(nullptr, Tapped);
    system.Show(note.Id, note.Title, note.Text, [inWindow](bool taken) {
        if (!taken) inWindow();
    });
}

// Off the list first, which also stops a note that is still waiting, then off both places where it
// may hang.
void NotificationStandIn::Remove(int id)
{
    notes.removeIf([id](const Note &note) { return note.Id == id; });
    DesktopWindows::RemoveNote(id);
    if (OnDesktop) SystemNotes::Get().Remove(id);
}

bool NotificationStandIn::Open(int id)
{
    // Only notes that are due can be opened. An opened one stays in the list.
    for (const Note &note : Shown()) {
        if (note.Id != id) continue;
        opened = note;
        return true;
    }
    return false;
}
