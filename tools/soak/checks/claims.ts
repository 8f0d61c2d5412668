import { type ActionName, countedActions } from '#data/ref/countedActions';
import { CmdCode } from '#protocol/codes';
import { CmdRedPointType } from '#protocol/net';
import { DAY, SECOND } from '#world/Clock';
import { scheduledRounds } from '#world/kit/activity/rounds';
import { createSeededRandom } from '#world/kit/chance';
import { MONEY } from '#world/kit/goods';
import { recordAction } from '#world/kit/recordAction';
import { serverBadgesOf } from '#world/kit/redPoints';
import type { Player } from '#world/Player';
import { Branch } from '../Branch';
import { type ClaimingPlayer, claimAll } from '../claimAll';
import { exploreRequests, type SavedMoment } from '../exploreRequests';
import { type Claim, claimsSeveral, isClaim, isFreePack, possibleClaims } from '../possibleClaims';
import { buyRandomProduct } from '../surprises';

const PAYMENTS = 15;
export const ALL_MAILS: Claim = { code: CmdCode.EmailReceive, body: { emailId: 0 } };
/** Fields of a player's saved data in which the results may differ. The comments give the reasons. */
const IGNORED_FIELDS = [
  // Ids of gift codes: random.
  /\.codes\.gifts\.\d+\.uuid$/,
  // Partners who take part in battles: the first ones that the player got, so they depend on the order.
  /\.talents\.\d+\.onBattle$/,
  // Red packets are numbered in the order in which the player got them.
  /\.redPacketPurse\.own\.\d+\.kind$/,
  // Guest whom the player asked for advice at the banquet: the player chooses one.
  /\.banquetAsked\.index$/,
  // The log of power and income is written before the next request, which this check doesn't send.
  /\.changeLog\./,
];
/** Badges that may stay lit after all claims. The comments give the reasons. */
const IGNORED_BADGES: readonly (number | string)[] = [
  // Free draws.
  CmdRedPointType.PuckyRed,
  CmdRedPointType.LimitLotteryRed,
  CmdRedPointType.DyRechargeEgg,
  // A questionnaire to answer.
  CmdRedPointType.QuestionRed,
  // Pet board: cards that the player can open with keys.
  'cards',
  // Fair: goods for which the player has enough tokens, and a page that the player hasn't opened yet.
  'collectRed',
  'investmentRed',
];

/** Claims all rewards in several orders, and lets activities close before and after the claims. */
export async function findFaults(seed: number): Promise<readonly string[]> {
  const random = createSeededRandom('claims', seed);
  const moments = await exploreRequests(seed, { isSkipped: isClaim });
  const moment = await addProgress(moments.at(-1)!, random);
  return [...(await compareOrders(moment, random)), ...(await compareMails(moment, random))];
}

/** Adds payments and actions to a saved game, so that the player can claim more rewards. */
export async function addProgress(moment: SavedMoment, random: () => number): Promise<SavedMoment> {
  const { player, world } = await Branch.open(moment);
  world.clock.skip(random() ** 2 * 2 * DAY);
  for (let i = 0; i < PAYMENTS; i++) buyRandomProduct(player, random);
  for (const what of Object.keys(countedActions) as ActionName[])
    if (random() < 0.7) recordAction(player, what, Math.ceil(10 ** (random() * 3)));
  return saveAndClose(player);
}

export async function saveAndClose(player: Player): Promise<SavedMoment> {
  const { world, id: playerId } = player;
  world.events.emit('asked', player);
  await world.close();
  return { playerId, save: JSON.stringify(world.store.data), time: world.clock.now() };
}

/** Compares the player's saved data after claims in two random orders, and after claims of several rewards at once. */
export async function compareOrders(moment: SavedMoment, random: () => number): Promise<string[]> {
  const all = await possibleClaims(moment);
  const single = all.filter((claim) => !claimsSeveral(claim));
  const first = await claimAll(moment, [single, all], random);
  const second = await claimAll(moment, [first.claims, all], random);
  const third = await claimAll(moment, [all.filter(claimsSeveral), first.claims, all], random);
  return [
    ...new Set([first, second, third].flatMap(({ repeated }) => repeated.map((claim) => `accepted again: ${claim}`))),
    ...compare('in another order', recordOf(first), recordOf(second)),
    ...compare('several at once', recordOf(first), recordOf(third)),
    ...litBadges(first.player),
  ];
}

/** Lists the server's badges that are still lit although nothing is left to claim. */
function litBadges(player: Player): string[] {
  const isWrong = ({ id, show }: { readonly id: number | string; readonly show: boolean }): boolean =>
    show && !IGNORED_BADGES.includes(id);
  return serverBadgesOf(player).flatMap(({ type, show, extInfo = [] }) => {
    const wrong = extInfo.filter(isWrong).map(({ id }) => id);
    const isLit = isWrong({ id: type, show }) && (extInfo.length === 0 || wrong.length > 0);
    return isLit ? `badge still lit: ${CmdRedPointType[type]} ${wrong}` : [];
  });
}

/** Compares two ways to get the rewards of activities: claimed just before the activities close, or mailed later. */
export async function compareMails(moment: SavedMoment, random: () => number): Promise<string[]> {
  const { player, world } = await Branch.open(moment);
  const rounds = scheduledRounds(player).filter(({ closeTime }) => closeTime > moment.time + SECOND);
  const closeTime = Math.min(...rounds.map((round) => round.closeTime));
  world.clock.skip(closeTime - SECOND - world.clock.now());
  const closing = scheduledRounds(player).flatMap((round) => (round.closeTime === closeTime ? round.activityId : []));
  const last = await saveAndClose(player);
  // Tasks that don't belong to activities never come by mail, so claim them in both cases.
  const before = { ...last, save: (await claimAll(last, [[]], random)).save };
  // Players who don't take a free pack in time lose it.
  const claims = (await possibleClaims(before)).filter(
    (claim) => closing.includes(`${claim.body.activityId}`) && !isFreePack(claim),
  );
  const claimed = await claimAll(before, [claims], random);
  // The server is off while the activities close.
  const readMails = async (save: string): Promise<object> =>
    (await claimAll({ ...before, save, time: closeTime + SECOND }, [[ALL_MAILS]], random)).player.record.items;
  return compare(`mail of ${closing}`, await readMails(claimed.save), await readMails(before.save));
}

/** A player's saved data. Sorts lists, because most of them contain ids in the order of the claims. */
const recordOf = ({ player }: ClaimingPlayer): unknown => sortLists({ ...player.record, visit: undefined });

function sortLists(value: unknown): unknown {
  if (typeof value !== 'object' || !value) return value;
  if (!Array.isArray(value))
    return Object.fromEntries(Object.entries(value).map(([key, one]) => [key, sortLists(one)]));
  return value.map(sortLists).sort((a, b) => (JSON.stringify(a) < JSON.stringify(b) ? -1 : 1));
}

/** Lists the fields in which two values differ. A missing value is the same as 0. */
export function compare(path: string, one: any, other: any): string[] {
  // The amount of some rewards is the income of some minutes, and other rewards can raise the income.
  if (path.endsWith(`.${MONEY}`) && Math.abs(one / other - 1) < 0.01) return [];
  if ((!one && !other) || one === other || IGNORED_FIELDS.some((field) => field.test(path))) return [];
  if (typeof one !== 'object' || typeof other !== 'object' || one?.length !== other?.length)
    return [`${path}: ${JSON.stringify(one)} or ${JSON.stringify(other)}`];
  const keys = new Set([...Object.keys(one), ...Object.keys(other)]);
  return [...keys].flatMap((key) => compare(`${path}.${key}`, one[key], other[key]));
}
