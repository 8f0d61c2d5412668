import type { Bc, BcCode, ReqCode, Rsp } from '#protocol/pairs';
import type { NotifyName } from './NotifyName';
import type { VZNotifyName } from './VZNotifyName';

/**
 * Payload types of notifications and events. A message code needs an entry only if its payload isn't the message
 * itself. Features declare the types next to the code that sends them:
 *
 *     declare module '#framework/facade/EventMap' {
 *       interface EventMap { [CmdCode.ItemBc]: readonly number[] }
 *     }
 */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the features
export interface EventMap {}

type ValueOf<T> = T[keyof T];

/** Names of all notifications and events: the game's own ones, and the codes of the server's messages. */
export type Name = keyof EventMap | ValueOf<typeof NotifyName> | ValueOf<typeof VZNotifyName> | ReqCode | BcCode;

export type EventBody<N> = N extends keyof EventMap
  ? EventMap[N]
  : N extends BcCode
    ? Bc<N>
    : N extends ReqCode
      ? Rsp<N>
      : undefined;

/** Arguments that follow the name in a call. Optional if the name has no payload. */
export type EventArgs<N> =
  undefined extends EventBody<N>
    ? readonly [body?: EventBody<N>, type?: string]
    : readonly [body: EventBody<N>, type?: string];

/** Handlers by the name of their notification or event. */
export type EventHandlers = { readonly [N in Name]?: (body: EventBody<N>, type?: string) => void };

/** Binds one handler to several names: `{ ...onAny([CmdCode.EmailRead, CmdCode.EmailDelete], this.refresh) }`. */
export function onAny<N extends Name>(names: readonly N[], handler: (body: EventBody<N>) => void): EventHandlers {
  return Object.fromEntries(names.map((name) => [name, handler])) as EventHandlers;
}
