/** The content of a file, or null when there is no such file. Anything else that goes wrong throws. */
export type Fetch = (url: string) => Promise<Uint8Array | null>;

const TIME_LIMIT = 60_000;

const overHttp: Fetch = async (url) => {
  const answer = await fetch(url, { signal: AbortSignal.timeout(TIME_LIMIT) });
  if (answer.status === 404) return null;
  if (!answer.ok) throw new Error(`${url}: status ${answer.status}`);
  return new Uint8Array(await answer.arrayBuffer());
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
      entry.resolve(await this.fetch(entry.request.url));
    } catch (error) {
      if (entry.failures++ < this.retries) this.waiting.push(entry);
      else entry.reject(error);
    }
  }
}
