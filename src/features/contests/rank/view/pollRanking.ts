import { clock } from '#engine/Clock';
import type { Node } from '#engine/Node';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { SocketMgr } from '#framework/net/SocketMgr';
import { ViewMgr } from '#framework/view/ViewMgr';

const POLL_INTERVAL = 20_000;

/** Reloads a ranking every 20 seconds while its view exists, and when the view is back on top. */
export function pollRanking(board: Node, ask: () => unknown): void {
  const askAgain = (): unknown => SocketMgr.it.quietly(ask);
  const isOnTop = (): boolean => !!ViewMgr.it.getTop()?.getViewComponent().contains(board);
  clock.loop(POLL_INTERVAL, board, askAgain);
  AppFacade.it.listen(board, { [NotifyName.CloseView]: () => isOnTop() && askAgain() });
}

/** Loads a ranking now, and then regularly with `pollRanking`. */
export function loadAndPollRanking(board: Node, ask: () => unknown): void {
  ask();
  pollRanking(board, ask);
}
