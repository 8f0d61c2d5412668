import { Dispatcher, type Listener } from '#engine/Dispatcher';
import { hooks } from '#engine/hooks';
import { AppFacade } from './AppFacade';
import type { EventArgs, EventBody, Name } from './EventMap';

/** Reports errors of a listener, then continues with the next one. */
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

/** Global events that any object can listen to. A list as payload is spread into arguments. */
export class EventCenter {
  static readonly ED: Dispatcher = new Events();

  /**
   * Raises an event, also for the handlers in `AppFacade.it.news`. Wrap a list in another list to pass it as one
   * argument.
   */
  static event<N extends Name>(name: N, data?: EventBody<N> | readonly [EventBody<N>], extra?: unknown): void {
    const payload: unknown = extra === undefined ? data : [...asList(data), ...asList(extra)];
    AppFacade.it.news.tell(String(name), Array.isArray(payload) && payload.length === 1 ? payload[0] : payload);
    EventCenter.raise(name, payload);
  }

  /** Raises an event only for listeners of `ED`. */
  static raise(name: Name, payload: unknown): void {
    EventCenter.ED.event(String(name), payload);
  }

  /** Delivers the notification to all handlers before it raises the event. */
  static eventAll<N extends Name>(name: N, ...said: EventArgs<N>): void {
    AppFacade.it.sendNotification(name, ...said);
    const [body, type] = said as readonly [unknown?, string?];
    EventCenter.raise(name, type === undefined ? body : [...asList(body), type]);
  }

  /** Resolves with the first argument of the first event that passes the test. */
  static wait<N extends Name>(name: N, caller: unknown, test: (data: EventBody<N>) => boolean): Promise<EventBody<N>> {
    return EventCenter.await(name, caller, test).promise;
  }

  /** Like `wait`, but the caller can also settle the promise. Stops listening when it is settled. */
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
