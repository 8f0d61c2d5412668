import { EventCenter } from '#framework/facade/EventCenter';
import { VZNotifyName } from '#framework/facade/VZNotifyName';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { CmdClothingStageBattleInfo, CmdItemVO } from '#protocol/net';
import type { DressType } from './DressUtil';

/** Result of a contest: the server's rating of the outfit, and the rewards. */
export interface ContestVerdict {
  readonly stage: number;
  readonly info: CmdClothingStageBattleInfo;
  readonly rewards?: readonly CmdItemVO[];
}

interface ContestOptions {
  readonly type: DressType;
  /** Name of the view that starts the contest. */
  readonly from: string;
  readonly stage?: number;
  readonly extra?: unknown;
}

type View = 'DressMainView' | 'DressResultView';

/**
 * Opens the dressing room for an outfit contest. Returns whether the player won, or null without a result. `send`
 * requests the rating of the outfit. If `send` returns null, the dressing room closes. If it returns false, the player
 * can try again.
 */
export async function runContest(
  { type, from, stage = 0, extra }: ContestOptions,
  send: (clothes: number[]) => Promise<ContestVerdict | null | false>,
): Promise<boolean | null> {
  // Close the dressing room if it is open for another purpose: it wouldn't show this contest's requirements and button.
  ViewMgr.it.popByName('DressMainView');
  let isOpen = true;
  let result: Promise<boolean | null> | null = null;
  const closed = whenClosed('DressMainView');
  const confirm = async (clothes: number[]): Promise<void> => {
    const verdict = await send(clothes);
    if (!isOpen) return;
    // The dressing room's save button stays disabled until this function returns: wait until the player has closed the
    // verdict.
    if (verdict) await (result = showVerdict(verdict));
    else if (verdict === null) ViewMgr.it.popByName('DressMainView');
  };
  ViewMgr.it.push('DressMainView', [type, stage, confirm, from, extra]);
  await closed;
  isOpen = false;
  return result;
}

/** Shows a contest's result. Resolves with whether the player won, or with null if the view closes without a tap. */
function showVerdict({ stage, info, rewards }: ContestVerdict): Promise<boolean | null> {
  return new Promise((resolve) => {
    void whenClosed('DressResultView').then(() => resolve(null));
    ViewMgr.it.push('DressResultView', [stage, info, rewards, resolve]);
  });
}

const whenClosed = (view: View): Promise<unknown> =>
  EventCenter.wait(VZNotifyName.MediatorClose, view, ({ mediatorName }) => mediatorName === view);
