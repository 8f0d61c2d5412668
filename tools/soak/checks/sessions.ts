import { totalIncome } from '#features/business/building/world/buildings';
import { CmdCode } from '#protocol/codes';
import { CmdProto, type ReqCode } from '#protocol/pairs';
import { MINUTE } from '#world/Clock';
import { Refusal } from '#world/handlers';
import { createSeededRandom } from '#world/kit/chance';
import { Branch } from '../Branch';
import { copyRecord } from '../copyRecord';
import { exploreRequests, type RecordedRequest } from '../exploreRequests';
import { findDifferences } from '../held';
import { logInElsewhere } from '../logInElsewhere';

/** Number of requests that follow each moment. */
const STEPS = 10;
/** One of this many moments is checked, to save time. */
const SHARE = 4;
/** Requests that load data. Sent after each login. The player who stays logged in sends them at the same times. */
const LOADING_CODES = (Object.keys(CmdProto.requests).map(Number) as ReqCode[]).filter((code) =>
  /(?:Info|List)$/.test(CmdCode[code]!),
);
/** Saved data and responses that may differ. The comments give the reasons. */
const IGNORED_FIELDS = [
  // Session, and time of the latest logout.
  /^record\.(?:visit|offlineTime)/,
  // Ids of orders, balls on the tables of the lottery, and bells of the lucky cats: random.
  /^record\.features\.orders/,
  /^answer\.gameOrderId/,
  /\.curBallIds\./,
  /\.cats\.\d+\.bells\./,
  // Pranks: the number of pranks on an earlier day stays until the player's next prank. The client shows pranks of
  // bots after a login only if the player was offline.
  /^record\.features\.pranks\.(?:done|isNews)/,
  // Offline income counts when the player logs in: for that day's task and ranking, even if it was earned before.
  /^record\.features\.tasks\.progress\.20106/,
  /^record\.features\.rounds\.1324\d+\.own\.tasks\.progress\.[12]03/,
  /^record\.features\.rounds\.(?:36151|50502)\d+\.own\.(?:ranking|stages)/,
  // Festival words that friends give away: if the player is offline, the client announces them at the next login.
  /^record\.features\.rounds\.\d+\.own\.words\.isNews/,
  // Fraction of a coin: rounding errors.
  /^record\.features\.street\.rest/,
  // Guild bosses that bots have defeated: they attack at random times.
  /^answer\..*guildBossDeadIds/,
  // Income of bots in rankings: recalculated when the server restarts.
  /^answer\..*makeMoneySpeed/,
];

const AMOUNTS = /: (\d+) in the client, (\d+) on the server$/;
/** Whether a difference is one coin of a large amount: the server rounds the income at each login. */
function isRoundingError(difference: string): boolean {
  const [, one, other] = AMOUNTS.exec(difference) ?? [];
  return Number(one) > 1e6 && Math.abs(Number(one) - Number(other)) === 1;
}

/** The player's saved data and the response, after a request. */
interface Step {
  readonly record: object;
  readonly answer: unknown;
}

/** Restarts the server. */
async function restart({ world, player }: Branch): Promise<Branch> {
  const moment = { save: JSON.stringify(world.store.data), time: world.clock.now(), playerId: player.id };
  await world.close();
  return Branch.open(moment);
}

/**
 * Sends the requests, with some time before each. With `changesDevice`, the player logs in on a new device before each
 * request, while the previous device is online or offline, or after a restart of the server.
 */
async function play(requests: readonly RecordedRequest[], changesDevice: boolean): Promise<Step[]> {
  let branch = await Branch.open(requests[0]!);
  const random = createSeededRandom('steps', branch.world.clock.now());
  logInElsewhere(branch.player);
  const steps: Step[] = [];
  for (const [i, { code, body }] of requests.entries()) {
    const [isLate, isOffline, isRestarted] = [0.2, 0.4, 0.3].map((chance) => random() < chance);
    const { clock } = branch.world;
    Math.random = createSeededRandom('time', i);
    if (isLate) clock.skip(clock.startOf(clock.dayOf() + 1) - clock.now() - 5 * MINUTE);
    // Log out at a full minute, when the server has just paid the income.
    clock.advance(MINUTE - (clock.now() % MINUTE));
    const income = totalIncome(branch.player);
    if (changesDevice && isOffline) branch.player.connection?.leave();
    clock.advance(Math.ceil(random() * 10) * MINUTE);
    // A changed income applies to the whole time offline, so the players would have different amounts of money.
    if (isOffline && totalIncome(branch.player) !== income) break;
    if (changesDevice) {
      if (isRestarted) branch = await restart(branch);
      logInElsewhere(branch.player);
    }
    for (const loading of LOADING_CODES) {
      Math.random = createSeededRandom('load', i, loading);
      branch.send(loading);
    }
    Math.random = createSeededRandom('request', i);
    const answer = branch.send(code, body);
    const record = copyRecord(branch.player);
    // Copy the response: it can contain saved objects, which later requests change.
    steps.push({ record, answer: answer instanceof Refusal ? answer.message : structuredClone(answer) });
  }
  await branch.close();
  return steps;
}

/**
 * Compares a player who stays logged in on one device with one who sends the same requests from a new device each time.
 * Returns the first differences after each moment: nothing may get lost or count twice.
 */
export async function findFaults(seed: number): Promise<readonly string[]> {
  const recorded = await exploreRequests(seed);
  const faults: string[] = [];
  for (let start = (seed % SHARE) * STEPS; start < recorded.length; start += SHARE * STEPS) {
    const requests = recorded.slice(start, start + STEPS);
    const expected = await play(requests, false);
    const steps = await play(requests, true);
    for (const [i, step] of steps.entries()) {
      const found = findDifferences(step, expected[i] ?? step, IGNORED_FIELDS).filter((one) => !isRoundingError(one));
      if (found.length === 0) continue;
      faults.push(...found.map((difference) => `${CmdCode[requests[i]!.code]}: ${difference}`));
      break;
    }
  }
  return faults;
}
