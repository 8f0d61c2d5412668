import { joined } from './joined';

/**
 * The content of a file, or null when there is no such file. Anything else that goes wrong throws. Asked again, it goes
 * round the browser's store, which would wait for the answer that hangs.
 */
export type Fetch = (url: string, isAgain?: boolean) => Promise<Uint8Array | null>;

/** A slow line brings a little of some file all the time. One that is silent for so long has forgotten them all. */
const SILENCE = 20_000;

/** Files on their way, whoever asked for them. */
let coming = 0;
let control = new AbortController();
let timer: ReturnType<typeof setTimeout>;

/** Counts the silence anew. */
function listen(): void {
  clearTimeout(timer);
  timer = setTimeout(() => {
    control.abort();
    control = new AbortController();
    listen();
  }, SILENCE);
}

const overHttp: Fetch = async (url, isAgain) => {
  if (coming++ === 0) listen();
  try {
    const answer = await fetch(url, { signal: control.signal, cache: isAgain ? 'reload' : 'default' });
    const { body, headers, ok, status } = answer;
    if (status === 404) return null;
    const type = headers.get('Content-Type') ?? '';
    // A network that wants a login first answers everything with its own page.
    if (!ok || type.startsWith('text/html')) throw new Error(`${url}: status ${status}, ${type}`);
    const reader = body!.getReader();
    const parts: Uint8Array[] = [];
    for (;;) {
      const { done, value } = await reader.read();
      if (done) return joined(parts);
      listen();
      parts.push(value);
    }
  } finally {
    if (--coming === 0) clearTimeout(timer);
  }
};

export interface Request {
  readonly url: string;
  /** 0 comes first, 4 last. May change while it waits. */
  priority: number;
}

interface Waiting {
  readonly request: Request;
  readonly resolve: (bytes: Uint8Array | null) => void;
  readonly reject: (error: unknown) => void;
  failures: number;
}

/** Fetches a few files at a time, the most urgent ones first, and tries again what failed on the way. */
export class Requests {
  fetch: Fetch = overHttp;
  limit = 10;
  retries = 2;
  private waiting: Waiting[] = [];
  private running = 0;

  get(request: Request): Promise<Uint8Array | null> {
    return new Promise((resolve, reject) => {
      this.waiting.push({ request, resolve, reject, failures: 0 });
      this.next();
    });
  }

  /** A request that still waits ends without a file. One that runs goes on, and the answer is false. */
  cancel(request: Request): boolean {
    const dropped = this.waiting.find((entry) => entry.request === request);
    if (!dropped) return false;
    this.waiting = this.waiting.filter((entry) => entry !== dropped);
    dropped.resolve(null);
    return true;
  }

  private next(): void {
    if (this.running >= this.limit) return;
    const first = this.waiting.reduce<Waiting | null>(
      (best, entry) => (best && best.request.priority <= entry.request.priority ? best : entry),
      null,
    );
    if (!first) return;
    this.waiting = this.waiting.filter((entry) => entry !== first);
    this.running++;
    void this.run(first).finally(() => {
      this.running--;
      this.next();
    });
  }

  private async run(entry: Waiting): Promise<void> {
    try {
      entry.resolve(await this.fetch(entry.request.url, entry.failures > 0));
    } catch (error) {
      if (entry.failures++ < this.retries) this.waiting.push(entry);
      else entry.reject(error);
    }
  }
}

/** For code and letters: they don't wait for pictures. */
export const urgent = new Requests();
