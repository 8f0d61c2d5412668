import { requireFunctionOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { elistType, eState } from '#framework/enums/investment';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import {
  type CmdInvestmentQuickConfig,
  type CmdInvestmentQuickResult,
  CmdInvestmentQuickResultType,
  type CmdItemVO,
} from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { areFriends, friendsOf } from '#world/kit/friends';
import { ownedCount } from '#world/kit/goods';
import { areGuildMates, guildOf } from '#world/kit/guilds';
import type { Player } from '#world/Player';
import { ORDERS } from '../InvestmentRules';
import {
  CARD,
  COUNT,
  checkRoom,
  finish,
  invite,
  listTogether,
  offerAnew,
  offerProjects,
  offersOf,
  publish,
  refreshBoard,
} from './investments';
import type { Investor, Project } from './projects';
import * as projects from './projects';

// Automatic settlement: accepts, pays and lists or publishes a project with a single request.

const { investorOf, projectsIn } = projects;
const { notAccepted } = eState;
const { Friend, server, guild } = elistType;
const Result = CmdInvestmentQuickResultType;

const isOf: Readonly<Record<elistType, (player: Player, other: Player) => boolean>> = {
  [Friend]: areFriends,
  [guild]: areGuildMates,
  [server]: () => true,
};
/** Order in which offers are searched: friends first. */
const PLACES = [Friend, guild, server];

function settle(player: Player): MessageBody<CmdInvestmentQuickResult> {
  const { config } = investorOf(player);
  offerProjects(player);
  const [best] = projectsIn(player, notAccepted).sort((a, b) => b.order - a.order);
  if (ownedCount(player, COUNT) <= 0) return { resultType: Result.Quick_Result_Type_Not_Enough_Invest_Times };
  if (best!.order < config.autoChooseOrder) {
    if (config.autoRefresh && ownedCount(player, CARD) > 0) {
      offerAnew(player);
      return { resultType: Result.Quick_Result_Type_Not_Project };
    }
    const reason = config.autoRefresh
      ? Result.Quick_Result_Type_Not_Enough_Refresh
      : Result.Quick_Result_Type_Not_ChooseAuto;
    if (!config.autoNotFit) return { resultType: reason };
  }
  const reward = finish(player, best!);
  if (!reward) return { resultType: Result.Quick_Result_Type_Not_Enough_Money };
  return { ...findPartner(player, best!, reward), investmentInfo: projects.infoOf(best!) };
}

/**
 * Lists the project together with an offer of the chosen groups. If there is none, publishes it, provided that its
 * quality suffices.
 */
function findPartner(
  player: Player,
  project: Project,
  paid: MessageBody<CmdItemVO>[],
): MessageBody<CmdInvestmentQuickResult> {
  const { config } = investorOf(player);
  refreshBoard(player);
  const offers = [...projects.invitationsFor(player), ...projects.offersFor(player)].sort((a, b) => b.order - a.order);
  for (const place of PLACES.filter((one) => config.coopType.includes(one))) {
    const partner = offers.find((one) => isOf[place](player, projects.ownerOf(player, one)));
    if (!partner) continue;
    const { targetInfo, reward, specialReward, targetReward, extReward } = listTogether(player, project, partner);
    return {
      resultType: Result.Quick_Result_Type_Success_Coop,
      coopType: [place],
      targetBaseInfo: targetInfo.baseInfo,
      targetNickName: targetInfo.nickname,
      reward: [...paid, ...reward, ...specialReward, ...targetReward, ...extReward],
    };
  }
  const isRare = project.order >= config.publishOrder;
  const publishType = isRare ? config.publishType.filter((place) => publishTo(player, project, place)) : [];
  return { resultType: Result.Quick_Result_Type_Success, reward: paid, publishType };
}

/** Publishes a project to one group. Returns false if the player has no guild or no friends. */
function publishTo(player: Player, project: Project, place: elistType): boolean {
  if (place === server) publish(player, project, 'street');
  else if (place === guild && guildOf(player)) publish(player, project, 'guild');
  else if (place === Friend) for (const friend of friendsOf(player)) invite(player, project, friend);
  return place === server || (place === guild ? guildOf(player) !== undefined : friendsOf(player).length > 0);
}

function checkedConfig(config: CmdInvestmentQuickConfig | null): Investor['config'] {
  if (!config) throw new Refusal('没有这样的设置');
  const { autoChooseOrder, autoRefresh, autoNotFit, publishOrder, coopType, publishType } = config;
  const isFine =
    [autoChooseOrder, publishOrder].every((order) => ORDERS.includes(order)) &&
    [coopType, publishType].every((places) => places.every((one, i) => one in isOf && places.indexOf(one) === i));
  if (!isFine) throw new Refusal('没有这样的设置');
  return { autoChooseOrder, autoRefresh, autoNotFit, publishOrder, coopType, publishType };
}

export const handlers: Handlers = {
  [CmdCode.InvestmentQuickConfig]: (player) => ({ quickConfig: investorOf(player).config }),
  [CmdCode.InvestmentQuickConfigSave]: (player, { quickConfig }) => {
    const own = investorOf(player);
    own.config = checkedConfig(quickConfig);
    return { quickConfig: own.config };
  },
  [CmdCode.InvestmentQuickStart]: (player) => {
    requireFunctionOpen(player, eOpenRefId.quickInvestor);
    checkRoom(player);
    const results = [settle(player)];
    offerProjects(player);
    return { results, info: offersOf(player) };
  },
};
