import { CmdCode } from '#protocol/codes';
import type { Field } from '#protocol/message';
import { WishTreeCostType } from '#protocol/net';
import { CmdProto, type ReqCode } from '#protocol/pairs';
import { DAY, HOUR, SECOND } from '#world/Clock';
import { Refusal } from '#world/handlers';
import { createSeededRandom } from '#world/kit/chance';
import { exhaustedActions, recordAction } from '#world/kit/recordAction';
import { ownProfile } from '#world/logins';
import { Branch } from '../Branch';
import { copyRecord } from '../copyRecord';
import { exploreRequests, type RecordedRequest, type SavedMoment } from '../exploreRequests';
import { withShortRounds } from '../shortRounds';

type SentRequest = Pick<RecordedRequest, 'code' | 'body'>;

/** One second before midnight in China's time zone. All requests are explored at this time of a day. */
const START = Date.UTC(2026, 5, 1, 16) - SECOND;
const OVER_MIDNIGHT = 2 * SECOND;
/** Number of random requests from which a run chooses. Exploring them takes half of a run. */
const TRIES = 2000;
/** Number of saved games in a run from which the check plays on in several ways. */
const MOMENTS = 1;
/** Number of requests in a run that are sent on both sides of midnight. */
const SAMPLES = 3;
/** Maximum number of times that a request is repeated to count how often the server accepts it. */
const MAX_REPEATS = 12;
const CODES = Object.keys(CmdProto.requests).map(Number) as ReqCode[];

/** Requests that load the data of a feature, for the first types of data that it has. */
const infoRequests = CODES.filter((code) => /^(?!.*(?:Change|Save)).*(?:Info|List)$/.test(CmdCode[code]!)).flatMap(
  (code): SentRequest[] => {
    const { fields } = CmdProto.requests[code][0] as unknown as { readonly fields: Record<string, Field<unknown>> };
    const name = ['type', 'shopId', 'refId'].find((field) => field in fields);
    if (!name) return [{ code, body: {} }];
    return [1, 2, 3, 4, 5].map((id) => ({ code, body: { [name]: fields[name]!.label === 'repeated' ? [id] : id } }));
  },
);

/**
 * Compares what requests do just before and after midnight, when daily values are reset, and rounds of activities begin
 * and end.
 */
export const findFaults = (seed: number): Promise<readonly string[]> =>
  seed % 2 === 1 ? withShortRounds(() => compareMidnights(seed)) : compareMidnights(seed);

async function compareMidnights(seed: number): Promise<string[]> {
  const random = createSeededRandom('midnight', seed);
  const pause = (): number => (random() < 0.3 ? DAY : 0);
  const recorded = await exploreRequests(seed, { start: START, pause, tries: TRIES });
  const requests = recorded
    .map((request) => ({ request, order: random() }))
    .sort((a, b) => a.order - b.order)
    .map(({ request }) => request);
  const independent = requests.filter(({ code }) => !LISTED.test(CmdCode[code]!));
  const faults: string[] = [];
  // Hiring tasks also complete when no shop can hire more, but only if the player looks at them then.
  const areShopsComplete = exhaustedActions.get('hire')!;
  exhaustedActions.delete('hire');
  for (const moment of requests.slice(0, MOMENTS)) faults.push(...(await compareWays(moment, independent)));
  exhaustedActions.set('hire', areShopsComplete);
  // Gifts from friends can be claimed once each, and new ones arrive during the day. A free draw is available again 24
  // hours after the last one, not at midnight.
  const daily = requests.filter(
    ({ code, body }) =>
      code !== CmdCode.FriendRewardGift &&
      !(code === CmdCode.WishTree && 'costType' in body && body.costType === WishTreeCostType.FreeSummon),
  );
  for (const request of daily.slice(0, SAMPLES)) faults.push(...(await compareDays(request)));
  return faults;
}

/** Ways to continue a moment after midnight. The results of later requests mustn't depend on the way. */
const ways: Readonly<Record<string, (moment: SavedMoment) => Promise<Branch>>> = {
  'without opening a view first': (moment) => openAfterMidnight(moment),
  'after a leap of the clock': async (moment) => {
    const branch = await Branch.open(moment);
    branch.world.clock.leap(OVER_MIDNIGHT);
    return branch;
  },
  'in the first second of the day, before the clock ticks': async (moment) => {
    const branch = await Branch.open(moment);
    branch.world.clock.ahead += OVER_MIDNIGHT;
    return branch;
  },
  'after a restart over midnight': async (moment) => {
    const branch = await Branch.open({ ...moment, time: moment.time + OVER_MIDNIGHT });
    logIn(branch);
    return branch;
  },
  'after a restart just after midnight': async (moment) => {
    const first = await openAfterMidnight(moment);
    const save = JSON.stringify(first.world.store.data);
    await first.close();
    const branch = await Branch.open({ ...moment, save, time: moment.time + OVER_MIDNIGHT });
    logIn(branch);
    return branch;
  },
};

async function openAfterMidnight(moment: SavedMoment): Promise<Branch> {
  const branch = await Branch.open(moment);
  branch.world.clock.advance(OVER_MIDNIGHT);
  return branch;
}

/** Lets the player log in again. */
function logIn({ player, world }: Branch): void {
  world.events.emit('entered', player);
  ownProfile(player);
}

/** Loads the data of all features, as if the player had opened all their views. */
function openViews(branch: Branch): void {
  logIn(branch);
  for (const request of infoRequests) send(branch, request);
}

/** Sends a request. The random numbers depend only on its code, so that the order of requests doesn't matter. */
function send(branch: Branch, { code, body }: SentRequest): unknown {
  Math.random = createSeededRandom('request', code);
  const answer = branch.send(code, body);
  return answer instanceof Refusal ? answer.message : answer;
}

/** Requests that load a view and grant goods: the remaining boxes of an outfit event, or the first tokens of a sale. */
const GRANTING_INFOS = [CmdCode.ClothingActivityInfo, CmdCode.NormalClothingInfo, CmdCode.GarmentShopInfo] as const;

/** Lets midnight pass in different ways, such as with a restart, and compares the results of all requests after it. */
async function compareWays(moment: SavedMoment, requests: readonly SentRequest[]): Promise<string[]> {
  const play = async (branch: Branch) => {
    // Complete all tasks about earnings: the income of the last second can count for either day.
    recordAction(branch.player, 'earn', 1e9);
    for (const code of GRANTING_INFOS) send(branch, { code, body: {} });
    const answers = requests.map((request) => plain(send(branch, request)));
    branch.world.clock.tick();
    openViews(branch);
    const record = copyRecord(branch.player);
    await branch.close();
    return { answers, record };
  };
  const usual = await openAfterMidnight(moment);
  openViews(usual);
  const expected = await play(usual);
  const faults: string[] = [];
  for (const [way, open] of Object.entries(ways)) {
    const found = await play(await open(moment));
    const answers = requests.flatMap((request, i) =>
      differences(expected.answers[i], found.answers[i], `answer to ${describe(request)}`),
    );
    faults.push(
      ...[...answers, ...differences(expected.record, found.record, 'record')].map(
        (fault) => `${dateOf(moment)}, ${way}: ${fault}`,
      ),
    );
  }
  return faults;
}

const dateOf = ({ time }: SavedMoment): string => new Date(time).toISOString();
const describe = ({ code, body }: SentRequest): string => `${CmdCode[code]} ${JSON.stringify(body)}`;

/** Finds out whether a request that was sent just before midnight uses up attempts of the next day. */
async function compareDays(request: RecordedRequest): Promise<string[]> {
  const count = (branch: Branch): number => {
    let accepted = 0;
    while (accepted < MAX_REPEATS && typeof send(branch, request) !== 'string') accepted++;
    return accepted;
  };
  const rested = await openAfterMidnight(request);
  const full = count(rested);
  await rested.close();
  const busy = await Branch.open(request);
  count(busy);
  busy.world.clock.advance(OVER_MIDNIGHT);
  const left = count(busy);
  const later = left < full ? countNextDay(busy, count) : -1;
  await busy.close();
  if (later < full) return [];
  return [
    `${dateOf(request)}, ${describe(request)}: accepted only ${left} instead of ${full} times if also sent the day before, but ${later} times a day later`,
  ];
}

/** Counts how often a request is accepted on the next day. Returns 0 if its attempts also refill during the day. */
function countNextDay(branch: Branch, count: (branch: Branch) => number): number {
  branch.world.clock.skip(12 * HOUR);
  if (count(branch) > 0) return 0;
  branch.world.clock.skip(DAY);
  return count(branch);
}

const plain = (value: unknown): unknown => JSON.parse(JSON.stringify(value));

/** Lists the paths of the values that differ. */
function differences(expected: unknown, found: unknown, path: string): string[] {
  if (Object.is(expected, found) || isSameTime(expected, found) || IGNORED.some((field) => field.test(path))) return [];
  if (!isObject(expected) || !isObject(found))
    return [`${path}: ${JSON.stringify(found)} instead of ${JSON.stringify(expected)}`];
  return [...new Set([...Object.keys(expected), ...Object.keys(found)])].flatMap((key) =>
    differences(expected[key], found[key], `${path}.${key}`),
  );
}

const isObject = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null;

/** Whether both values are times that differ by less than the time over midnight. */
const isSameTime = (one: unknown, other: unknown): boolean =>
  Number(one) > START && Math.abs(Number(one) - Number(other)) <= OVER_MIDNIGHT;

/**
 * Requests that need a list which the player hasn't opened yet. The server refuses them for goods and investment
 * projects that are new after midnight. In-game mails can arrive in any order, so the same id can mean another mail.
 */
const LISTED = /^(?:ShopPurchaseItem|CyclicityActivityShopBuy$|Investment|Email)/;

/** Values that may differ. The comments give the reasons. */
const IGNORED = [
  // Random goods and balls: they depend on which other goods were drawn before.
  /shelf\.\d+$|\.(?:shopItemRefId|discount)$/,
  /\.(?:curBallIds?|ballId)\b/,
  // Mail with the prizes of unopened mystery boxes: they are random.
  /^record\.mails\.盲盒/,
  // In-game mails: those about other features arrive when the player opens these features.
  /^answer to EmailList/,
  // Random ids of orders.
  /gameOrderId$|\.orders\./,
  // Investment projects: they are random, and numbered in the order of requests.
  /\.investor\./,
  // Rank in the arena: players join it at their first visit.
  /^answer to RankInfo {"type":1,.*\.myRank/,
  // Sessions: a restart leaves a gap in the numbers of messages.
  /^record\.visit\./,
  // Pranks and words from friends that arrive while the player is offline are announced at the next login.
  /\.loginShow$|\.words\.isNews$/,
  // Daily task of season passes to hire workers: also complete if no shop can hire more, but checked only after actions.
  /\.rounds\.1324\d+\.own\.tasks\.progress\.102$/,
];
