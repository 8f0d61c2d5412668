import type { Bc, BcCode, ReqCode, Rsp } from '#protocol/pairs';
import type { NotifyName } from './NotifyName';
import type { VZNotifyName } from './VZNotifyName';

/**
 * Data types of notifications and events, by name. Features add entries with `declare module` where they send the data.
 * Server messages need an entry only if handlers get something else than the message.
 */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the features
export interface EventMap {}

type ValueOf<T> = T[keyof T];

/** Name of any notification or global event. For a server message, this is the message code. */
export type Name = keyof EventMap | ValueOf<typeof NotifyName> | ValueOf<typeof VZNotifyName> | ReqCode | BcCode;

export type EventBody<N> = N extends keyof EventMap
  ? EventMap[N]
  : N extends BcCode
    ? Bc<N>
    : N extends ReqCode
      ? Rsp<N>
      : undefined;

/** Arguments that follow a notification's name when it is sent: its data, if any, and an optional `type`. */
export type EventArgs<N> =
  undefined extends EventBody<N>
    ? readonly [body?: EventBody<N>, type?: string]
    : readonly [body: EventBody<N>, type?: string];

/** Handler functions, by the name of the notification or event that they handle. */
export type EventHandlers = { readonly [N in Name]?: (body: EventBody<N>, type?: string) => void };

/** Uses one handler for several notifications: `{ ...onAny([CmdCode.ItemBc, CmdCode.PlayerBc], this.refresh) }`. */
export function onAny<N extends Name>(names: readonly N[], handler: (body: EventBody<N>) => void): EventHandlers {
  return Object.fromEntries(names.map((name) => [name, handler])) as EventHandlers;
}
