import { clock } from '#engine/Clock';
import { ProductCode } from '#framework/constants';
import { Global } from '#framework/util/Global';
import type { LogVO } from './LogVO';

const SEND_EVERY = 10_000;
const BATCH = 20;
const TIMEOUT = 3_000;
/**
 * Maximum number of characters in a request that the browser completes even if the page closes. Browsers limit such
 * requests to 64 KB, and a character can take up to 3 bytes.
 */
const MAX_KEEPALIVE_LENGTH = 20_000;

/** Sends log records to the log collector in batches. A failed batch is sent to the backup URL once, then dropped. */
export class FlumeClient {
  private static url = '';
  private static backupUrl = '';
  private static queue: LogVO[] = [];

  /** Sets the URLs of the log collector. An empty `url` turns logging off. */
  static setUrl(url: string, backupUrl: string): void {
    FlumeClient.url = url;
    FlumeClient.backupUrl = backupUrl;
    FlumeClient.restartTimer();
  }

  static append(record: LogVO): void {
    if (!Global.isFlumeOpen || !FlumeClient.url) return;
    const { queue } = FlumeClient;
    queue.push(record);
    if (Global.isLocal) FlumeClient.send();
    else if (queue.length >= BATCH) {
      FlumeClient.restartTimer();
      FlumeClient.send();
    }
  }

  static send(): void {
    const records = FlumeClient.queue;
    if (records.length === 0) return;
    FlumeClient.queue = [];
    const headers = { product: ProductCode.productCode };
    const text = JSON.stringify(records.map((record) => ({ headers, body: JSON.stringify(record) })));
    void post(FlumeClient.url, text).catch(() => post(FlumeClient.backupUrl, text).catch(() => {}));
  }

  private static restartTimer(): void {
    clock.real.loop(SEND_EVERY, FlumeClient, FlumeClient.send);
  }
}

async function post(url: string, text: string): Promise<void> {
  if (!url) throw new Error('no log server is configured');
  const reply = await fetch(url, {
    method: 'POST',
    headers: { 'Content-Type': 'text/plain;charset=UTF-8' },
    body: text,
    signal: AbortSignal.timeout(TIMEOUT),
    keepalive: text.length < MAX_KEEPALIVE_LENGTH,
  });
  if (!reply.ok) throw new Error(`status ${reply.status}`);
}
