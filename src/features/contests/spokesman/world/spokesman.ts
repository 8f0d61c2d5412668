import { lendLooks, takeBackLooks } from '#features/account/player/world/looks';
import { profileMottoOf } from '#features/people/friend/world/person';
import { requireFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { CmdEnumActivityType, type CmdSpokesmanPlayerInfo, type CmdSpokesmanRankInfo } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import type { ActivityFile } from '#world/kit/activity/files';
import { outfitOf } from '#world/kit/clothes';
import { definePlayerState } from '#world/kit/defineState';
import { grant, resolveGoods } from '#world/kit/goods';
import { avatarLookOf, publicProfile, representativeBots, requirePlayer } from '#world/kit/people';
import type { RankingEntry } from '#world/kit/ranks';
import { resetDaily } from '#world/kit/resetDaily';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import { serversInArea } from '#world/servers';
import type { World } from '#world/world';
import { listHonours, wealthRankHonours } from '../SpokesmanRules';
import { spokesmanCountRef } from '../tables';
import { penaltyVOs, redPacketsAndPowerUses } from './spokesmanPowers';
import {
  addWealthPoints,
  createSpokesmanTerm,
  currentSpokesman,
  findSettlement,
  latestSpokesmanTerm,
  type SpokesmanTerm,
  wealthRanking,
  wealthState,
} from './wealth';

const BOW_REWARD = '1_200011_1';

const rewards = loadRows(spokesmanCountRef);

const ownOf = definePlayerState('spokesman', () => ({ day: 0, hasBowed: false, claimed: [] as number[] }));
const today = (player: Player) => resetDaily(ownOf(player), player.world, { hasBowed: false });

const servedBy = (player: Player): number =>
  wealthState(player).terms.filter(({ places }) => places[0]?.id === player.id).length;

/** Avatar frames, chat bubbles and titles that ranked players may wear during a term, by player id. */
function loansOf({ places }: SpokesmanTerm): Map<number, number[]> {
  const loans = places.map(({ id }, index): [number, number[]] => {
    const honours = wealthRankHonours(index + 1);
    return [id, honours ? listHonours(honours).map(([, look]) => look) : []];
  });
  return new Map(loans);
}

function lend({ world }: Player, term: SpokesmanTerm): void {
  const until = findSettlement(world, term.time, 1);
  for (const [id, looks] of loansOf(term)) lendLooks(requirePlayer(world, id), looks, until);
}

/** Takes back the previous term's avatar frames, chat bubbles and titles, except those won again for this term. */
function takeBack({ world }: Player, before: SpokesmanTerm, term: SpokesmanTerm): void {
  const kept = loansOf(term);
  for (const [id, looks] of loansOf(before)) {
    const over = looks.filter((look) => !kept.get(id)?.includes(look));
    takeBackLooks(requirePlayer(world, id), over);
  }
}

/**
 * Starts each term that is due: names the next spokesman and notifies the online players of the area, a group of
 * servers.
 */
function settle(anybody: Player): void {
  const { world, record } = anybody;
  const own = wealthState(anybody);
  if (!own.isDressed) lend(anybody, latestSpokesmanTerm(anybody));
  own.isDressed = true;
  for (;;) {
    const before = latestSpokesmanTerm(anybody);
    const time = findSettlement(world, before.time, 1);
    if (time > world.clock.now()) return;
    const term = createSpokesmanTerm(anybody, time, own.points);
    takeBack(anybody, before, term);
    lend(anybody, term);
    own.terms.push(term);
    own.points = {};
    const group = serversInArea(record.serverId);
    for (const player of world.online())
      if (group.includes(player.record.serverId))
        player.tell(CmdCode.SpokesmanSettlementBc, { curInfo: inOffice(player) });
  }
}

const shown = (player: Player, score: number, clothes = outfitOf(player)): MessageBody<CmdSpokesmanPlayerInfo> => {
  const card = publicProfile(player);
  const look = { ...avatarLookOf(player), clothingRefIds: [...clothes], declaration: profileMottoOf(player) };
  return { ...card, ...look, playerName: card.nickname, score };
};

function firstOf(
  { world }: Player,
  { places: [first], clothes }: SpokesmanTerm,
): MessageBody<CmdSpokesmanPlayerInfo> | undefined {
  return first && shown(requirePlayer(world, first.id), first.score, clothes);
}
const inOffice = (player: Player): MessageBody<CmdSpokesmanPlayerInfo> | undefined =>
  firstOf(player, latestSpokesmanTerm(player));

/** Returns page `index` of a ranking, counted from 1, and the requesting player's own entry. */
function page(player: Player, places: readonly RankingEntry[], index: number, size: number) {
  const row = (place: RankingEntry, at: number): MessageBody<CmdSpokesmanRankInfo> => ({
    rank: at + 1,
    score: place.score,
    playerInfo: shown(requirePlayer(player.world, place.id), place.score),
  });
  const own = places.findIndex(({ id }) => id === player.id);
  const from = (Math.max(1, index) - 1) * size;
  return {
    playerInfo: places.slice(from, from + size).map((place, at) => row(place, from + at)),
    myInfo: own >= 0 ? row(places[own]!, own) : { rank: -1, score: 0, playerInfo: shown(player, 0) },
  };
}

export const requestHandlers: Handlers = {
  [CmdCode.SpokesmanInfo]: (player) => {
    settle(player);
    return {
      ...redPacketsAndPowerUses(player),
      vos: penaltyVOs(player),
      countRefs: ownOf(player).claimed,
      wish: today(player).hasBowed,
      serveCount: servedBy(player),
      curInfo: inOffice(player),
      serverIds: serversInArea(player.record.serverId),
      nextSettlementTime: findSettlement(player.world, latestSpokesmanTerm(player).time, 1),
    };
  },
  [CmdCode.SpokesmanHistory]: (player) => ({
    historyInfos: wealthState(player).terms.flatMap((term) => {
      const playerInfo = firstOf(player, term);
      return playerInfo ? { time: term.time, playerInfo, cur: term === latestSpokesmanTerm(player) } : [];
    }),
  }),
  [CmdCode.SpokesmanRank]: (player, { index, pageSize }) =>
    page(player, wealthRanking(player, wealthState(player).points), index, pageSize),
  [CmdCode.SpokesmanHistoryRank]: (player, { time, index, pageSize }) => {
    const term = wealthState(player).terms.find((one) => one.time === Number(time));
    return page(player, term?.places ?? [], index, pageSize);
  },
  [CmdCode.SpokesmanReward]: (player, { refId }) => {
    const row = rewards.get(refId);
    const { claimed } = ownOf(player);
    if (!row || claimed.includes(refId) || servedBy(player) < row.count) throw new Refusal('这份奖励还不能领');
    claimed.push(refId);
    return { rewards: grant(player, resolveGoods(row.reward)) };
  },
  [CmdCode.SpokesmanWish]: (player) => {
    requireFeatureOpen(player, eOpenRefId.spokesman);
    const spokesman = currentSpokesman(player);
    if (!spokesman || spokesman === player) throw new Refusal('现在没有人可以膜拜');
    if (today(player).hasBowed) throw new Refusal('今天已经膜拜过了');
    ownOf(player).hasBowed = true;
    return { rewards: grant(player, resolveGoods(BOW_REWARD)) };
  },
};

/** Design tables that contain the kind of a contest (column `type`). Other activities give no wealth points. */
const CONTEST_KIND_TABLES: Partial<Record<CmdEnumActivityType, string>> = {
  [CmdEnumActivityType.RankActivity]: 'rankActivityRef',
  [CmdEnumActivityType.kfRankActivity]: 'kfRankActivityConfigRef',
};

function contestOf({ type, tables }: ActivityFile): number {
  const rows = tables[CONTEST_KIND_TABLES[CmdEnumActivityType[type]] ?? ''] as
    | readonly { readonly type: number }[]
    | undefined;
  return rows?.[0]?.type ?? 0;
}

export function start(world: World): void {
  world.events.on('ranked', ({ player, file }, places) =>
    addWealthPoints(wealthState(player).points, contestOf(file), places),
  );
  world.clock.each('hour', () => {
    for (const elder of representativeBots(world)) settle(elder);
  });
}
