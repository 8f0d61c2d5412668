import { pickRandom } from '#framework/util/pickRandom';
import { IndustryEvent } from './IndustryEvent';

/** Parses the condition "unused_level" of a slot or an area, and returns the shop level that opens it. */
export const parseUnlockLevel = (condition: string | undefined): number => Number(condition?.split('_')[1] ?? 0);

interface Comers {
  readonly eventType: number;
  readonly area: number;
  readonly furniture: number;
}

/** Filters the events that can take place: the area is open, and the furniture is there. */
export const filterCustomerEvents = <E extends Comers>(
  events: readonly E[],
  { isOpen, isFurnished }: { isOpen(area: number): boolean; isFurnished(slot: number): boolean },
): E[] =>
  events.filter(
    ({ eventType, area, furniture }) => eventType !== IndustryEvent.Reception && isOpen(area) && isFurnished(furniture),
  );

/** Picks the members of a group. Undefined stands for any shopper of the event. */
export function pickShoppers(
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
