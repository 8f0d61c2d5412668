import { hooks } from '#engine/hooks';

type Handler = (body: any, type?: string) => void;

interface Subscription {
  readonly owner: object;
  readonly handler: Handler;
}

/** Registry of event handlers. `tell` calls the handlers of an event, `release` removes those of an owner. */
export class Listeners {
  // Replace lists instead of modifying them: while `tell` iterates over a list, its handlers may add or remove others.
  private readonly subscriptions = new Map<string, readonly Subscription[]>();
  private readonly owners = new Map<object, Set<string>>();

  add(owner: object, name: string, handler: Handler): void {
    const names = this.owners.get(owner) ?? new Set();
    this.owners.set(owner, names.add(name));
    this.subscriptions.set(name, [...(this.subscriptions.get(name) ?? []), { owner, handler }]);
  }

  /** Removes all handlers of an owner. */
  release(owner: object): void {
    for (const name of this.owners.get(owner) ?? []) {
      const others = this.subscriptions.get(name)!.filter((hearer) => hearer.owner !== owner);
      if (others.length > 0) this.subscriptions.set(name, others);
      else this.subscriptions.delete(name);
    }
    this.owners.delete(owner);
  }

  /** Calls all handlers of an event. If a handler fails, its error is reported and the next handler still runs. */
  tell(name: string, body: unknown, type?: string): void {
    for (const hearer of this.subscriptions.get(name) ?? []) {
      // Skip a handler that an earlier one has removed, for example by closing its view.
      if (!this.subscriptions.get(name)?.includes(hearer)) continue;
      try {
        hearer.handler.call(hearer.owner, body, type);
      } catch (error) {
        hooks.failed(error, `notification ${name}`);
      }
    }
  }

  get count(): number {
    let count = 0;
    for (const list of this.subscriptions.values()) count += list.length;
    return count;
  }
}
