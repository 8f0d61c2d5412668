import { LOGIN_EXPIRED } from '#framework/enums/results';
import type { Body } from '#protocol/message';
import type { CmdProto, ReqCode, Rsp } from '#protocol/pairs';
import type { Player } from './Player';
import type { World } from './world';

/** A request as it arrives. */
export type Request<C extends ReqCode> = InstanceType<(typeof CmdProto.requests)[C][0]>;
/** What a handler gives: the response, or a plain record with some of its fields. */
export type Answer<C extends ReqCode> = Body<Rsp<C>>;

/** Nothing returned answers with an empty message. A thrown `Refusal` reaches the client as such. */
export type Handler<C extends ReqCode> = (player: Player, request: Request<C>) => Answer<C> | undefined;
export type Handlers = { readonly [C in ReqCode]?: Handler<C> };

/**
 * What the files in the `world/` of a feature export. `kit/` has what they need: rows of the design tables (`tableOf`), a memory for each
 * player (`remember`), what begins anew with each day (`ofToday`), costs and rewards (`take`, `grant`), draws (`draw`),
 * counts that come back (`refill`), boards (`ranks`), other people (`anyone`, `cardOf`), what they do (`habit`, `source`)
 * and answer (`reaction`), guilds (`ownGuild`) and talks (`say`), the deeds that tasks count (`happened`), what is sold
 * for things (`sell`) or for real money (`sells`), and activities that come and go (`activity`), joined from parts in
 * `kit/activity/`.
 */
export interface FeatureModule {
  readonly handlers?: Handlers;
  /** Subscribes to the world's clock and events, once. */
  start?(world: World): void;
}

/** Result codes that the client has no words for carry their own text. */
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
