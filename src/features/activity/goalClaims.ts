import { ItemUtils } from '#data/item/ItemUtils';
import type { NamedClaim } from '#kit/cell/ClaimRow';
import { inStepOrder, stepState } from './StepRules';

interface Goal {
  readonly refId: number;
  readonly goal: number;
  readonly reward: string;
  readonly label: string;
}

interface Reached extends Partial<Pick<NamedClaim, 'way' | 'openLabel'>> {
  readonly now: number;
  /** Those whose rewards she has. */
  readonly taken: readonly number[];
  take(refId: number): Promise<unknown>;
}

/** Goals that pay once, as rows for a list: what can be claimed comes first, what was claimed last. */
export const goalClaims = (goals: readonly Goal[], { now, taken, take, ...shown }: Reached): NamedClaim[] =>
  goals
    .map((goal) => ({ ...goal, state: stepState(goal, now, taken) }))
    .sort(inStepOrder)
    .map(({ refId, reward, ...row }) => ({
      ...{ ...row, ...shown, now },
      rewards: ItemUtils.design2itemList(reward),
      take: () => take(refId),
    }));
