import { AppFacade } from '#framework/facade/AppFacade';
import type { EventHandlers } from '#framework/facade/EventMap';

/**
 * Registers a feature's `after` handlers, which for example open a reward dialog after a response. For tests that don't
 * register the whole feature.
 */
export function addAfterHandlers(after: EventHandlers): void {
  AppFacade.it.after.release(after);
  for (const [name, show] of Object.entries<any>(after)) AppFacade.it.after.add(after, name, show);
}
