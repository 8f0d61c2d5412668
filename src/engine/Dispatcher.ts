export type Method = (this: any, ...args: any[]) => unknown;

export interface Listener {
  readonly caller: unknown;
  readonly method: Method;
  readonly args: readonly unknown[] | undefined;
  readonly once: boolean;
}

/** Event emitter. A listener is a method together with the object on which to call it (`caller`). */
export class Dispatcher {
  // Replace lists instead of modifying them: `event` may be iterating over one.
  private lists: Map<string, readonly Listener[]> | null = null;

  on(type: string, caller: unknown, method: Method, args?: readonly unknown[]): this {
    return this.listen({ caller, method, args, once: false }, type);
  }

  once(type: string, caller: unknown, method: Method): this {
    return this.listen({ caller, method, args: undefined, once: true }, type);
  }

  protected listen(listener: Listener, type: string): this {
    this.lists ??= new Map();
    const others = this.listeners(type).filter((l) => l.caller !== listener.caller || l.method !== listener.method);
    this.lists.set(type, [...others, listener]);
    return this;
  }

  off(type: string, caller: unknown, method: Method): this {
    return this.filterListeners(type, (l) => l.caller !== caller || l.method !== method);
  }

  offAll(type?: string): this {
    if (type === undefined) this.lists = null;
    else this.lists?.delete(type);
    return this;
  }

  offAllCaller(caller: unknown): this {
    for (const type of [...(this.lists?.keys() ?? [])]) this.filterListeners(type, (l) => l.caller !== caller);
    return this;
  }

  /**
   * Raises an event: calls its listeners immediately. If `data` is an array, its elements are passed as separate
   * arguments. Returns whether there were any listeners.
   */
  event(type: string, data?: unknown): boolean {
    const list = this.lists?.get(type);
    if (!list) return false;
    const values = Array.isArray(data) ? data : data === undefined ? [] : [data];
    for (const listener of list) {
      if (!this.lists?.get(type)?.includes(listener)) continue;
      if (listener.once) this.filterListeners(type, (l) => l !== listener);
      this.deliver(listener, values);
    }
    return true;
  }

  protected deliver({ caller, method, args }: Listener, values: readonly unknown[]): void {
    method.apply(caller, args ? [...args, ...values] : [...values]);
  }

  hasListener(type: string): boolean {
    return this.lists?.has(type) ?? false;
  }

  listeners(type: string): readonly Listener[] {
    return this.lists?.get(type) ?? [];
  }

  get listenerCount(): number {
    let count = 0;
    for (const list of this.lists?.values() ?? []) count += list.length;
    return count;
  }

  private filterListeners(type: string, test: (listener: Listener) => boolean): this {
    const list = this.lists?.get(type);
    if (!list) return this;
    const kept = list.filter(test);
    if (kept.length === 0) this.lists?.delete(type);
    else if (kept.length < list.length) this.lists?.set(type, kept);
    return this;
  }
}
