import { Dispatcher, type Listener } from '#engine/Dispatcher';
import { hooks } from '#engine/hooks';
import { AppFacade } from './AppFacade';
import type { EventArgs, EventBody, Name } from './EventMap';

/** Dispatcher that reports the error of a failing listener, and still calls the remaining listeners. */
class Events extends Dispatcher {
  protected override deliver(listener: Listener, values: readonly unknown[]): void {
    try {
      super.deliver(listener, values);
    } catch (error) {
      hooks.failed(error, 'event');
    }
  }
}

export interface Deferred<T> {
  readonly promise: Promise<T>;
  resolve(data: T): void;
  reject(reason?: unknown): void;
}

/**
 * Global events. Objects subscribe to them through `EventCenter.ED`. If the data of an event is a list, listeners get
 * its elements as separate arguments.
 */
export class EventCenter {
  static readonly ED: Dispatcher = new Events();

  /**
   * Raises a global event and calls the handlers in `AppFacade.it.news`. Commands don't run. Listeners get the elements
   * of a list as separate arguments; to pass a list as a single argument, wrap it: `[list]`.
   */
  static event<N extends Name>(name: N, data?: EventBody<N> | readonly [EventBody<N>], extra?: unknown): void {
    const payload: unknown = extra === undefined ? data : [...asList(data), ...asList(extra)];
    AppFacade.it.news.tell(String(name), Array.isArray(payload) && payload.length === 1 ? payload[0] : payload);
    EventCenter.raise(name, payload);
  }

  /** Raises an event only for the listeners of `EventCenter.ED`, not for the handlers registered in `AppFacade`. */
  static raise(name: Name, payload: unknown): void {
    EventCenter.ED.event(String(name), payload);
  }

  /** Same as `AppFacade.eventAll`, but event listeners also get the notification's `type`, as the last argument. */
  static eventAll<N extends Name>(name: N, ...said: EventArgs<N>): void {
    AppFacade.it.sendNotification(name, ...said);
    const [body, type] = said as readonly [unknown?, string?];
    EventCenter.raise(name, type === undefined ? body : [...asList(body), type]);
  }

  /** Waits for the first event for which `test` returns true. Resolves with the event's first argument. */
  static wait<N extends Name>(name: N, caller: unknown, test: (data: EventBody<N>) => boolean): Promise<EventBody<N>> {
    return EventCenter.await(name, caller, test).promise;
  }

  /**
   * Waits for an event like `wait`, but also lets the caller resolve or reject the promise. Stops listening as soon as
   * the promise is settled.
   */
  static await<N extends Name>(
    name: N,
    caller: unknown,
    test: (data: EventBody<N>) => boolean,
  ): Deferred<EventBody<N>> {
    const type = String(name);
    let hands!: Omit<Deferred<EventBody<N>>, 'promise'>;
    const promise = new Promise<EventBody<N>>((resolve, reject) => {
      hands = { resolve, reject };
    });
    const listen = (data: EventBody<N>): void => {
      if (test(data)) hands.resolve(data);
    };
    const end = (): void => void EventCenter.ED.off(type, caller, listen);
    EventCenter.ED.on(type, caller, listen);
    promise.then(end, end);
    return { promise, ...hands };
  }
}

function asList(value: unknown): readonly unknown[] {
  return Array.isArray(value) ? value : [value];
}
