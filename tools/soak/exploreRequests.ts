import { CmdCode } from '#protocol/codes';
import { CmdProto, type ReqCode } from '#protocol/pairs';
import { Clock, DAY } from '#world/Clock';
import { Refusal } from '#world/handlers';
import { createSeededRandom } from '#world/kit/chance';
import type { Player } from '#world/Player';
import { Session } from '#world/Session';
import { createWorld, type World } from '#world/world';
import { RandomRequests } from './RandomRequests';
import { findRounds } from './roundRequests';
import { startAnywhere } from './startAnywhere';
import { buyRandomProduct, grantRandomItem } from './surprises';

/** A server's saved data at a moment, and the id of the player under test. */
export interface SavedMoment {
  /** The data as JSON. */
  readonly save: string;
  readonly time: number;
  readonly playerId: number;
}

/** A request that the server accepted, with the moment before it. */
export interface RecordedRequest extends SavedMoment {
  readonly code: ReqCode;
  readonly body: object;
}

const START = Date.UTC(2026, 5, 1, 4);
const SERVER = 128;
/** Maximum number of requests that are recorded for each command code in a run. */
const MAX_SAMPLES = 3;
const CODES = (Object.keys(CmdProto.requests).map(Number) as ReqCode[]).filter((code) => code !== CmdCode.GuildExit);

export interface ExploreOptions {
  /** Time at which the server starts, in milliseconds since the epoch. Default: noon. */
  readonly start?: number;
  /** Returns the length of a pause between two requests, in milliseconds. Default: at most a day. */
  readonly pause?: (random: () => number) => number;
  /** Number of random requests. Default: 5000, which find nearly every kind of request that the server accepts. */
  readonly tries?: number;
  /** Returns true for requests that the run must not send. Without claims, for example, rewards pile up. */
  readonly isSkipped?: (code: ReqCode) => boolean;
}

/**
 * Sends random requests to a server without a client. Returns the accepted requests that changed the player's saved
 * data, each with the server's data before it.
 */
export async function exploreRequests(
  seed: number,
  {
    start = START,
    pause = (random) => random() ** 3 * DAY,
    tries = 5000,
    isSkipped = () => false,
  }: ExploreOptions = {},
): Promise<RecordedRequest[]> {
  const random = createSeededRandom('explore', seed);
  Math.random = createSeededRandom('game', seed);
  const world = await createWorld({ clock: new Clock(() => start) });
  startAnywhere(world, random);
  const codes = CODES.filter((code) => !isSkipped(code));
  const player = enter(world);
  const requests = new RandomRequests(random);
  const moment = { save: JSON.stringify(world.store.data), time: start, playerId: player.id };
  requests.rounds = await findRounds(moment, codes);
  const recorded: RecordedRequest[] = [];
  const penalties = new Map<ReqCode, number>();
  const counts = new Map<ReqCode, number>();
  /** The server's data as JSON, until something changes it. */
  let save: string | undefined;
  for (let i = 0; i < tries; i++) {
    if (random() < 0.02) {
      if (random() < 0.3) world.clock.skip(pause(random));
      else if (random() < 0.5) grantRandomItem(player, random);
      else buyRandomProduct(player, random);
      save = undefined;
    }
    const wishes = codes.map((code) => ({ code, wish: random() / (1 + (penalties.get(code) ?? 0)) }));
    const { code } = wishes.reduce((a, b) => (a.wish >= b.wish ? a : b));
    const body = requests.create(code);
    world.events.emit('asked', player);
    save ??= JSON.stringify(world.store.data);
    const before = JSON.stringify(player.record);
    const isAccepted = accept(() => requests.learn(world.handlerOf(code)?.(player, body as never) ?? {}));
    const isChanged = isAccepted && JSON.stringify(player.record) !== before;
    // Choose a request less often each time, above all if it did something.
    penalties.set(code, (penalties.get(code) ?? 0) + (isChanged ? 0.3 : 0.05));
    if (!isChanged) continue;
    const count = counts.get(code) ?? 0;
    counts.set(code, count + 1);
    if (count < MAX_SAMPLES) recorded.push({ code, body, save, time: world.clock.now(), playerId: player.id });
    save = undefined;
  }
  await world.close();
  return recorded;
}

/** Creates a player who stays online. */
export function enter(world: World): Player {
  const player = world.createRole('a', SERVER);
  player.visit = new Session(undefined);
  player.visit.expectedUntil = Number.POSITIVE_INFINITY;
  world.events.emit('entered', player);
  return player;
}

/** Returns false if the server refuses what `ask` requests. */
function accept(ask: () => void): boolean {
  try {
    ask();
    return true;
  } catch (error) {
    if (error instanceof Refusal) return false;
    throw error;
  }
}
