"""A phone's line between the game and a server on this machine: every byte takes its time, and a new connection asks
and answers twice before anything goes through, as over TLS. It can go dead: what is connected then swallows everything, and
nobody is told."""
import asyncio
import threading


class Line:
    def __init__(self, port, milliseconds):
        self.port = port
        self.delay = milliseconds / 1000  # each way
        self.age = 0
        self.loop = asyncio.new_event_loop()
        threading.Thread(target=self.loop.run_forever, daemon=True).start()
        server = asyncio.run_coroutine_threadsafe(asyncio.start_server(self.connect, "127.0.0.1", 0), self.loop).result()
        self.url = f"http://127.0.0.1:{server.sockets[0].getsockname()[1]}"

    async def connect(self, reader, writer):
        opened = self.loop.time() + 4 * self.delay
        far_reader, far_writer = await asyncio.open_connection("127.0.0.1", self.port)
        await asyncio.gather(self.carry(reader, far_writer, opened), self.carry(far_reader, writer, opened))

    def die(self):
        self.age += 1

    async def carry(self, source, sink, opened):
        due, age = 0, self.age
        while True:
            try:
                part = await source.read(65536)
            except ConnectionError:
                part = b""
            if age != self.age:
                if not part:
                    return
                continue
            # The clock does not keep the order of what is due at the same moment.
            due = max(due + 1e-6, max(self.loop.time(), opened) + self.delay)
            self.loop.call_at(due, self.deliver, age, sink, part)
            if not part:
                return

    def deliver(self, age, sink, part):
        if age != self.age:
            return
        if not part:
            sink.close()
        elif not sink.is_closing():
            sink.write(part)
