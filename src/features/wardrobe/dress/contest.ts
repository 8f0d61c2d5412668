import { EventCenter } from '#framework/facade/EventCenter';
import { VZNotifyName } from '#framework/facade/VZNotifyName';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { CmdClothingStageBattleInfo, CmdItemVO } from '#protocol/net';
import type { DressType } from './DressUtil';

/** The server's verdict on an outfit. */
export interface Verdict {
  readonly stage: number;
  readonly info: CmdClothingStageBattleInfo;
  readonly rewards?: readonly CmdItemVO[];
}

interface Screen {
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
export async function contest(
  { type, from, stage = 0, extra }: Screen,
  send: (clothes: number[]) => Promise<Verdict | null | false>,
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
    if (verdict) await (result = play(verdict));
    else if (verdict === null) ViewMgr.it.popByName('DressMainView');
  };
  ViewMgr.it.push('DressMainView', [type, stage, confirm, from, extra]);
  await closed;
  isOpen = false;
  return result;
}

/** Shows the verdict. Returns null if the view closes in another way than by its "continue" button. */
function play({ stage, info, rewards }: Verdict): Promise<boolean | null> {
  return new Promise((resolve) => {
    void whenClosed('DressResultView').then(() => resolve(null));
    ViewMgr.it.push('DressResultView', [stage, info, rewards, resolve]);
  });
}

const whenClosed = (view: View): Promise<unknown> =>
  EventCenter.wait(VZNotifyName.MediatorClose, view, ({ mediatorName }) => mediatorName === view);
