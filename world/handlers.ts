import { LOGIN_EXPIRED } from '#framework/enums/results';
import type { MessageBody } from '#protocol/message';
import type { CmdProto, ReqCode, Rsp } from '#protocol/pairs';
import type { Player } from './Player';
import type { World } from './world';

/** Decoded request of a command code. */
export type Request<C extends ReqCode> = InstanceType<(typeof CmdProto.requests)[C][0]>;
/** Result of a handler: the response, or a plain object with some of its fields. */
export type Answer<C extends ReqCode> = MessageBody<Rsp<C>>;

/** Handles a request. Without a result the client gets an empty response. A thrown `Refusal` is sent to the client. */
export type Handler<C extends ReqCode> = (player: Player, request: Request<C>) => Answer<C> | undefined;
export type Handlers = { readonly [C in ReqCode]?: Handler<C> };

/**
 * Exports of a file in a feature's `world/` folder. Helpers for these files, in `kit/`:
 * - design tables: `loadRows`
 * - saved state: `definePlayerState`, `defineServerState`, `resetDaily`
 * - costs, rewards and lotteries: `deduct`, `grant`, `draw`
 * - counts that refill over time: `refill`
 * - rankings: `ranks`
 * - other players: `requirePlayer`, `publicProfile`
 * - what bots do, and how they react: `habit`, `source`, `reaction`
 * - guilds and chat: `requireGuild`, `say`
 * - actions that tasks count: `recordAction`
 * - sales for items or real money: `sell`, `sells`
 * - activities of limited time: `activity`, built from the parts in `kit/activity/`
 */
export interface FeatureModule {
  readonly handlers?: Handlers;
  /** Called once when the world starts. Subscribes to its clock and events. */
  start?(world: World): void;
}

/** Result codes of refusals. The client has no texts for them, so a refusal carries its own. */
export const RESULT = {
  refused: 90_001,
  notLoggedIn: 90_002,
  loginExpired: LOGIN_EXPIRED,
  notEnough: 90_004,
} as const;

export class Refusal extends Error {
  override readonly name = 'Refusal';
  constructor(
    message: string,
    readonly code: number = RESULT.refused,
  ) {
    super(message);
  }
}
