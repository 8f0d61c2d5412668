import { EventCenter } from '#framework/facade/EventCenter';
import { VZNotifyName } from '#framework/facade/VZNotifyName';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { CmdClothingStageBattleInfo, CmdItemVO } from '#protocol/net';
import type { DressType } from './DressUtil';

/** The server's verdict on an outfit. */
export interface ContestVerdict {
  readonly stage: number;
  readonly info: CmdClothingStageBattleInfo;
  readonly rewards?: readonly CmdItemVO[];
}

interface ContestOptions {
  readonly type: DressType;
  /** Name of the caller. */
  readonly from: string;
  readonly stage?: number;
  readonly extra?: unknown;
}

type View = 'DressMainView' | 'DressResultView';

/**
 * Opens the dressing room for a contest. `send` submits the outfit and returns the verdict, which is then shown. If it
 * returns null, the contest ends without a verdict. If it returns false or the server refuses, the player can try
 * another outfit.
 *
 * Returns whether the player won at least one star, or null if there was no verdict or the player left.
 */
export async function runContest(
  { type, from, stage = 0, extra }: ContestOptions,
  send: (clothes: number[]) => Promise<ContestVerdict | null | false>,
): Promise<boolean | null> {
  // Close a dressing room that is open for another purpose: it lacks this contest's requirements and save button.
  ViewMgr.it.popByName('DressMainView');
  let isOpen = true;
  let result: Promise<boolean | null> | null = null;
  const closed = whenClosed('DressMainView');
  const confirm = async (clothes: number[]): Promise<void> => {
    const verdict = await send(clothes);
    if (!isOpen) return;
    // Wait for the verdict view to close: until then, the save button stays disabled.
    if (verdict) await (result = showVerdict(verdict));
    else if (verdict === null) ViewMgr.it.popByName('DressMainView');
  };
  ViewMgr.it.push('DressMainView', [type, stage, confirm, from, extra]);
  await closed;
  isOpen = false;
  return result;
}

/** Shows the verdict. Returns null if the view closes in another way than by its "continue" button. */
function showVerdict({ stage, info, rewards }: ContestVerdict): Promise<boolean | null> {
  return new Promise((resolve) => {
    void whenClosed('DressResultView').then(() => resolve(null));
    ViewMgr.it.push('DressResultView', [stage, info, rewards, resolve]);
  });
}

const whenClosed = (view: View): Promise<unknown> =>
  EventCenter.wait(VZNotifyName.MediatorClose, view, ({ mediatorName }) => mediatorName === view);
