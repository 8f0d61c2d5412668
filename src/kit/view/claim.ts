import type { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { PointerEvent } from '#engine/Stage';
import { gameHooks } from '#framework/hooks';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { TaskState } from '#protocol/net';
import type { ClaimRowUI } from '#ui/frame/claimRow';
import { submit } from './tap';

/** Reward for reaching a goal, with the player's progress. Shown in a list row with a button to claim the reward. */
export interface ClaimableReward {
  readonly state: 'open' | 'ready' | 'done';
  readonly now: number;
  readonly goal: number;
  readonly rewards: readonly ItemVO[];
  /** Id of the navigation target, which opens the view where the player can work on the goal. */
  readonly way?: number | string;
  /** Button caption while the goal isn't reached. The button is disabled if neither `way` nor `hint` is set. */
  readonly openLabel?: string;
  /** Tip that a tap on the button shows while the goal isn't reached, instead of opening `way`. */
  readonly hint?: string;
  /** Whether the activity has ended. If so, the button of an unreached goal shows "ended" and doesn't open `way`. */
  readonly isOver?: boolean;
  take(): Promise<unknown>;
}

/** Converts the state of a task to the state of its reward, as `showClaim` needs it. */
export const CLAIM_STATES: Readonly<Record<TaskState, ClaimableReward['state']>> = {
  [TaskState.UnAccepted]: 'open',
  [TaskState.Accepted]: 'open',
  [TaskState.Achieved]: 'ready',
  [TaskState.Finished]: 'done',
};

type Row = Pick<ClaimRowUI, 'listItem' | 'btnTake' | 'imgDone'> &
  Partial<Pick<ClaimRowUI, 'bar' | 'lbOpen' | 'lbProgress'>>;

/** Fills a row with a goal's progress and rewards. Its button claims the rewards or opens a view to reach the goal. */
export function showClaim(row: Row, claim: ClaimableReward): void {
  const { bar, lbOpen, lbProgress, listItem, btnTake, imgDone } = row;
  const { state, now, goal, rewards, hint, isOver = false } = claim;
  const openLabel = isOver ? Language.p181 : claim.openLabel;
  // Design tables use 0 or less for "no navigation target", sometimes as text.
  const way = isOver ? 0 : Math.max(0, Number(claim.way ?? 0));
  const isReady = state === 'ready';
  // Hide the progress bar if `goal` is 0: such rewards only have to be claimed.
  if (bar) Object.assign(bar, { visible: goal > 0, value: now / goal });
  if (lbProgress) lbProgress.text = `${MathUtil.brief(Math.min(now, goal))}/${MathUtil.brief(goal)}`;
  listItem.array = rewards;
  imgDone.visible = state === 'done';
  btnTake.visible = isReady || (state === 'open' && !!(way || openLabel || hint));
  if (lbOpen) lbOpen.visible = !btnTake.visible && !imgDone.visible;
  btnTake.disabled = !isReady && !way && !hint;
  btnTake.skin = `ui/kit/${isReady ? 'smallGold' : 'smallGreen'}.png`;
  btnTake.label = isReady ? Language.BtnText.Receive : (openLabel ?? Language.BtnText.Goto);
  RPMgr.setIcon(isReady, btnTake);
  btnTake.clickHandler = (tap: PointerEvent) => {
    if (isReady) void submit(btnTake, () => claim.take());
    else if (hint) gameHooks.showTips(hint);
    else GetWayMgr.it.pushMediatorOfIdWithoutArgs(way, tap);
  };
}
