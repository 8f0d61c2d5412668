import { isFeatureOpen, requireFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { EInvestLogType } from '#framework/enums/investment';
import { PurchaseAuthority } from '#framework/enums/shops';
import { CmdCode } from '#protocol/codes';
import { CmdPayType, InvestState } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { countList } from '#world/kit/counts';
import { createBuyHandler } from '#world/kit/createBuyHandler';
import { deduct, grant, resolveGoods } from '#world/kit/goods';
import { requireGuild } from '#world/kit/guilds';
import { talentOf, talentsOf } from '#world/kit/partners';
import { purchaseConditions } from '#world/kit/purchaseConditions';
import { registerSeller } from '#world/kit/sellers';
import type { Player } from '#world/Player';
import { serversInArea } from '#world/servers';
import type { World } from '#world/world';
import { InvestRefMgr } from '../InvestRefMgr';
import {
  battleVO,
  broadcastPoints,
  cityVOs,
  holdingEntryVO,
  investPlayerVO,
  pointOutputVOs,
  pointVO,
  teamNumberOf,
  teamVO,
  warPartnerVOs,
} from './war/messages';
import { attackPoint, HoldingEvent, occupy, pointOfTeam, releasePoint, requirePoint } from './war/points';
import { guildRanking, guildRankPage, lastWarRanks, playerRanking, playerRankPage } from './war/ranks';
import { hasTakenRankReward, type RankRewardKind, takeRankReward, unclaimedRankReward } from './war/rewards';
import { checkGift, give, strongholdVO } from './war/strongholds';
import { attacksLeftOf, changeAttacks, fighterOf, investState, type Team, townConditionsOf, warOf } from './war/war';

const refs = InvestRefMgr.it;

function requireFight(player: Player): void {
  requireFeatureOpen(player, eOpenRefId.Invest);
  if (investState(player.world) !== InvestState.fight) throw new Refusal('现在是休战时间');
}

const isAtPeace = ({ world }: Player): boolean => [InvestState.ready, InvestState.show].includes(investState(world));

/** Finds one of the player's saved teams, or refuses the request. */
function requireTeam(player: Player, id: number | bigint): Team {
  const team = teamNumberOf(player, id);
  const partners = fighterOf(player).teams[team];
  if (!partners) throw new Refusal('这支队伍还没有组好');
  return { player, team, partners, guild: requireGuild(player).id };
}

function saveTeam(player: Player, id: number | bigint, partners: readonly number[]) {
  requireFeatureOpen(player, eOpenRefId.Invest);
  const { teamCount, teamLimit } = refs.getConfig();
  const { teams } = fighterOf(player);
  const team = teamNumberOf(player, id);
  if (!(Number.isInteger(team) && team >= 1 && team <= teamCount)) throw new Refusal('没有这支队伍');
  const isWhole = partners.length >= 1 && partners.length <= teamLimit && new Set(partners).size === partners.length;
  if (!isWhole || partners.some((one) => !talentOf(player, one))) throw new Refusal('这支队伍还没有组好');
  const isAway = (one: number): boolean => warPartnerVOs(player, [one]).some(({ pointId }) => pointId! > 0);
  if (pointOfTeam(player, team) || partners.some(isAway)) throw new Refusal('有伙伴正守着据点');
  const before = teams[team] ?? [];
  const changed = Object.keys(teams)
    .map(Number)
    .filter((other) => teams[other]!.some((one) => partners.includes(one)));
  for (const other of changed) teams[other] = teams[other]!.filter((one) => !partners.includes(one));
  teams[team] = [...partners];
  return {
    talentInfos: warPartnerVOs(player, [...new Set([...before, ...partners])]),
    teamInfos: [...new Set([...changed, team])].map((one) => teamVO(player, one, teams[one]!)),
  };
}

function buyAttacks(player: Player) {
  requireFeatureOpen(player, eOpenRefId.Invest);
  const { today } = fighterOf(player);
  const row = refs.getAtkBuyCountRef(today.bought + 1);
  if (!row) throw new Refusal('今天的次数买完了');
  const { atkCount } = refs.getConfig();
  if (talentsOf(player).every(({ talentRefId }) => attacksLeftOf(player, talentRefId!).count >= atkCount)) {
    throw new Refusal('伙伴们都歇够了');
  }
  deduct(player, resolveGoods(row.cost));
  today.bought++;
  changeAttacks(
    player,
    talentsOf(player).map(({ talentRefId }) => talentRefId!),
    row.recCount,
  );
  return { atkBuyCount: today.bought, talentInfos: warPartnerVOs(player) };
}

function withdraw(player: Player, pointId: number) {
  requireFight(player);
  const row = requirePoint(pointId);
  if (warOf(player).holds[pointId]?.player !== player.id) throw new Refusal('这里不是你的据点');
  const weather = refs.getWeatherRef(townConditionsOf(player, row.cityId).weather);
  if (weather?.cancel === 0) throw new Refusal(`${weather.name}天，谁也走不了`);
  releasePoint(player, pointId, { type: HoldingEvent.withdrawn });
  broadcastPoints(player, [pointId]);
  return { vo: pointVO(player, pointId) };
}

function donate(player: Player, pointId: number, itemId: number, count: number) {
  requireFeatureOpen(player, eOpenRefId.Invest);
  if (isAtPeace(player)) throw new Refusal('开战之后再来吧');
  if (!(Number.isInteger(count) && count >= 1)) throw new Refusal('数量不对');
  const guild = requireGuild(player);
  const goods = { id: itemId, count };
  checkGift(pointId, itemId);
  deduct(player, [goods]);
  give(player, guild, pointId, goods);
  return { vo: strongholdVO(player.world, guild, pointId) };
}

function claim(player: Player, kind: RankRewardKind) {
  if (investState(player.world) !== InvestState.show) throw new Refusal('周一才能领取名次奖励');
  if (unclaimedRankReward(player, kind).length === 0) throw new Refusal('没有可以领取的奖励');
  return { reward: grant(player, takeRankReward(player, kind)) };
}

const packs = refs.getShopRefs();
const buyPack = createBuyHandler(
  packs
    .filter(({ productId }) => productId === 0)
    .map(({ refId, reward, cost, count }) => ({ id: refId, item: reward, price: cost, amount: count })),
);
const shopInfo = (player: Player, refId: number) => ({ refId, count: fighterOf(player).today.packs[refId] ?? 0 });

export const requestHandlers: Handlers = {
  [CmdCode.InvestInfo]: (player) => {
    const fighter = fighterOf(player);
    const { teams, today, hostile } = fighter;
    fighter.isListening = true;
    const { holds } = warOf(player);
    const own = Object.keys(holds)
      .map(Number)
      .filter((id) => holds[id]!.player === player.id);
    const others = Object.keys(hostile).flatMap((id) => player.world.players.get(Number(id)) ?? []);
    return {
      state: investState(player.world),
      serverIds: serversInArea(player.record.serverId),
      talentInfos: warPartnerVOs(player),
      teamInfos: Object.entries(teams).map(([team, partners]) => teamVO(player, Number(team), partners)),
      pointInfo: own.map((id) => pointVO(player, id)),
      hostilityList: others.map((one) => investPlayerVO(player, one)),
      shopInfo: countList(today.packs, 'count'),
      outputInfos: pointOutputVOs(player),
      atkBuyCount: today.bought,
      rankReward: hasTakenRankReward(player, 'player'),
      guildRankReward: hasTakenRankReward(player, 'guild'),
    };
  },
  [CmdCode.InvestAllCity]: (player) => ({ vos: cityVOs(player) }),
  [CmdCode.InvestCityPointInfo]: (player) => ({
    vos: refs
      .getCityRefs()
      .flatMap(({ refId }) => refs.getPointRefByCityId(refId).map((row) => pointVO(player, row.refId))),
  }),
  [CmdCode.InvestGuildInfo]: (player) => {
    const guild = requireGuild(player);
    return { vos: refs.getGuildPointRefs().map(({ pointId }) => strongholdVO(player.world, guild, pointId)) };
  },
  [CmdCode.InvestSaveTeam]: (player, { id, talentId }) => saveTeam(player, id, talentId),
  [CmdCode.InvestBreakupTeam]: (player, { id }) => {
    const { team } = requireTeam(player, id);
    if (pointOfTeam(player, team)) throw new Refusal('队伍正守着据点，先撤回来吧');
    delete fighterOf(player).teams[team];
    return {};
  },
  [CmdCode.InvestBuyAtkCount]: buyAttacks,
  [CmdCode.InvestOccupy]: (player, { pointId, teamId, coin }) => {
    requireFight(player);
    const team = requireTeam(player, teamId);
    occupy(team, pointId, Number(coin));
    const outputInfo = pointOutputVOs(player).find(({ refId }) => refId === pointId)!;
    return { talentInfos: warPartnerVOs(player, team.partners), vo: pointVO(player, pointId), outputInfo };
  },
  [CmdCode.InvestRepel]: (player, { pointId, teamId, coin }) => {
    requireFight(player);
    const team = requireTeam(player, teamId);
    const battle = attackPoint(team, pointId, Number(coin));
    const vo = pointVO(player, pointId);
    return { talentInfos: warPartnerVOs(player, team.partners), vo, battleLog: battleVO(player, battle), teamId };
  },
  [CmdCode.InvestEvacuation]: (player, { pointId }) => withdraw(player, pointId),
  [CmdCode.InvestDonate]: (player, { pointRefId, itemRefId, count }) => donate(player, pointRefId, itemRefId, count),
  [CmdCode.InvestShopBuy]: (player, { refId, count }) => {
    requireFeatureOpen(player, eOpenRefId.Invest);
    if (isAtPeace(player)) throw new Refusal('开战之后再来吧');
    const reward = buyPack(player, fighterOf(player).today.packs, refId, count);
    return { shopInfo: shopInfo(player, refId), reward };
  },

  [CmdCode.InvestRankInfo]: (player, page) => playerRankPage(player, playerRanking(player), page),
  [CmdCode.InvestGuildRankInfo]: (player, page) => guildRankPage(player, guildRanking(player), page),
  [CmdCode.InvestLastWeekRank]: (player, page) => playerRankPage(player, warOf(player).result?.players ?? [], page),
  [CmdCode.InvestLastWeekGuildRank]: (player, page) => guildRankPage(player, warOf(player).result?.guilds ?? [], page),
  [CmdCode.InvestRankReward]: (player) => claim(player, 'player'),
  [CmdCode.InvestGuildRankReward]: (player) => claim(player, 'guild'),

  [CmdCode.InvestLog]: (player, { type }) => {
    const { battles, log } = fighterOf(player);
    if (type === EInvestLogType.Invest) return { investLog: log.map((entry) => holdingEntryVO(player, entry)) };
    const all = (list: typeof battles) => list.map((battle) => battleVO(player, battle));
    return type === EInvestLogType.My ? { personalLog: all(battles) } : { globalLog: all(warOf(player).battles) };
  },
  [CmdCode.InvestRead]: (player) => {
    for (const entry of fighterOf(player).log) entry.read = true;
    return {};
  },
};

registerSeller(CmdPayType.investType, {
  find: ({ param }) => refs.getShopRef(Number(param)),
  check: (player, { param, productId }) => {
    const row = refs.getShopRef(Number(param));
    const isOpen = isFeatureOpen(player, eOpenRefId.Invest) && !isAtPeace(player);
    return row?.productId === productId && isOpen && shopInfo(player, row.refId).count < row.count;
  },
  deliver(player, { param }) {
    const { refId, reward } = refs.getShopRef(Number(param))!;
    const { today } = fighterOf(player);
    today.packs[refId] = (today.packs[refId] ?? 0) + 1;
    player.tell(CmdCode.InvestShopChargeBc, {
      shopInfo: shopInfo(player, refId),
      reward: grant(player, resolveGoods(reward)),
    });
  },
});

purchaseConditions[PurchaseAuthority.investRank] = (player, last) => {
  const { player: place } = lastWarRanks(player);
  return place > 0 && place <= Number(last);
};

export function start(world: World): void {
  // Withdraw all teams of the player: only guild members can hold map points.
  world.events.on('leftGuild', (player) => {
    const { holds } = warOf(player);
    const own = Object.keys(holds)
      .map(Number)
      .filter((id) => holds[id]!.player === player.id);
    for (const id of own) releasePoint(player, id, { type: HoldingEvent.withdrawn });
    if (own.length === 0) return;
    player.tell(CmdCode.InvestPointBc, { vos: own.map((id) => pointVO(player, id)) });
    broadcastPoints(player, own);
  });
}
