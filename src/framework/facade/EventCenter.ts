import { Dispatcher } from '#engine/Dispatcher';
import { AppFacade } from './AppFacade';
import type { NotificationName } from './Notification';

/** The global events: any object may listen. A list as payload is spread into arguments. */
export class EventCenter {
  static readonly ED = new Dispatcher();

  static event(name: NotificationName, data?: unknown, extra?: unknown): void {
    const payload = extra === undefined ? data : [...asList(data), ...asList(extra)];
    EventCenter.ED.event(String(name), payload);
  }

  /** The notification is delivered whole before the event is raised. */
  static eventAll(name: NotificationName, data?: unknown, extra?: unknown): void {
    AppFacade.it.sendNotification(name, data, extra as string | undefined);
    EventCenter.event(name, data, extra);
  }

  /** The first argument of the first event that passes the test. */
  static wait<T>(name: NotificationName, caller: unknown, test: (data: T) => boolean): Promise<T> {
    const type = String(name);
    return new Promise((resolve) => {
      const listen = (data: T) => {
        if (!test(data)) return;
        EventCenter.ED.off(type, caller, listen);
        resolve(data);
      };
      EventCenter.ED.on(type, caller, listen);
    });
  }
}

function asList(value: unknown): readonly unknown[] {
  return Array.isArray(value) ? value : [value];
}
