import { pickRandom } from '#framework/util/pickRandom';
import { IndustryEvent } from './IndustryEvent';

/** The level that opens a place or an area: the second number of "unused_level". */
export const levelOf = (condition: string | undefined): number => Number(condition?.split('_')[1] ?? 0);

interface Comers {
  readonly eventType: number;
  readonly area: number;
  readonly furniture: number;
}

/** Who may come: only to open parts of the shop, and only for furniture that stands there. */
export const eventsOf = <E extends Comers>(
  events: readonly E[],
  { isOpen, isFurnished }: { isOpen(area: number): boolean; isFurnished(slot: number): boolean },
): E[] =>
  events.filter(
    ({ eventType, area, furniture }) => eventType !== IndustryEvent.Reception && isOpen(area) && isFurnished(furniture),
  );

/** Who the members of a group are; undefined = anybody of the event's people. */
export function shoppersOf(
  { repeat, npcId }: { readonly repeat: number; readonly npcId: readonly number[] },
  count: number,
): (number | undefined)[] {
  const rest = [...npcId];
  return Array.from({ length: count }, () => {
    const one = repeat === 1 ? pickRandom(rest) : undefined;
    if (one !== undefined) rest.splice(rest.indexOf(one), 1);
    return one;
  });
}
