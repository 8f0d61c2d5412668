import type { Bc, BcCode, Req, ReqCode } from '#protocol/pairs';
import { AppFacade } from '../facade/AppFacade';
import type { EventBody } from '../facade/EventMap';
import { type Answer, SocketMgr } from './SocketMgr';

/** Sends a request, stores the response with `keep`, then notifies all listeners of the request's code. */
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

/** Subscribes permanently to a broadcast: stores each message with `keep`, then notifies all listeners of its code. */
export function handleBroadcast<C extends BcCode>(code: C, owner: object, keep?: (message: Bc<C>) => void): void {
  SocketMgr.it.on(code, owner, (message) => {
    keep?.call(owner, message);
    AppFacade.it.tell(code, message as EventBody<C>);
  });
}
