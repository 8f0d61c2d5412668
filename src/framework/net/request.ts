import type { Bc, BcCode, Req, ReqCode } from '#protocol/pairs';
import { AppFacade } from '../facade/AppFacade';
import type { EventBody } from '../facade/EventMap';
import { type Answer, SocketMgr } from './SocketMgr';

/** Sends a request, lets `keep` store the response, then notifies all listeners of the code. Most requests use this. */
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

/** Lets `keep` store each broadcast of this code, then notifies its listeners. Lasts until the page reloads. */
export function handleBroadcast<C extends BcCode>(code: C, owner: object, keep?: (message: Bc<C>) => void): void {
  SocketMgr.it.on(code, owner, (message) => {
    keep?.call(owner, message);
    AppFacade.it.tell(code, message as EventBody<C>);
  });
}
