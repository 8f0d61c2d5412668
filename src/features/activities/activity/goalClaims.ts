import { ItemUtils } from '#data/item/ItemUtils';
import { Language } from '#framework/Language';
import type { NamedClaim } from '#kit/cell/ClaimRow';
import { dayState, inStepOrder } from './StepRules';

interface Goal<K> {
  readonly refId: K;
  readonly goal: number;
  readonly reward: string;
  readonly label: string;
  /** Only what is done on this day of the activity helps. */
  readonly day?: number;
}

interface Reached<K> extends Partial<Pick<NamedClaim, 'way' | 'openLabel' | 'hint' | 'isOver'>> {
  readonly now: number;
  /** Those whose rewards she has. */
  readonly taken: readonly K[];
  /** The day that the activity has reached, where days matter. */
  readonly today?: number;
  take(refId: K): Promise<unknown>;
}

/** Goals that pay once, as rows for a list: what can be claimed comes first, what was claimed or missed last. */
export const goalClaims = <K extends number | string>(
  goals: readonly Goal<K>[],
  { now, taken, today = 1, take, ...shown }: Reached<K>,
): NamedClaim[] =>
  goals
    .map((goal) => ({ ...goal, state: dayState(goal, { today, now, taken }) }))
    .sort(inStepOrder)
    .map(({ refId, goal, label, reward, state }) => ({
      label,
      goal,
      now,
      ...shown,
      ...(state === 'missed' ? { state: 'open', openLabel: Language.missed, way: 0 } : { state }),
      rewards: ItemUtils.design2itemList(reward),
      take: () => take(refId),
    }));
