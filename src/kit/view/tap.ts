import { clock } from '#engine/Clock';
import type { Node } from '#engine/Node';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { SocketMgr } from '#framework/net/SocketMgr';
import { sendOnce } from '#framework/net/sendOnce';
import { InputMgr } from '#framework/util/InputMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { nameOf, type ViewRef, type With } from '#framework/view/Views';
import { trackTap } from '../dialog/trackTap';

const LOOK_MS = 500;

/** A tap that opens a view, which is reported under the control; what opens by itself has none. */
export function pushView<V extends ViewRef>(control: Node | null | undefined, view: V, ...args: With<V>): void {
  if (control) trackTap(control, nameOf(view));
  ViewMgr.it.push(view, ...args);
}

/**
 * A tap that asks the server: reported under the control, and sent once until the answer came. Gives nothing when the
 * request was refused; the player has been told why.
 */
export function submit<T>(control: Node, send: () => Promise<T>): Promise<T | undefined> {
  return sendOnce(control, () => SocketMgr.it.tappedOn(control, send));
}

/**
 * A tap that puts something else under her finger: other offers, or the next one in a list. She sees that before another
 * tap counts: on a quick line, a double tap paid twice, or sent away somebody whom she had not looked at.
 */
export const askForOthers = <T>(control: Node, send: () => Promise<T>): Promise<T | undefined> =>
  submit(control, async () => {
    const answer = await send();
    await new Promise<void>((seen) => clock.once(LOOK_MS, {}, seen));
    return answer;
  });

/**
 * A tap that sends words for others to read, once they have been checked: as they were when she tapped, and not if she
 * has left meanwhile. Words that nobody may read are told to her, and to `unfit`.
 */
export function askWords<T, W extends readonly string[]>(
  control: Node,
  words: readonly [...W],
  send: (...words: W) => Promise<T>,
  unfit?: () => void,
): Promise<T | undefined> {
  return sendOnce(control, async () => {
    const checked = await Promise.all(words.map(InputMgr.msgSecCheck));
    if (control.destroyed) return undefined;
    const blocked = checked.find(({ result }) => !result);
    if (!blocked) {
      const clean = checked.map(({ msg }) => msg) as readonly string[] as W;
      return SocketMgr.it.tappedOn(control, () => send(...clean));
    }
    gameHooks.showTips(blocked.fault ?? Language.p536);
    unfit?.();
    return undefined;
  });
}
