import { requireFeatureOpen } from '#features/town/funcOpen/world/levels';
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
import { PROJECT_QUALITIES } from '../InvestmentRules';
import {
  availableProjectVOs,
  createJointListing,
  fillAvailableProjects,
  finishProject,
  INVESTMENT_ATTEMPT_ID,
  inviteToJointListing,
  PROJECT_CARD_ID,
  publishProject,
  refreshBotOffers,
  replaceAvailableProjects,
  requireProjectCapacity,
} from './investments';
import type { Investor, Project } from './projects';
import * as projects from './projects';

// Automatic investment: with a single request, the player accepts a project, makes all payments, and lists the project
// together with another player's or offers it to others.

const { investorOf, projectsInState: projectsIn } = projects;
const { notAccepted } = eState;
const { Friend, server, guild } = elistType;
const Result = CmdInvestmentQuickResultType;

const isInGroup: Readonly<Record<elistType, (player: Player, other: Player) => boolean>> = {
  [Friend]: areFriends,
  [guild]: areGuildMates,
  [server]: () => true,
};
/** Groups of other players, in the order in which their projects are considered for a joint market listing. */
const GROUPS = [Friend, guild, server];

function settle(player: Player): MessageBody<CmdInvestmentQuickResult> {
  const { config } = investorOf(player);
  fillAvailableProjects(player);
  const [best] = projectsIn(player, notAccepted).sort((a, b) => b.order - a.order);
  if (ownedCount(player, INVESTMENT_ATTEMPT_ID) <= 0)
    return { resultType: Result.Quick_Result_Type_Not_Enough_Invest_Times };
  if (best!.order < config.autoChooseOrder) {
    if (config.autoRefresh && ownedCount(player, PROJECT_CARD_ID) > 0) {
      replaceAvailableProjects(player);
      return { resultType: Result.Quick_Result_Type_Not_Project };
    }
    const reason = config.autoRefresh
      ? Result.Quick_Result_Type_Not_Enough_Refresh
      : Result.Quick_Result_Type_Not_ChooseAuto;
    if (!config.autoNotFit) return { resultType: reason };
  }
  const reward = finishProject(player, best!);
  if (!reward) return { resultType: Result.Quick_Result_Type_Not_Enough_Money };
  return { ...findPartner(player, best!, reward), investmentInfo: projects.projectInfoVO(best!) };
}

/**
 * Looks for another player's project in the groups that the player has selected, and lists both projects together. If
 * there is none, offers the player's project to others, provided that its quality is high enough.
 */
function findPartner(
  player: Player,
  project: Project,
  paid: MessageBody<CmdItemVO>[],
): MessageBody<CmdInvestmentQuickResult> {
  const { config } = investorOf(player);
  refreshBotOffers(player);
  const offers = [...projects.invitationsFor(player), ...projects.offersFor(player)].sort((a, b) => b.order - a.order);
  for (const place of GROUPS.filter((one) => config.coopType.includes(one))) {
    const partner = offers.find((one) => isInGroup[place](player, projects.offerOwner(player, one)));
    if (!partner) continue;
    const { targetInfo, reward, specialReward, targetReward, extReward } = createJointListing(player, project, partner);
    return {
      resultType: Result.Quick_Result_Type_Success_Coop,
      coopType: [place],
      targetBaseInfo: targetInfo.baseInfo,
      targetNickName: targetInfo.nickname,
      reward: [...paid, ...reward, ...specialReward, ...targetReward, ...extReward],
    };
  }
  const isRare = project.order >= config.publishOrder;
  const publishType = isRare ? config.publishType.filter((place) => publishToGroup(player, project, place)) : [];
  return { resultType: Result.Quick_Result_Type_Success, reward: paid, publishType };
}

/** Offers a project to friends, the guild or the server. Returns false if the player has no such group. */
function publishToGroup(player: Player, project: Project, place: elistType): boolean {
  if (place === server) publishProject(player, project, 'street');
  else if (place === guild && guildOf(player)) publishProject(player, project, 'guild');
  else if (place === Friend) for (const friend of friendsOf(player)) inviteToJointListing(player, project, friend);
  return place === server || (place === guild ? guildOf(player) !== undefined : friendsOf(player).length > 0);
}

function requireValidConfig(config: CmdInvestmentQuickConfig | null): Investor['config'] {
  if (!config) throw new Refusal('没有这样的设置');
  const { autoChooseOrder, autoRefresh, autoNotFit, publishOrder, coopType, publishType } = config;
  const isFine =
    [autoChooseOrder, publishOrder].every((order) => PROJECT_QUALITIES.includes(order)) &&
    [coopType, publishType].every((places) => places.every((one, i) => one in isInGroup && places.indexOf(one) === i));
  if (!isFine) throw new Refusal('没有这样的设置');
  return { autoChooseOrder, autoRefresh, autoNotFit, publishOrder, coopType, publishType };
}

export const requestHandlers: Handlers = {
  [CmdCode.InvestmentQuickConfig]: (player) => ({ quickConfig: investorOf(player).config }),
  [CmdCode.InvestmentQuickConfigSave]: (player, { quickConfig }) => {
    const own = investorOf(player);
    own.config = requireValidConfig(quickConfig);
    return { quickConfig: own.config };
  },
  [CmdCode.InvestmentQuickStart]: (player) => {
    requireFeatureOpen(player, eOpenRefId.quickInvestor);
    requireProjectCapacity(player);
    const results = [settle(player)];
    fillAvailableProjects(player);
    return { results, info: availableProjectVOs(player) };
  },
};
