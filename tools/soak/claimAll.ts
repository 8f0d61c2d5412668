import { setImmediate } from 'node:timers/promises';
import { CmdCode } from '#protocol/codes';
import { Refusal } from '#world/handlers';
import type { Player } from '#world/Player';
import { Branch } from './Branch';
import type { SavedMoment } from './exploreRequests';
import { type Claim, completedTasks, formatClaim, isFreePack } from './possibleClaims';

/** Claims that the server accepts several times, because the next reward can be claimed with the same request. */
const REPEATABLE = [
  CmdCode.DollarRewardTake,
  CmdCode.TaskOnceReward,
  CmdCode.DynamicTaskOnceReward,
  CmdCode.DynamicTaskReward,
  // One gift for each day since the last one.
  CmdCode.LimitBuyGiftActivityDayReward,
];
const MAX_REPEATS = 20;
/** Maximum number of times that all claims are sent. Claims can unlock others, such as reward boxes. */
const MAX_ROUNDS = 20;

/** A player who has claimed everything. */
export interface ClaimingPlayer {
  readonly player: Player;
  /** Accepted claims, in their order. */
  readonly claims: readonly Claim[];
  /** Claims that the server accepted again, although players can claim their rewards only once. */
  readonly repeated: readonly string[];
  /** The server's data after the claims, as JSON. */
  readonly save: string;
}

/** Logs in, and sends the claims of each list in random order until the server accepts none of them any more. */
export async function claimAll(
  moment: SavedMoment,
  lists: readonly (readonly Claim[])[],
  random: () => number,
): Promise<ClaimingPlayer> {
  const branch = await Branch.open(moment);
  const { player, world } = branch;
  // Random prizes must not depend on the order of the claims.
  Math.random = () => 0.5;
  world.events.emit('entered', player);
  // These listeners run what is due before each request. Nothing more becomes due, because the time stands still.
  world.events.removeAllListeners('asked');
  const isNew = createClaimer(branch);
  const claims: Claim[] = [];
  const repeated = new Set<string>();
  const claimEach = (list: readonly Claim[]): number =>
    shuffle(list, random).filter((claim) => {
      if (!isNew(claim)) return false;
      claims.push(claim);
      let repeats = 0;
      while (repeats < MAX_REPEATS && isNew(claim)) repeats++;
      if (repeats > 0 && !REPEATABLE.includes(claim.code) && !isFreePack(claim)) repeated.add(formatClaim(claim));
      return true;
    }).length;
  for (const list of lists) {
    for (let i = 0; i < MAX_ROUNDS && claimEach([...completedTasks(branch), ...list]) > 0; i++);
  }
  // Some listeners only run after the request.
  await setImmediate();
  const save = JSON.stringify(world.store.data);
  await branch.close();
  return { player, claims, repeated: [...repeated], save };
}

/** Returns a function that sends a claim, and returns whether it changed anything. Refuses all that costs something. */
function createClaimer(branch: Branch): (claim: Claim) => boolean {
  const { player, world } = branch;
  const write = (): string => JSON.stringify({ ...player.record, visit: undefined });
  let record = write();
  let items = { ...player.record.items };
  world.events.prependListener('spent', (who, _, count) => {
    if (who !== player || count === 0) return;
    Object.assign(player.record.items, items);
    throw new Refusal('This costs something.');
  });
  return ({ code, body }) => {
    if (branch.send(code, body as never) instanceof Refusal) return false;
    const before = record;
    record = write();
    items = { ...player.record.items };
    return record !== before;
  };
}

const shuffle = <T>(list: readonly T[], random: () => number): T[] =>
  list
    .map((value) => ({ value, place: random() }))
    .sort((a, b) => a.place - b.place)
    .map(({ value }) => value);
