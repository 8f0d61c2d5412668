import type { Method } from './Dispatcher';

/** A method with its receiver and first arguments, to be called later. */
export class Handler {
  private static readonly pool: Handler[] = [];
  caller: unknown = null;
  method: Method | null = null;
  args: readonly unknown[] = [];
  private once = false;

  /** For one run: gives itself back to the pool afterwards. */
  static create(caller: unknown, method: Method, args: readonly unknown[] = []): Handler {
    return (Handler.pool.pop() ?? new Handler()).set(caller, method, args, true);
  }

  /** For any number of runs. */
  static build(caller: unknown, method: Method, args: readonly unknown[] = []): Handler {
    return new Handler().set(caller, method, args, false);
  }

  run(): unknown {
    return this.runWith();
  }

  runWith(...values: unknown[]): unknown {
    const { caller, method, args } = this;
    if (!method) return undefined;
    if (this.once) this.recover();
    return method.apply(caller, [...args, ...values]);
  }

  /** Forgets what it would call. */
  recover(): void {
    if (!this.method) return;
    const pooled = this.once;
    this.set(null, null, [], false);
    if (pooled) Handler.pool.push(this);
  }

  private set(caller: unknown, method: Method | null, args: readonly unknown[], once: boolean): this {
    this.caller = caller;
    this.method = method;
    this.args = args;
    this.once = once;
    return this;
  }
}

export type Callback = Handler | ((...args: any[]) => unknown);

export function call(callback: Callback | null | undefined, ...args: unknown[]): unknown {
  if (!callback) return undefined;
  return callback instanceof Handler ? callback.runWith(...args) : callback(...args);
}
