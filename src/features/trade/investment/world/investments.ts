import { PrivilegeType } from '#features/payments/privilege/PrivilegeRules';
import { isFeatureOpen, requireFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { elistType, eState } from '#framework/enums/investment';
import { pickRandom } from '#framework/util/pickRandom';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { ChatChannel, type CmdItemVO } from '#protocol/net';
import { HOUR, MINUTE, SECOND } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { createSeededRandom } from '#world/kit/chance';
import { createTemplateMessage, sendChat } from '#world/kit/chat';
import { constantNumber } from '#world/kit/constants';
import { areFriends, friendsOf } from '#world/kit/friends';
import { deduct, type Goods, grant, itemVO, tryDeduct } from '#world/kit/goods';
import { guildOf, membersOf } from '#world/kit/guilds';
import { botsOf, playersOnServer, requirePlayer } from '#world/kit/people';
import { hasPrivilege } from '#world/kit/privileges';
import { defineReaction } from '#world/kit/reactions';
import { defineRepeatingEvent } from '#world/kit/timeline';
import type { Player } from '#world/Player';
import type { Investor, Offer, Project } from './projects';
import * as projects from './projects';

const {
  projectBaseVO: baseOf,
  costOf,
  gainOf,
  projectInfoVO: infoOf,
  investorOf,
  offerVO,
  ownProject,
  projectsInState: projectsIn,
} = projects;
const { notAccepted, capitalInjection, endOfProject, listing } = eState;
const { Friend, guild } = elistType;

export const [INVESTMENT_ATTEMPT_ID, PROJECT_CARD_ID] = [100014, 100016];
const OFFERS = 3;
/**
 * Number of bots' projects that a player can choose for a joint market listing, and the time until other projects
 * replace them.
 */
const [SHOWN, SHOWN_FOR] = [12, MINUTE];
const [FRIEND_ANSWERS_WITHIN, OTHERS_ANSWER_WITHIN] = [MINUTE, 5 * MINUTE];
/** On average, one of `BUSY` invitations to a bot stays unanswered. */
const BUSY = 5;
const NEWS_LAST = 3 * HOUR;

/** Adds new projects until the player can choose from three. */
export function fillAvailableProjects(player: Player): void {
  const { projects: own } = investorOf(player);
  const kinds = projects.trades.filter((trade) => projects.isTradeUnlocked(player, trade)).map(({ id }) => id);
  for (let offers = projectsIn(player, notAccepted); offers.length < OFFERS; offers = projectsIn(player, notAccepted)) {
    // Offer a project of each unlocked trade, such as glassmaking, before a trade is repeated.
    const others = kinds.filter((id) => !offers.some(({ kind }) => kind === id));
    const choice = others.length > 0 ? others : kinds;
    own.push({
      id: projects.nextProjectId(player.world),
      order: projects.rollProjectQuality(),
      grade: player.record.identityRefId,
      kind: pickRandom(choice)!,
      state: notAccepted,
      paid: 0,
      payments: 0,
      auto: false,
      street: 0,
      guild: 0,
      asked: {},
      declined: [],
    });
  }
  // Until a project is accepted, its cost and rewards follow the player's current identity (social rank).
  for (const project of projectsIn(player, notAccepted)) project.grade = player.record.identityRefId;
}

/** Replaces the projects that the player can accept. Costs one project card. */
export function replaceAvailableProjects(player: Player): void {
  const own = investorOf(player);
  deduct(player, [{ id: PROJECT_CARD_ID, count: 1 }]);
  own.projects = own.projects.filter(({ state }) => state !== notAccepted);
  fillAvailableProjects(player);
}

/** Refuses a new project if one is in progress, or if the maximum number of finished projects is reached. */
export function requireProjectCapacity(player: Player): void {
  if (projectsIn(player, capitalInjection).length > 0) throw new Refusal('先投完手上的项目吧');
  const waiting = projectsIn(player, endOfProject, listing).length;
  if (waiting >= constantNumber('investmentCapacity')) throw new Refusal('等着上市的项目太多了，先处理几个吧');
}

function begin(player: Player, id: number | bigint): Project {
  const project = ownProject(player, id, notAccepted);
  requireProjectCapacity(player);
  deduct(player, [{ id: INVESTMENT_ATTEMPT_ID, count: 1 }]);
  return Object.assign(project, { state: capitalInjection, payments: projects.requiredPayments(player, project) });
}

function end(player: Player, project: Project): void {
  project.state = endOfProject;
  investorOf(player).hasEnded = true;
}

const wholeCost = (project: Project): Goods => {
  const { id, count } = costOf(project);
  return { id, count: count * projects.trades.get(project.kind)!.times };
};

/** Pays for a whole project and finishes it. Returns undefined if the player lacks money or investment attempts. */
export function finishProject(player: Player, project: Project): MessageBody<CmdItemVO>[] | undefined {
  if (!tryDeduct(player, [wholeCost(project), { id: INVESTMENT_ATTEMPT_ID, count: 1 }])) return undefined;
  const { times } = projects.trades.get(project.kind)!;
  Object.assign(project, { paid: times, payments: times });
  end(player, project);
  return grant(player, gainOf(project, times));
}

interface BotChoice {
  readonly owner: number;
  readonly project: number;
  /** Whether the player has invited this bot. If the player withdraws the invitation, the bot ignores the project. */
  readonly isInvited?: boolean;
}

/** Makes a bot choose a player's project for a joint market listing, after a delay. */
const scheduleBotChoice = defineReaction(
  'chooseProject',
  (neighbour, { owner: id, project: number, isInvited }: BotChoice) => {
    const owner = requirePlayer(neighbour.world, id);
    const project = projectsIn(owner, endOfProject).find((one) => one.id === number);
    if (!project || (isInvited && !project.asked[neighbour.id])) return;
    projects.markListed(owner, project, projects.createBotOffer(neighbour));
  },
);

/** Invites a friend to a joint market listing, which rewards the owners of both projects. */
export function inviteToJointListing(player: Player, project: Project, friend: Player): void {
  const now = player.world.clock.now();
  if (!areFriends(player, friend)) throw new Refusal('成为好友后才能邀她合作');
  if ((project.asked[friend.id] ?? 0) > now) throw new Refusal('已经邀请过她了');
  project.asked[friend.id] = now + constantNumber('sendPersonalCD') * SECOND;
  project.declined = project.declined.filter((id) => id !== friend.id);
  const invited = projects.invitationsFor(friend).find(({ id }) => id === project.id);
  if (invited) friend.tell(CmdCode.InvestmentInvitedBc, { invited: offerVO(friend, invited) });
  if ((friend.id + project.id) % BUSY > 0) {
    const taste = { owner: player.id, project: project.id, isInvited: true };
    scheduleBotChoice(friend, taste, Math.random() * FRIEND_ANSWERS_WITHIN);
  }
}

/** Offers a project for a joint market listing to the whole server (`street`) or the guild, also in the chat. */
export function publishProject(player: Player, project: Project, place: 'street' | 'guild'): void {
  const { clock } = player.world;
  const isForGuild = place === 'guild';
  const mates = guildOf(player);
  if (isForGuild && !mates) throw new Refusal('先加入一个商会吧');
  if (project[place] + projects.PUBLISH_PAUSE > clock.now()) throw new Refusal('刚刚发布过，过一会儿再来吧');
  project[place] = clock.now();
  sendChat(player, isForGuild ? ChatChannel.Guild : ChatChannel.World, createChatMessage(project));
  const readers = (mates && isForGuild ? membersOf(player.world, mates) : botsOf(player)).filter(
    ({ isNeighbour }) => isNeighbour,
  );
  const reader = pickRandom(readers);
  if (reader)
    scheduleBotChoice(reader, { owner: player.id, project: project.id }, Math.random() * OTHERS_ANSWER_WITHIN);
}

const createChatMessage = ({ id, kind, order, grade }: Pick<Offer, 'id' | 'kind' | 'order' | 'grade'>) =>
  createTemplateMessage(eGameServerMsgRefId.jianBao, { uniqueId: `${id}`, investmentRefId: kind, order, level: grade });

/** Grants the player's rewards for a joint market listing, and returns the response with these rewards. */
function grantListingRewards(player: Player, project: Project, partner: Offer) {
  const { reward, specialReward, targetReward, extReward } = projects.listingRewards(player, project, partner);
  return {
    myInvestment: baseOf(project),
    targetInfo: offerVO(player, partner),
    reward: grant(player, reward),
    specialReward: grant(player, specialReward),
    targetReward: grant(player, targetReward),
    extReward: grant(player, extReward),
  };
}

/** Lists the player's project on the market together with another one. Grants the rewards and returns them. */
export function createJointListing(player: Player, project: Project, other: Offer) {
  projects.listWithOffer(player, project, other);
  return grantListingRewards(player, project, other);
}

function decline(player: Player, id: number | bigint): void {
  const own = investorOf(player);
  own.invitations = own.invitations.filter((one) => one.id !== Number(id));
  for (const friend of friendsOf(player)) {
    projectsIn(friend, endOfProject)
      .find((one) => one.id === Number(id))
      ?.declined.push(player.id);
  }
}

/** Returns the bots' projects on offer for joint market listings. Replaces them if they are older than a minute. */
export function refreshBotOffers(player: Player): Investor['board'] {
  const own = investorOf(player);
  const now = player.world.clock.now();
  if (now < own.board.until) return own.board;
  const random = createSeededRandom(player.id, now);
  const people = botsOf(player)
    .map((neighbour) => ({ neighbour, place: random() }))
    .sort((a, b) => a.place - b.place);
  const offers = people.slice(0, SHOWN).map(({ neighbour }) => projects.createBotOffer(neighbour, random));
  own.board = { until: now + SHOWN_FOR, offers };
  return own.board;
}

export const availableProjectVOs = (player: Player) => projectsIn(player, notAccepted).map(infoOf);

export const requestHandlers: Handlers = {
  [CmdCode.InvestmentList]: (player, { state }) => {
    const own = investorOf(player);
    if (isFeatureOpen(player, eOpenRefId.investor)) fillAvailableProjects(player);
    return {
      info: projectsIn(player, ...state).map(infoOf),
      firstFinishFlag: own.hasEnded,
      historyCount: Object.entries(own.together).map(([id, historyCount]) => ({ playerId: Number(id), historyCount })),
    };
  },
  [CmdCode.InvestmentHistory]: (player) => ({ info: projects.tradeHistoryVOs(player) }),
  [CmdCode.InvestmentRefresh]: (player) => {
    requireFeatureOpen(player, eOpenRefId.investor);
    replaceAvailableProjects(player);
    return { info: availableProjectVOs(player), firstFinishFlag: investorOf(player).hasEnded };
  },
  [CmdCode.InvestmentBegin]: (player, { uniqueId }) => ({ Info: infoOf(begin(player, uniqueId)) }),
  [CmdCode.InvestmentInjection]: (player, { uniqueId }) => {
    const project = ownProject(player, uniqueId, capitalInjection);
    if (project.paid >= project.payments) throw new Refusal('这个项目已经投完了');
    const cost = costOf(project);
    deduct(player, [cost]);
    project.paid++;
    return { info: infoOf(project), reward: grant(player, gainOf(project)), cost: [itemVO(cost)] };
  },
  [CmdCode.InvestmentQuickInjection]: (player, { uniqueId }) => {
    const project = ownProject(player, uniqueId, notAccepted);
    if (!hasPrivilege(player, PrivilegeType.investor)) throw new Refusal('有投资管事才能一次投完');
    requireProjectCapacity(player);
    const reward = finishProject(player, project);
    if (!reward) deduct(player, [wholeCost(project), { id: INVESTMENT_ATTEMPT_ID, count: 1 }]);
    return { Info: infoOf(project), reward };
  },
  [CmdCode.InvestmentEnd]: (player, { uniqueId }) => {
    const project = ownProject(player, uniqueId, capitalInjection);
    if (project.paid < project.payments) throw new Refusal('还没有投完呢');
    end(player, project);
    return { info: infoOf(project) };
  },
  [CmdCode.InvestmentAutoFlag]: (player, { uniqueId, autoFlag }) => {
    requireFeatureOpen(player, eOpenRefId.autoInvestor);
    ownProject(player, uniqueId, capitalInjection).auto = autoFlag;
    return { uniqueId, autoFlag };
  },
  [CmdCode.InvestmentInWorld]: (player) => {
    const { until } = refreshBotOffers(player);
    return { info: projects.offersFor(player).map((one) => offerVO(player, one)), nextRefreshWorldTime: until };
  },
  [CmdCode.InvestmentPersonalInvited]: (player) => ({
    inviteds: projects.invitationsFor(player).map((one) => offerVO(player, one)),
  }),
  [CmdCode.InvestmentSendInvitation]: (player, { type, uniqueId, friendId }) => {
    const project = ownProject(player, uniqueId, endOfProject);
    if (type === Friend) inviteToJointListing(player, project, requirePlayer(player.world, friendId));
    else publishProject(player, project, type === guild ? 'guild' : 'street');
    return { uniqueId, endingInfo: projects.endingInfoVO(project) };
  },
  [CmdCode.InvestmentCancelInvitation]: (player, { uniqueId, targetId }) => {
    delete ownProject(player, uniqueId, endOfProject).asked[targetId];
    return {};
  },
  [CmdCode.InvestmentTogether]: (player, { targetUniqueId }) => ({
    info: offerVO(player, projects.requireOffer(player, targetUniqueId)),
  }),
  [CmdCode.InvestmentListingTogether]: (player, { myUniqueId, targetUniqueId, cooperation }) => {
    if (!cooperation) {
      decline(player, targetUniqueId);
      return {};
    }
    return createJointListing(
      player,
      ownProject(player, myUniqueId, endOfProject),
      projects.requireOffer(player, targetUniqueId),
    );
  },
  [CmdCode.InvestmentReward]: (player, { myUniqueId }) => {
    const own = investorOf(player);
    const project = ownProject(player, myUniqueId, listing);
    own.projects = own.projects.filter((one) => one !== project);
    return grantListingRewards(player, project, project.partner!);
  },
};

const investors = (elder: Player): Player[] =>
  playersOnServer(elder).filter((player) => isFeatureOpen(player, eOpenRefId.investor));

/**
 * Every hour, each player is invited to a joint market listing with a probability of 50 %. The invitation comes from a
 * bot among the player's friends.
 */
defineRepeatingEvent('projectInvitations', { every: HOUR }, (elder, random) => {
  for (const player of investors(elder)) {
    const friend = pickRandom(
      friendsOf(player).filter(({ isNeighbour }) => isNeighbour),
      random,
    );
    if (!friend || random() < 0.5) continue;
    const invited = projects.createBotOffer(friend, random);
    projects.botInvitations(player).push(invited);
    player.tell(CmdCode.InvestmentInvitedBc, { invited: offerVO(player, invited) });
  }
});

/**
 * Every 40 minutes, a random bot offers a project for a joint market listing, either to the whole server or to its
 * guild.
 */
defineRepeatingEvent('projectNews', { every: 40 * MINUTE }, (elder, random) => {
  if (investors(elder).length === 0) return;
  const neighbour = pickRandom(botsOf(elder), random)!;
  const forGuild = random() < 0.5 && guildOf(neighbour) !== undefined;
  const news = projects.publishedOffers(elder);
  const project = { ...projects.createBotOffer(neighbour, random), forGuild };
  news.offers = [...news.offers.filter(({ since }) => since + NEWS_LAST > elder.world.clock.now()), project];
  sendChat(neighbour, forGuild ? ChatChannel.Guild : ChatChannel.World, createChatMessage(project));
});
