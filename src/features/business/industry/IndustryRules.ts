import { pickRandom } from '#framework/util/pickRandom';
import { IndustryEvent } from './IndustryEvent';

/** Required shop level in the unlock condition of a furniture slot or an area, such as 4 in "1_4". */
export const parseUnlockLevel = (condition: string | undefined): number => Number(condition?.split('_')[1] ?? 0);

interface Comers {
  readonly eventType: number;
  readonly area: number;
  readonly furniture: number;
}

/** Selects what customers can do now: events in unlocked areas with placed furniture, except `Reception`. */
export const filterCustomerEvents = <E extends Comers>(
  events: readonly E[],
  { isOpen, isFurnished }: { isOpen(area: number): boolean; isFurnished(slot: number): boolean },
): E[] =>
  events.filter(
    ({ eventType, area, furniture }) => eventType !== IndustryEvent.Reception && isOpen(area) && isFurnished(furniture),
  );

/** Picks the characters for a group of customers. For an undefined entry, `ActorIndustry` picks a random character. */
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
