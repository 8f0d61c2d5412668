import { clock } from '#engine/Clock';
import type { Node } from '#engine/Node';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { SocketMgr } from '#framework/net/SocketMgr';
import { ViewMgr } from '#framework/view/ViewMgr';

const FRESH_MS = 20_000;

/**
 * Others go on while she looks at a board: it is asked for anew as long as it is there, under her finger. So it is when
 * she comes back to it: what she did elsewhere has counted.
 */
export function keepFresh(board: Node, ask: () => unknown): void {
  const askAgain = (): unknown => SocketMgr.it.quietly(ask);
  const isOnTop = (): boolean => !!ViewMgr.it.getTop()?.getViewComponent().contains(board);
  clock.loop(FRESH_MS, board, askAgain);
  AppFacade.it.listen(board, { [NotifyName.CloseView]: () => isOnTop() && askAgain() });
}

/** The same for what nobody has asked for yet. */
export function followBoard(board: Node, ask: () => unknown): void {
  ask();
  keepFresh(board, ask);
}
