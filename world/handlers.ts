import { LOGIN_EXPIRED } from '#framework/enums/results';
import type { MessageBody } from '#protocol/message';
import type { CmdProto, ReqCode, Rsp } from '#protocol/pairs';
import type { Player } from './Player';
import type { World } from './world';

/** Request message of the client with a given command code: `Request<CmdCode.ItemUse>`. */
export type Request<C extends ReqCode> = InstanceType<(typeof CmdProto.requests)[C][0]>;
/** Response of a handler, as a plain object. Omitted fields get their default values. */
export type HandlerResponse<C extends ReqCode> = MessageBody<Rsp<C>>;

/** Handles a client's request. Returns the response, or undefined for an empty one. A `Refusal` sends an error. */
export type Handler<C extends ReqCode> = (player: Player, request: Request<C>) => HandlerResponse<C> | undefined;
/** Request handlers of a game feature, by command code. */
export type Handlers = { readonly [C in ReqCode]?: Handler<C> };

/**
 * Exports of a file in a feature's `world/` folder, which contains the server side of the feature. Helpers for these
 * files:
 * - design tables: `kit/tables.ts`
 * - saved state: `kit/defineState.ts`, `kit/resetDaily.ts`
 * - costs, rewards and lotteries: `kit/goods.ts`, `kit/chance.ts`
 * - counts that refill over time: `kit/refill.ts`
 * - rankings: `kit/ranks.ts`
 * - other players: `kit/people.ts`
 * - actions of bots: `kit/habits.ts`, `kit/timeline.ts`, `kit/reactions.ts`
 * - guilds and chat: `kit/guilds.ts`, `kit/chat.ts`
 * - progress of tasks: `kit/recordAction.ts`
 * - sales for items or real money: `kit/createBuyHandler.ts`, `kit/sellers.ts`
 * - activities of limited time: `kit/activity/activity.ts`
 */
export interface FeatureModule {
  readonly requestHandlers?: Handlers;
  /** Called once when the server starts, to subscribe to events and to the server's clock. */
  start?(world: World): void;
}

/** Result codes of refused requests. The client has no texts for them: each `Refusal` contains the text to show. */
export const REFUSAL_CODE = {
  refused: 90_001,
  notLoggedIn: 90_002,
  loginExpired: LOGIN_EXPIRED,
  notEnough: 90_004,
} as const;

/** Error that refuses a client's request. The player sees the message. */
export class Refusal extends Error {
  override readonly name = 'Refusal';
  constructor(
    message: string,
    readonly code: number = REFUSAL_CODE.refused,
  ) {
    super(message);
  }
}
