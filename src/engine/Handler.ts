import type { Method } from './Dispatcher';

/** Callback made of a method, its receiver and its first arguments. */
export class Handler {
  private static readonly pool: Handler[] = [];
  caller: unknown = null;
  method: Method | null = null;
  args: readonly unknown[] = [];
  private once = false;

  /** Creates a handler for a single call. Afterwards it returns to a pool and is reused, so don't keep it. */
  static create(caller: unknown, method: Method, args: readonly unknown[] = []): Handler {
    return (Handler.pool.pop() ?? new Handler()).set(caller, method, args, true);
  }

  /** Creates a reusable handler: unlike one made by `create`, it can be called any number of times. */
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

  /** Clears the handler after use. A handler made by `create` returns to the pool, to be used again. */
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

/** Calls a callback: a function or a `Handler`. Does nothing if there is no callback. */
export function call(callback: Callback | null | undefined, ...args: unknown[]): unknown {
  if (!callback) return undefined;
  return callback instanceof Handler ? callback.runWith(...args) : callback(...args);
}
