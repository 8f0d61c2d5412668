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

/** Something that is rewarded once it is reached. */
export interface Claim {
  readonly state: 'open' | 'ready' | 'done';
  readonly now: number;
  readonly goal: number;
  readonly rewards: readonly ItemVO[];
  /** Where it can be worked on. */
  readonly way?: number | string;
  /** What the button of an open one says; without a way, that is all it does. With neither, there is no button. */
  readonly openLabel?: string;
  /** What an open one says when it is tapped, where no way leads there. */
  readonly hint?: string;
  /** What she does now counts for nothing: an open one says so, and leads nowhere. */
  readonly isOver?: boolean;
  take(): Promise<unknown>;
}

/** How the row of a task looks. */
export const CLAIM_OF_TASK: Readonly<Record<TaskState, Claim['state']>> = {
  [TaskState.UnAccepted]: 'open',
  [TaskState.Accepted]: 'open',
  [TaskState.Achieved]: 'ready',
  [TaskState.Finished]: 'done',
};

type Row = Pick<ClaimRowUI, 'listItem' | 'btnTake' | 'imgDone'> &
  Partial<Pick<ClaimRowUI, 'bar' | 'lbOpen' | 'lbProgress'>>;

/** Fills the bar, the rewards and the button of a row: take it, go there, or done. */
export function showClaim(row: Row, claim: Claim): void {
  const { bar, lbOpen, lbProgress, listItem, btnTake, imgDone } = row;
  const { state, now, goal, rewards, hint, isOver = false } = claim;
  const openLabel = isOver ? Language.p181 : claim.openLabel;
  // Tables write 0 or less where no way leads, sometimes as text.
  const way = isOver ? 0 : Math.max(0, Number(claim.way ?? 0));
  const isReady = state === 'ready';
  // What only has to be taken is no way to go.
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
