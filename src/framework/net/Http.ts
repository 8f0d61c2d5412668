import { clock } from '#engine/Clock';
import { serialize } from '../config/query';
import { ProductCode, Second } from '../constants';
import { NetLog } from '../log/loggers';
import { TimerManager } from '../time/TimerManager';
import { NetRefusal } from './NetRefusal';

const TIMEOUT = 5 * Second;
const MAX_RETRIES = 3;

interface Request {
  readonly url: string;
  readonly body: object;
  resolve(reply: any): void;
  reject(reason: NetRefusal): void;
  startTime: number;
  resends: number;
  cancel: AbortController;
}

/** Sends HTTP requests to web services, such as login and payments. `SocketMgr` sends those to the game server. */
export class Http {
  private static readonly requests = new Set<Request>();

  static init(): void {
    clock.real.loop(Second, Http, Http.checkTimeout);
  }

  /**
   * Posts form data. Resolves with the parsed JSON, or undefined if the response is empty. All failures reject with a
   * `NetRefusal`.
   */
  static post<T = any>(url: string, body: object = {}): Promise<T> {
    return new Promise((resolve, reject) => {
      // An empty URL would post to the page itself.
      if (!url) {
        reject(new NetRefusal());
        return;
      }
      const request: Request = {
        url,
        body,
        resolve,
        reject,
        startTime: clock.real.now,
        resends: 0,
        cancel: new AbortController(),
      };
      Http.requests.add(request);
      void Http.send(request);
    });
  }

  /** Cancels all open requests, for example at logout. Their promises never settle. */
  static reset(): void {
    for (const request of Http.requests) Http.close(request);
  }

  static appendFixArgs(body: object): string {
    return serialize(Object.assign(body, ProductCode));
  }

  private static async send(request: Request): Promise<void> {
    const { url, body, cancel } = request;
    NetLog.info('发送http请求:', url);
    try {
      const reply = await fetch(url, {
        method: 'POST',
        headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
        body: Http.appendFixArgs(body),
        signal: cancel.signal,
      });
      const text = await reply.text();
      if (cancel.signal.aborted) return;
      if (!reply.ok) throw new Error(`status ${reply.status}`);
      const value = text ? JSON.parse(text) : undefined;
      // Browsers hide this header if the service has another domain and doesn't allow reading it.
      TimerManager.instance.correct(reply.headers.get('date'));
      NetLog.info('发送http请求suc:', url);
      Http.close(request);
      request.resolve(value);
    } catch (error) {
      if (cancel.signal.aborted) return;
      // Log only the error's name: the message of a parser error quotes the response, which may contain credentials.
      NetLog.info('发送http请求fail:', url, (error as Error).name);
      Http.close(request);
      request.reject(new NetRefusal());
    }
  }

  private static checkTimeout(): void {
    for (const request of Http.requests) {
      if (clock.real.now - request.startTime < TIMEOUT) continue;
      request.cancel.abort();
      if (request.resends < MAX_RETRIES) {
        request.resends++;
        request.startTime = clock.real.now;
        request.cancel = new AbortController();
        NetLog.info('发送http请求retry:', request.url);
        void Http.send(request);
      } else {
        NetLog.info('发送http请求retryFail:', request.url);
        Http.close(request);
        request.reject(new NetRefusal());
      }
    }
  }

  private static close(request: Request): void {
    request.cancel.abort();
    Http.requests.delete(request);
  }
}
