import { clock } from '#engine/Clock';
import { GameLog } from '#framework/log/loggers';
import { NetRefusal } from '#framework/net/NetRefusal';
import { singleton } from '#framework/singleton';
import { Global } from '#framework/util/Global';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { LogEvent } from './LogEvent';

const TIME_LIMIT = 1_800_000;

/** Formats an error as message and stack. In some browsers, the stack already contains the message. */
export function formatErrorTrace(error: Error): string {
  const { message, stack = '' } = error;
  return stack.includes(message) ? stack : `${error}\n${stack}`;
}

/** Reports errors to the log collector. The same error is reported at most once every 30 minutes. */
export class ErrorCatch {
  static get instance(): ErrorCatch {
    return singleton(this);
  }

  /** Server time in milliseconds at which each error was last reported, by error text. */
  private readonly reported = new Map<string, number>();
  private installed = false;

  /** Installs the handlers for uncaught errors. Called at the start of each login, but only the first call counts. */
  init(): void {
    if (this.installed) return;
    this.installed = true;
    clock.real.loop(TIME_LIMIT, this, this.sweep);
    const { nativeRuntime, WxSDK } = globalThis;
    // Native shells report errors through their own callback.
    if (nativeRuntime) nativeRuntime.onError((...error) => this.onNativeError(...error));
    else globalThis.window?.addEventListener('error', (event) => this.onError(event));
    WxSDK?.onError((error) => this.reportOnce(String((error as Error | null)?.message ?? error)));
    globalThis.window?.addEventListener('unhandledrejection', (event) => this.onRejection(event));
  }

  static log(message: string, line?: number, method?: string, extra?: string): void {
    GameLog.info('ERR', message);
    LogEvent.logException(message, line, method, extra);
  }

  /** Reports a missing resource that the game can do without. */
  onMissing(path: string): void {
    this.reportOnce(`missing resource: ${path}`);
  }

  /** Logs and reports an error that was caught. `where` names the operation that failed. */
  onCaught(error: unknown, where: string): void {
    console.error(where, error);
    if (error instanceof Error) this.reportOnce(`${where}: ${formatErrorTrace(error)}`);
  }

  /** Reports an error from a native shell, with the names of the open view and the view that was closed last. */
  private onNativeError(message?: string, filename?: string, lineno?: number, colno?: number, stack = ''): void {
    const views = `${ViewMgr.it.getTop()?.mediatorName ?? ''}-${Global.lastCloseMediatorName}`;
    this.reportOnce(`${views}-${stack}`, lineno, undefined, JSON.stringify({ message, filename, lineno, colno }));
  }

  private onError({ message, lineno, colno, error }: ErrorEvent): void {
    const stack: string = error?.stack ?? '';
    const [, first = '', ...callers] = stack.split('at ');
    const method = first.split(' ')[0] ?? '';
    const chain = callers.map((call) => call.split('/').at(-1)).join('');
    // Errors without a column come from scripts of other origins: the browser hides their details.
    if (colno) {
      const place = `${lineno}行${colno}列`;
      this.reportOnce(`错误信息:${message}\n出错位置:${place}\n出错函数:${method}\n函数调用:${chain}`, lineno, method);
    }
    if (stack) this.reportOnce(stack, lineno);
  }

  private onRejection(event: PromiseRejectionEvent): void {
    const { reason } = event;
    // Don't report refused requests as errors: the player has already seen the reason.
    if (reason instanceof NetRefusal) event.preventDefault();
    else if (reason instanceof Error && !(reason instanceof DOMException)) {
      this.reportOnce(`unhandledrejection: ${formatErrorTrace(reason)}`);
    }
  }

  private reportOnce(text: string, line?: number, method?: string, extra?: string): void {
    if (this.reported.has(text)) return;
    this.reported.set(text, TimerUtils.nowTime());
    ErrorCatch.log(text, line, method || undefined, extra);
  }

  private sweep(): void {
    const now = TimerUtils.nowTime();
    for (const [text, time] of this.reported) if (now - time >= TIME_LIMIT) this.reported.delete(text);
  }
}
