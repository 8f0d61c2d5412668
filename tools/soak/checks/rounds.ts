import { pickRandom } from '#framework/util/pickRandom';
import { CmdCode } from '#protocol/codes';
import { SECOND } from '#world/Clock';
import { scheduledRounds } from '#world/kit/activity/rounds';
import { createSeededRandom } from '#world/kit/chance';
import { Branch } from '../Branch';
import { claimAll } from '../claimAll';
import { exploreRequests, type SavedMoment } from '../exploreRequests';
import { type Claim, isClaim, isFreePack, possibleClaims } from '../possibleClaims';
import { withShortRounds } from '../shortRounds';
import { ALL_MAILS, addProgress, compare, saveAndClose } from './claims';

/** Names of claims that depend on the time on purpose. The comments give the reasons. */
const IGNORED_CLAIMS = [
  // Daily red packet: players can open it only on its day.
  /^SpringFestivalRedPackReward$/,
  // Stars from an observatory count for the star contest, but only in the play phase of the contest.
  /^Observatory/,
  // Gift for the first payment: counts as a purchase for the tasks of other activities, but only while they run.
  /^ClothingActivityTakeFirstChargeReward$/,
];

/**
 * Compares rewards that the player claims just before the play phase of activities ends with those that the player
 * claims after it, or gets by in-game mail when the activities close.
 */
export function findFaults(seed: number): Promise<readonly string[]> {
  return withShortRounds(async () => {
    const random = createSeededRandom('rounds', seed);
    const moments = await exploreRequests(seed, { tries: 2000, isSkipped: isClaim });
    return compareEnds(await addProgress(moments.at(-1)!, random), random);
  });
}

async function compareEnds(moment: SavedMoment, random: () => number): Promise<string[]> {
  const { player, world } = await Branch.open(moment);
  const rounds = scheduledRounds(player).filter(
    ({ endTime, closeTime }) => endTime > moment.time + SECOND && closeTime > endTime,
  );
  if (rounds.length === 0) return [];
  const { endTime } = pickRandom(rounds, random)!;
  const ending = rounds.filter((round) => round.endTime === endTime);
  const closeTime = Math.max(...ending.map((round) => round.closeTime));
  const ids = ending.map(({ activityId }) => activityId);
  world.clock.skip(endTime - SECOND - world.clock.now());
  const before = await saveAndClose(player);
  // Players who don't take a free pack in time lose it.
  const isMeant = (claim: Claim): boolean =>
    ids.includes(`${claim.body.activityId}`) &&
    !isFreePack(claim) &&
    !IGNORED_CLAIMS.some((name) => name.test(CmdCode[claim.code]!));
  const claims = (await possibleClaims(before)).filter(isMeant);
  /** The player's items after the activities have closed. */
  const play = async (early: readonly Claim[]): Promise<object> => {
    const first = await claimAll(before, [early], random);
    const late = { ...before, save: first.save, time: endTime + SECOND };
    const second = await claimAll(late, [(await possibleClaims(late)).filter(isMeant)], random);
    const closed = { ...before, save: second.save, time: closeTime + SECOND };
    return (await claimAll(closed, [[ALL_MAILS]], random)).player.record.items;
  };
  return compare(`end of ${ids}`, await play(claims), await play([]));
}
