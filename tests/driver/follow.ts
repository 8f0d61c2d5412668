import { AppFacade } from '#framework/facade/AppFacade';
import type { EventHandlers } from '#framework/facade/EventMap';

/** Shows what follows a feature's answers, in tests that plug no feature in. */
export function follow(after: EventHandlers): void {
  AppFacade.it.after.release(after);
  for (const [name, show] of Object.entries<any>(after)) AppFacade.it.after.add(after, name, show);
}
