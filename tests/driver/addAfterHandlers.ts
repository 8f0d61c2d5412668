import { AppFacade } from '#framework/facade/AppFacade';
import type { EventHandlers } from '#framework/facade/EventMap';

/** Registers a feature's `after` handlers alone. They run after all other handlers of the same notification. */
export function addAfterHandlers(after: EventHandlers): void {
  AppFacade.it.after.release(after);
  for (const [name, show] of Object.entries<any>(after)) AppFacade.it.after.add(after, name, show);
}
