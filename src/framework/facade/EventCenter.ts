import { Dispatcher, type Listener } from '#engine/Dispatcher';
import { hooks } from '#engine/hooks';
import { AppFacade } from './AppFacade';
import type { EventBody, Name, Said } from './EventMap';

/** One listener that fails is reported, and the next one still hears. */
class Events extends Dispatcher {
  protected override deliver(listener: Listener, values: readonly unknown[]): void {
    try {
      super.deliver(listener, values);
    } catch (error) {
      hooks.failed(error, 'event');
    }
  }
}

export interface Waiting<T> {
  readonly promise: Promise<T>;
  resolve(data: T): void;
  reject(reason?: unknown): void;
}

/** The global events: any object may listen. A list as payload is spread into arguments. */
export class EventCenter {
  static readonly ED: Dispatcher = new Events();

  /** A list that is one value is wrapped in a list of one. */
  static event<N extends Name>(name: N, data?: EventBody<N> | readonly [EventBody<N>], extra?: unknown): void {
    const payload: unknown = extra === undefined ? data : [...asList(data), ...asList(extra)];
    AppFacade.it.news.tell(String(name), Array.isArray(payload) && payload.length === 1 ? payload[0] : payload);
    EventCenter.raise(name, payload);
  }

  /** For those who listen to `ED` alone. */
  static raise(name: Name, payload: unknown): void {
    EventCenter.ED.event(String(name), payload);
  }

  /** The notification is delivered whole before the event is raised. */
  static eventAll<N extends Name>(name: N, ...said: Said<N>): void {
    AppFacade.it.sendNotification(name, ...said);
    const [body, type] = said as readonly [unknown?, string?];
    EventCenter.raise(name, type === undefined ? body : [...asList(body), type]);
  }

  /** The first argument of the first event that passes the test. */
  static wait<N extends Name>(name: N, caller: unknown, test: (data: EventBody<N>) => boolean): Promise<EventBody<N>> {
    return EventCenter.await(name, caller, test).promise;
  }

  /** The same for somebody who may give up, and settle it by hand. Then nobody listens any more. */
  static await<N extends Name>(name: N, caller: unknown, test: (data: EventBody<N>) => boolean): Waiting<EventBody<N>> {
    const type = String(name);
    let hands!: Omit<Waiting<EventBody<N>>, 'promise'>;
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
