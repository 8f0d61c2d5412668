import type { Bc, BcCode, Req, ReqCode } from '#protocol/pairs';
import { AppFacade } from '../facade/AppFacade';
import type { EventBody } from '../facade/EventMap';
import { type Answer, SocketMgr } from './SocketMgr';

/** The road of most requests: sends it, keeps what the answer brings, and tells those who listen to the code. */
export async function request<C extends ReqCode>(
  code: C,
  body?: Req<C> | null,
  keep?: (answer: Answer<C>) => void,
): Promise<Answer<C>> {
  const answer = await SocketMgr.it.send(code, body ?? undefined);
  keep?.(answer);
  AppFacade.it.tell(code, answer as EventBody<C>);
  return answer;
}

/** The same road for what the server says unasked, for as long as the page lives. */
export function handleBroadcast<C extends BcCode>(code: C, owner: object, keep?: (message: Bc<C>) => void): void {
  SocketMgr.it.on(code, owner, (message) => {
    keep?.call(owner, message);
    AppFacade.it.tell(code, message as EventBody<C>);
  });
}
