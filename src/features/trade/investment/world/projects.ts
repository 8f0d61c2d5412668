import { isFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { elistType, eState } from '#framework/enums/investment';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type {
  CmdInvestmentBaseInfo,
  CmdInvestmentEndingInfo,
  CmdInvestmentHistoryInfo,
  CmdInvestmentInfo,
  CmdInvestmentWorldInfo,
} from '#protocol/net';
import { MINUTE, SECOND } from '#world/Clock';
import { Refusal } from '#world/handlers';
import { draw } from '#world/kit/chance';
import { constantNumber } from '#world/kit/constants';
import { definePlayerState, defineServerState, defineWorldState } from '#world/kit/defineState';
import { areFriends, friendsOf } from '#world/kit/friends';
import { type Goods, itemVO, resolveGoods } from '#world/kit/goods';
import { areGuildMates, guildOf } from '#world/kit/guilds';
import { playersOnServer } from '#world/kit/people';
import { recordAction } from '#world/kit/recordAction';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { countPayments, rewardForQuality, specialReward } from '../InvestmentRules';
import { investmentRef, investmentRewardRef, investmentStepRef } from '../tables';

/** Finished project, offered for a joint market listing: two owners list their projects together for rewards. */
export interface Offer {
  readonly id: number;
  readonly owner: number;
  readonly kind: number;
  readonly order: number;
  /** Social rank (identity) that the owner had when accepting the project. Determines the project's rewards. */
  readonly grade: number;
  readonly since: number;
  /** Whether only members of the owner's guild can see the project. */
  readonly forGuild?: boolean;
}

/** Investment project that is offered to a player, or that the player has accepted. */
export interface Project {
  readonly id: number;
  readonly kind: number;
  readonly order: number;
  grade: number;
  state: eState;
  /** Number of payments made. `payments` is the number required. */
  paid: number;
  payments: number;
  auto: boolean;
  /**
   * Time at which the project was last offered to the whole server (`street`) and to the guild (`guild`); 0 if never.
   */
  street: number;
  guild: number;
  /**
   * Friends invited to a joint market listing, each with the time until which the friend can answer. `declined` lists
   * the players who declined.
   */
  asked: Record<number, number>;
  declined: number[];
  /** Other project in a joint market listing. Determines part of the reward that the player can claim. */
  partner?: Offer;
}

interface AutoInvestmentSettings {
  readonly autoChooseOrder: number;
  readonly autoRefresh: boolean;
  readonly autoNotFit: boolean;
  readonly coopType: elistType[];
  readonly publishOrder: number;
  readonly publishType: elistType[];
}

/** Saved investment data of a player. See `investorOf`. */
export interface Investor {
  projects: Project[];
  /** Whether the player has ever finished a project. */
  hasEnded: boolean;
  /**
   * Number of projects that the player has listed on the market, by id of the trade, such as glassmaking. `together`
   * counts the same listings by id of the other project's owner.
   */
  readonly listed: Record<number, number>;
  readonly together: Record<number, number>;
  /**
   * Bots' projects that the player can choose for a joint market listing. New projects replace them at the time
   * `until`.
   */
  board: { readonly until: number; offers: Offer[] };
  invitations: Offer[];
  config: AutoInvestmentSettings;
}

/** Minimum time before a project can be offered to the whole server, or to the guild, once more. */
export const PUBLISH_PAUSE = 10 * MINUTE;

/** Design table of the trades in which players can invest, such as glassmaking. */
export const trades = loadRows(investmentRef);
const rewards = loadRows(investmentRewardRef);
const steps = loadRows(investmentStepRef);

/** Saved investment data of a player: projects, market listings, invitations and settings. */
export const investorOf = definePlayerState<Investor>('investor', () => ({
  projects: [],
  hasEnded: false,
  listed: {},
  together: {},
  board: { until: 0, offers: [] },
  invitations: [],
  config: {
    autoChooseOrder: 3,
    autoRefresh: false,
    autoNotFit: true,
    publishOrder: 1,
    coopType: [elistType.Friend, elistType.guild, elistType.server],
    publishType: [elistType.guild, elistType.server],
  },
}));

/** Projects that bots have offered to the whole server or to their guild. */
export const publishedOffers = defineServerState('publishedProjects', () => ({ offers: [] as Offer[] }));

const numbers = defineWorldState('projectNumbers', () => ({ last: 0 }));
/** Creates an id that no other project on any server has. */
export const nextProjectId = (world: World): number => ++numbers(world).last;

const QUALITY_CHANCES = [40, 30, 18, 9, 3].map((weight, i) => ({ order: i + 1, weight }));

/** Draws the quality of a new project, from 1 to 5. High qualities are rare. */
export const rollProjectQuality = (random?: () => number): number => draw(QUALITY_CHANCES, 1, { random })[0]!.order;

/** Whether the player has listed enough projects on the market to unlock a trade, such as glassmaking. */
export function isTradeUnlocked(
  player: Player,
  { unlockCondition: { target, condition } }: (typeof trades)[number],
): boolean {
  const { listed } = investorOf(player);
  const count = condition ? (listed[condition] ?? 0) : Object.values(listed).reduce((a, b) => a + b, 0);
  return count >= target;
}

export const projectsInState = (player: Player, ...states: readonly eState[]): Project[] =>
  investorOf(player).projects.filter(({ state }) => states.includes(state));

/** Returns the player's project with this id. Refuses the request if the project isn't in this state. */
export function ownProject(player: Player, id: number | bigint, state: eState): Project {
  const project = projectsInState(player, state).find((one) => one.id === Number(id));
  if (!project) throw new Refusal('这个项目现在不能这样做');
  return project;
}

/** Cost of a single payment for a project. */
export const costOf = ({ grade }: Project): Goods => resolveGoods(rewards.get(grade)!.onceCost)[0]!;
/** Rewards that the player gets for a number of payments (`times`) for a project. */
export const gainOf = ({ grade, order }: Project, times = 1): Goods[] =>
  resolveGoods(rewardForQuality(rewards.get(grade)!.onceReward, order), times);

/** Number of payments that a project takes. A player's first project takes fewer. */
export const requiredPayments = (player: Player, { kind }: Project): number =>
  countPayments(steps.by('id', kind), !investorOf(player).hasEnded);

// Projects that other players and bots offer

const offerOf = (owner: Player, { id, kind, order, grade, street, guild }: Project): Offer => ({
  id,
  kind,
  order,
  grade,
  owner: owner.id,
  since: Math.max(street, guild),
});

export const offerOwner = ({ world }: Player, { owner }: Offer): Player => world.players.get(owner)!;

/** All projects that the player can choose for a joint market listing, except for those from personal invitations. */
export function offersFor(player: Player): Offer[] {
  const others = playersOnServer(player).filter((one) => one !== player);
  return [
    ...others.flatMap((owner) =>
      projectsInState(owner, eState.endOfProject)
        .filter(({ street, guild }) => street > 0 || (guild > 0 && areGuildMates(owner, player)))
        .map((project) => offerOf(owner, project)),
    ),
    ...publishedOffers(player).offers.filter(
      (offer) => !offer.forGuild || areGuildMates(offerOwner(player, offer), player),
    ),
    ...investorOf(player).board.offers,
  ];
}

/** Whether the player can choose the project of another player or a bot for a joint market listing. */
export const isProjectOffered = (player: Player, id: number): boolean =>
  isFeatureOpen(player, eOpenRefId.investor) && offersFor(player).some((offer) => offer.id === id);

const invitationLasts = (): number => constantNumber('sendPersonalCD') * SECOND;

/** Invitations that bots have sent to the player for joint market listings. Removes expired invitations. */
export function botInvitations(player: Player): Offer[] {
  const own = investorOf(player);
  const oldest = player.world.clock.now() - invitationLasts();
  own.invitations = own.invitations.filter(({ since }) => since > oldest);
  return own.invitations;
}

/** All invitations from bots and other players to list a project on the market together with the player. */
export function invitationsFor(player: Player): Offer[] {
  const { clock } = player.world;
  const lasts = invitationLasts();
  const asked = friendsOf(player).flatMap((owner) =>
    projectsInState(owner, eState.endOfProject)
      .filter((one) => (one.asked[player.id] ?? 0) > clock.now() && !one.declined.includes(player.id))
      .map((one) => ({ ...offerOf(owner, one), since: one.asked[player.id]! - lasts })),
  );
  return [...botInvitations(player), ...asked].slice(0, constantNumber('investmentApplicationForMax'));
}

/** Returns a project that another player or bot offers for a joint market listing, or refuses the request. */
export function requireOffer(player: Player, id: number | bigint): Offer {
  const offer = [...offersFor(player), ...invitationsFor(player)].find((one) => one.id === Number(id));
  if (!offer) throw new Refusal('这个项目已经找到搭档了');
  return offer;
}

/** Creates a project that a bot offers for a joint market listing. */
export const createBotOffer = ({ id: owner, world, record }: Player, random?: () => number): Offer => ({
  id: nextProjectId(world),
  owner,
  grade: record.identityRefId,
  since: world.clock.now(),
  kind: draw(trades, 1, { random })[0]!.id,
  order: rollProjectQuality(random),
});

const shareOfGoods = (goods: readonly Goods[], share: number): Goods[] =>
  goods.map(({ id, count }) => ({ id, count: Math.ceil(count * share) }));

/** Calculates what the player gets for listing a project on the market together with the project `partner`. */
export function listingRewards(player: Player, { kind, order, grade }: Project, partner: Offer) {
  const other = offerOwner(player, partner);
  const bonus = areFriends(player, other)
    ? 'investmentFriendBuff'
    : areGuildMates(player, other)
      ? 'investmentGuildBuff'
      : '';
  const row = rewards.get(grade)!;
  const reward = resolveGoods(rewardForQuality(row.reward, order));
  const special = resolveGoods(specialReward(row, trades.get(kind)!.specialIndex, order));
  return {
    reward,
    specialReward: special,
    targetReward: shareOfGoods(
      resolveGoods(rewardForQuality(rewards.get(partner.grade)!.reward, partner.order)),
      1 / 2,
    ),
    extReward: bonus ? shareOfGoods([...reward, ...special], constantNumber(bonus) / 10_000) : [],
  };
}

function countListing(player: Player, kind: number, other: number): void {
  const { listed, together } = investorOf(player);
  listed[kind] = (listed[kind] ?? 0) + 1;
  together[other] = (together[other] ?? 0) + 1;
  recordAction(player, 'listing', 1, kind);
  player.tell(CmdCode.InvestmentHistoryBc, { info: tradeHistoryVOs(player) });
}

/** Marks `project` as listed on the market together with another project, so that `owner` can claim the reward. */
export function markListed(owner: Player, project: Project, partner: Offer): void {
  Object.assign(project, { state: eState.listing, partner });
  countListing(owner, project.kind, partner.owner);
  owner.tell(CmdCode.InvestmentInfoBc, { info: projectBaseVO(project) });
}

/** Lists the player's project on the market together with the project `offer` of another player or bot. */
export function listWithOffer(player: Player, project: Project, offer: Offer): void {
  const own = investorOf(player);
  const other = offerOwner(player, offer);
  const theirs = projectsInState(other, eState.endOfProject).find(({ id }) => id === offer.id);
  if (theirs) markListed(other, theirs, offerOf(player, project));
  const isOther = ({ id }: Offer): boolean => id !== offer.id;
  publishedOffers(player).offers = publishedOffers(player).offers.filter(isOther);
  own.board.offers = own.board.offers.filter(isOther);
  own.invitations = own.invitations.filter(isOther);
  own.projects = own.projects.filter((one) => one !== project);
  countListing(player, project.kind, other.id);
}

// Data for messages to the client

/** Message data about a project's trade, quality and state. */
export const projectBaseVO = ({ id, kind, order, grade, state }: Project): MessageBody<CmdInvestmentBaseInfo> => ({
  uniqueId: id,
  identityRefId: grade,
  investmentRefId: kind,
  investmentOrder: order,
  state,
});

/** Message data about a finished project's offers to server, guild and friends: when each can be repeated. */
export const endingInfoVO = ({ street, guild, asked }: Project): MessageBody<CmdInvestmentEndingInfo> => ({
  worldFlag: street > 0,
  nextSendToWorldTime: street && street + PUBLISH_PAUSE,
  guildFlag: guild > 0,
  nextSendToGuildTime: guild && guild + PUBLISH_PAUSE,
  nextSendToPlayerInfos: Object.entries(asked).map(([playerId, until]) => ({
    playerId: Number(playerId),
    nextSendToPlayerTime: until,
  })),
});

/** Message data about a player's own project, with its payments and its offers to other players. */
export function projectInfoVO(project: Project): MessageBody<CmdInvestmentInfo> {
  const { paid, auto, state } = project;
  const { id, count: once } = costOf(project);
  return {
    baseInfo: projectBaseVO(project),
    injectionInfo: { injectionProcess: itemVO({ id, count: once * paid }), autoFlag: auto, injectionTimes: paid },
    ...(state >= eState.endOfProject && { endingInfo: endingInfoVO(project) }),
  };
}

/** Message data about a project that another player or a bot offers to `player`. */
export function offerVO(player: Player, offer: Offer): MessageBody<CmdInvestmentWorldInfo> {
  const owner = offerOwner(player, offer);
  const { id: uniqueId, grade: identityRefId, kind: investmentRefId, order: investmentOrder, since } = offer;
  return {
    playerId: owner.id,
    nickname: owner.record.nickname,
    guildId: guildOf(owner)?.id ?? 0,
    friend: areFriends(player, owner),
    baseInfo: { uniqueId, identityRefId, investmentRefId, investmentOrder, state: eState.endOfProject },
    robotRefId: 0,
    invitedTime: since,
  };
}

/** Message data about each trade, such as glassmaking: whether it is unlocked, and how many projects were listed. */
export const tradeHistoryVOs = (player: Player): MessageBody<CmdInvestmentHistoryInfo>[] =>
  trades.map((trade) => ({
    investmentRefId: trade.id,
    unlocked: isTradeUnlocked(player, trade),
    count: investorOf(player).listed[trade.id] ?? 0,
  }));
