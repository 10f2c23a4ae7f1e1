import { type Server, type Socket, connect, createServer } from 'node:net';

/** A slow mobile network: 150 ms for a round trip, and 1.6 Mbit/s of download for all connections together. */
const LATENCY = 75;
const BYTES_PER_MS = 200;
const TICK_INTERVAL = 5;

/** A slow connection to a port of this machine. All downloads share its bandwidth. */
export class SlowConnection {
  bytes = 0;
  private readonly server: Server;
  private readonly downloads = new Map<Socket, Buffer[]>();
  private readonly timer = setInterval(() => this.tick(), TICK_INTERVAL);
  private last = performance.now();

  constructor(port: number) {
    this.server = createServer((browser) => {
      const platform = connect(port);
      browser.on('data', (data) => setTimeout(() => platform.write(data), LATENCY));
      platform.on('data', (data) =>
        this.downloads.set(browser, [...(this.downloads.get(browser) ?? []), data]),
      );
      const end = () => {
        this.downloads.delete(browser);
        browser.destroy();
        platform.destroy();
      };
      for (const socket of [browser, platform]) socket.on('close', end).on('error', end);
    });
  }

  listen(port: number): Promise<void> {
    return new Promise((resolve) => this.server.listen(port, resolve));
  }

  close(): void {
    clearInterval(this.timer);
    this.server.close();
    this.downloads.forEach((_, browser) => browser.destroy());
  }

  private tick(): void {
    const now = performance.now();
    const share = Math.ceil(((now - this.last) * BYTES_PER_MS) / (this.downloads.size || 1));
    this.last = now;
    for (const [browser, chunks] of this.downloads) {
      const data = Buffer.concat(chunks);
      const part = data.subarray(0, share);
      this.bytes += part.length;
      setTimeout(() => browser.write(part), LATENCY);
      if (part.length < data.length) this.downloads.set(browser, [data.subarray(share)]);
      else this.downloads.delete(browser);
    }
  }
}
