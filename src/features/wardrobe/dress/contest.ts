import { EventCenter } from '#framework/facade/EventCenter';
import { VZNotifyName } from '#framework/facade/VZNotifyName';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { CmdClothingStageBattleInfo, CmdItemVO } from '#protocol/net';
import type { DressType } from './DressUtil';

/** What the server thinks of an outfit. */
export interface Verdict {
  readonly stage: number;
  readonly info: CmdClothingStageBattleInfo;
  readonly rewards?: readonly CmdItemVO[];
}

interface Screen {
  readonly type: DressType;
  /** Who asks. */
  readonly from: string;
  readonly stage?: number;
  readonly extra?: unknown;
}

type View = 'DressMainView' | 'DressResultView';

/**
 * Lets the player dress for something. `send` gets her outfit and gives the verdict, which is then played; null when
 * there is none, and false when she shall go on dressing, as she also does when the server refuses.
 *
 * True for a star or more; null when she left, or when there was no verdict.
 */
export async function contest(
  { type, from, stage = 0, extra }: Screen,
  send: (clothes: number[]) => Promise<Verdict | null | false>,
): Promise<boolean | null> {
  // A room where she dresses for something else shows neither what is asked for nor the way to the jury.
  ViewMgr.it.popByName('DressMainView');
  let isOpen = true;
  let result: Promise<boolean | null> | null = null;
  const closed = whenClosed('DressMainView');
  const confirm = async (clothes: number[]): Promise<void> => {
    const verdict = await send(clothes);
    if (!isOpen) return;
    // Her button stays locked as long as the verdict is played.
    if (verdict) await (result = play(verdict));
    else if (verdict === null) ViewMgr.it.popByName('DressMainView');
  };
  ViewMgr.it.push('DressMainView', [type, stage, confirm, from, extra]);
  await closed;
  isOpen = false;
  return result;
}

/** Closed by anything but "continue", it says nothing. */
function play({ stage, info, rewards }: Verdict): Promise<boolean | null> {
  return new Promise((resolve) => {
    void whenClosed('DressResultView').then(() => resolve(null));
    ViewMgr.it.push('DressResultView', [stage, info, rewards, resolve]);
  });
}

const whenClosed = (view: View): Promise<unknown> =>
  EventCenter.wait(VZNotifyName.MediatorClose, view, ({ mediatorName }) => mediatorName === view);
