import type { Bc, BcCode, ReqCode, Rsp } from '#protocol/pairs';
import type { NotifyName } from './NotifyName';
import type { VZNotifyName } from './VZNotifyName';

/**
 * What comes with a name, where it is not the message of that code. Whoever raises a name says so beside it:
 *
 *     declare module '#framework/facade/Bodies' {
 *       interface Bodies { [CmdCode.ItemBc]: readonly number[] }
 *     }
 */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the features
export interface Bodies {}

type ValueOf<T> = T[keyof T];

/** Everything that can be announced: the game's own names and the codes of the server's messages. */
export type Name = keyof Bodies | ValueOf<typeof NotifyName> | ValueOf<typeof VZNotifyName> | ReqCode | BcCode;

export type BodyOf<N> = N extends keyof Bodies
  ? Bodies[N]
  : N extends BcCode
    ? Bc<N>
    : N extends ReqCode
      ? Rsp<N>
      : undefined;

/** What follows a name in a call: nothing has to, where no body belongs to it. */
export type Said<N> =
  undefined extends BodyOf<N> ? readonly [body?: BodyOf<N>, type?: string] : readonly [body: BodyOf<N>, type?: string];

/** From a name to what its owner does about it. */
export type Listens = { readonly [N in Name]?: (body: BodyOf<N>, type?: string) => void };

/** One answer to several names: `{ ...on([CmdCode.EmailRead, CmdCode.EmailDelete], this.refresh) }`. */
export function on<N extends Name>(names: readonly N[], handler: (body: BodyOf<N>) => void): Listens {
  return Object.fromEntries(names.map((name) => [name, handler])) as Listens;
}
