import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { ReqCode } from '#protocol/pairs';
import { HOUR } from '../Clock';
import type { Request } from '../handlers';
import { grant } from '../kit/goods';
import type { TestGame } from './setUpPlayer';

/** Step of a test: sends requests of the player, or changes the player's state. */
export type TestStep = (game: TestGame) => unknown;

/** Id of an activity in requests that don't need it, because only one round of its type can run. */
export const activityId = '';

type Body<C extends ReqCode> = MessageBody<Request<C>>;

/** Sends a request. `body` can be a function if the request depends on the player, such as on a pet's id. */
export const ask =
  <C extends ReqCode>(code: C, body?: Body<C> | ((game: TestGame) => Body<C>)): TestStep =>
  (game) =>
    game.client.send(code, typeof body === 'function' ? body(game) : body);

export const inSequence =
  (...steps: readonly TestStep[]): TestStep =>
  async (game) => {
    for (const step of steps) await step(game);
  };

/**
 * Tries the given requests until the server accepts one. With `hours`, it tries again every hour, because some features
 * open only at certain times of the week.
 */
export async function firstOf<C extends ReqCode>(
  { client, clock }: TestGame,
  code: C,
  bodies: readonly Body<C>[],
  hours = 1,
): Promise<void> {
  for (let hour = 0; hour < hours; hour++) {
    for (const body of bodies) if (!(await client.refuses(code, body))) return;
    if (hours > 1) clock.leap(HOUR);
  }
  throw new Error(`${CmdCode[code]} is always refused`);
}

export const giveItem =
  (id: number, count = 1): TestStep =>
  ({ player }) =>
    grant(player, [{ id, count }]);

/** Changes the data that a game feature has saved for the player. */
export const setFeatureState =
  (feature: string, state: object): TestStep =>
  ({ player: { record } }) =>
    void (record.features[feature] = { ...record.features[feature], ...structuredClone(state) });

/** Sets the level of the player's only shop. Level 0 means that the shop isn't open yet. */
export const setShopLevel = (level: number): TestStep =>
  setFeatureState('street', { shops: level ? { 1: { level, workers: 0 } } : {} });

export const tomorrow: TestStep = ({ clock }) => clock.leap(clock.startOf(clock.dayOf() + 1) - clock.now());
