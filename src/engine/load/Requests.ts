import { concatBytes } from './concatBytes';

/**
 * Downloads a file. Returns null if it doesn't exist. `isAgain` bypasses the browser's cache, which would wait for the
 * first request even if that request hangs.
 */
export type Fetch = (url: string, isAgain?: boolean) => Promise<Uint8Array | null>;

/**
 * If no file receives any data for this many milliseconds, all downloads are aborted and retried. Even a slow
 * connection delivers something in that time.
 */
const MAX_SILENCE_MS = 20_000;

/** Number of running downloads in all instances of `Requests`. */
let runningDownloads = 0;
let abortController = new AbortController();
let timer: ReturnType<typeof setTimeout>;

/** Restarts the timeout that aborts all downloads. */
function restartTimeout(): void {
  clearTimeout(timer);
  timer = setTimeout(() => {
    abortController.abort();
    abortController = new AbortController();
    restartTimeout();
  }, MAX_SILENCE_MS);
}

const overHttp: Fetch = async (url, isAgain) => {
  if (runningDownloads++ === 0) restartTimeout();
  try {
    const answer = await fetch(url, { signal: abortController.signal, cache: isAgain ? 'reload' : 'default' });
    const { body, headers, ok, status } = answer;
    if (status === 404) return null;
    const type = headers.get('Content-Type') ?? '';
    // Public Wi-Fi networks may send their login page instead of the file.
    if (!ok || type.startsWith('text/html')) throw new Error(`${url}: status ${status}, ${type}`);
    const reader = body!.getReader();
    const parts: Uint8Array[] = [];
    for (;;) {
      const { done, value } = await reader.read();
      if (done) return concatBytes(parts);
      restartTimeout();
      parts.push(value);
    }
  } finally {
    if (--runningDownloads === 0) clearTimeout(timer);
  }
};

export interface FileRequest {
  readonly url: string;
  /** Priority from 0 (first) to 4 (last). May change while the request is waiting. */
  priority: number;
}

interface Waiting {
  readonly request: FileRequest;
  readonly resolve: (bytes: Uint8Array | null) => void;
  readonly reject: (error: unknown) => void;
  failures: number;
}

/** Download queue. Runs a limited number of requests at a time, urgent ones first, and retries failed ones. */
export class Requests {
  fetch: Fetch = overHttp;
  limit = 10;
  retries = 2;
  private waiting: Waiting[] = [];
  private running = 0;

  get(request: FileRequest): Promise<Uint8Array | null> {
    return new Promise((resolve, reject) => {
      this.waiting.push({ request, resolve, reject, failures: 0 });
      this.next();
    });
  }

  /** Cancels a waiting request, which then resolves with null. Returns false if it has already started. */
  cancel(request: FileRequest): boolean {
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

/** Separate queue for code and fonts, so that they don't wait for pictures. */
export const urgentRequests = new Requests();
