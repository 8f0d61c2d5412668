import { ItemUtils } from '#data/item/ItemUtils';
import { Language } from '#framework/Language';
import type { NamedClaim } from '#kit/cell/ClaimRow';
import { byGoalState, dayGoalState } from './StepRules';

interface Goal<K> {
  readonly refId: K;
  readonly goal: number;
  readonly reward: string;
  readonly label: string;
  /** Day of the activity on which the goal must be reached. If not set, the goal can be reached on any day. */
  readonly day?: number;
}

interface Reached<K> extends Partial<Pick<NamedClaim, 'way' | 'openLabel' | 'hint' | 'isOver'>> {
  readonly now: number;
  /** Ids of the goals whose rewards the player has claimed. */
  readonly taken: readonly K[];
  /** Current day of the activity. Only needed for goals with a `day`. */
  readonly today?: number;
  take(refId: K): Promise<unknown>;
}

/** Creates list rows for goals and their rewards: claimable goals first, claimed and missed goals last. */
export const goalClaims = <K extends number | string>(
  goals: readonly Goal<K>[],
  { now, taken, today = 1, take, ...shown }: Reached<K>,
): NamedClaim[] =>
  goals
    .map((goal) => ({ ...goal, state: dayGoalState(goal, { today, now, taken }) }))
    .sort(byGoalState)
    .map(({ refId, goal, label, reward, state }) => ({
      label,
      goal,
      now,
      ...shown,
      ...(state === 'missed' ? { state: 'open', openLabel: Language.missed, way: 0 } : { state }),
      rewards: ItemUtils.design2itemList(reward),
      take: () => take(refId),
    }));
