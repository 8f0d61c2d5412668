import { clock } from '#engine/Clock';
import type { Node } from '#engine/Node';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { SocketMgr } from '#framework/net/SocketMgr';
import { sendOnce } from '#framework/net/sendOnce';
import { InputMgr } from '#framework/util/InputMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { getViewName, type ViewArgs, type ViewRef } from '#framework/view/Views';
import { trackTap } from '../dialog/trackTap';

const PAUSE_MS = 500;

/** Opens a view. Pass the tapped control to log the tap for analytics; leave it out if the view opens without a tap. */
export function pushView<V extends ViewRef>(control: Node | null | undefined, view: V, ...args: ViewArgs<V>): void {
  if (control) trackTap(control, getViewName(view));
  ViewMgr.it.push(view, ...args);
}

/** Sends a request after a tap. Returns undefined if the server refuses it or an earlier tap's request is running. */
export function submit<T>(control: Node, send: () => Promise<T>): Promise<T | undefined> {
  return sendOnce(control, () => SocketMgr.it.tappedOn(control, send));
}

/** Like `submit`, but ignores taps for half a second after the response, so that a double tap can't pay twice. */
export const submitThenPause = <T>(control: Node, send: () => Promise<T>): Promise<T | undefined> =>
  submit(control, async () => {
    const answer = await send();
    await new Promise<void>((seen) => clock.once(PAUSE_MS, {}, seen));
    return answer;
  });

/** Sends entered texts if they contain no forbidden words. Otherwise, shows a tip and calls `unfit`. */
export function submitText<T, W extends readonly string[]>(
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
