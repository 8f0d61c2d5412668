import type { Bc, BcCode, ReqCode, Rsp } from '#protocol/pairs';
import type { NotifyName } from './NotifyName';
import type { VZNotifyName } from './VZNotifyName';

/**
 * What comes with a name, where it is not the message of that code. Whoever raises a name says so beside it:
 *
 *     declare module '#framework/facade/EventMap' {
 *       interface EventMap { [CmdCode.ItemBc]: readonly number[] }
 *     }
 */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the features
export interface EventMap {}

type ValueOf<T> = T[keyof T];

/** Everything that can be announced: the game's own names and the codes of the server's messages. */
export type Name = keyof EventMap | ValueOf<typeof NotifyName> | ValueOf<typeof VZNotifyName> | ReqCode | BcCode;

export type EventBody<N> = N extends keyof EventMap
  ? EventMap[N]
  : N extends BcCode
    ? Bc<N>
    : N extends ReqCode
      ? Rsp<N>
      : undefined;

/** What follows a name in a call: nothing has to, where no body belongs to it. */
export type Said<N> =
  undefined extends EventBody<N>
    ? readonly [body?: EventBody<N>, type?: string]
    : readonly [body: EventBody<N>, type?: string];

/** From a name to what its owner does about it. */
export type EventHandlers = { readonly [N in Name]?: (body: EventBody<N>, type?: string) => void };

/** One answer to several names: `{ ...on([CmdCode.EmailRead, CmdCode.EmailDelete], this.refresh) }`. */
export function onAny<N extends Name>(names: readonly N[], handler: (body: EventBody<N>) => void): EventHandlers {
  return Object.fromEntries(names.map((name) => [name, handler])) as EventHandlers;
}
