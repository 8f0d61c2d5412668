import { clock } from '#engine/Clock';
import type { Node } from '#engine/Node';
import { SocketMgr } from '#framework/net/SocketMgr';

const FRESH_MS = 20_000;

/** Others go on while she looks at a board: it is asked for anew as long as it is there, under her finger. */
export const keepFresh = (board: Node, ask: () => unknown): void =>
  clock.loop(FRESH_MS, board, () => SocketMgr.it.quietly(ask));

/** The same for what nobody has asked for yet. */
export function followBoard(board: Node, ask: () => unknown): void {
  ask();
  keepFresh(board, ask);
}
