import { interactionOptionRef, interactionRef } from '#data/ref/tables/tables';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdPrankHistoryVO, CmdPrankInfo } from '#protocol/net';
import { DAY, HOUR } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { countList } from '#world/kit/counts';
import { definePlayerState } from '#world/kit/defineState';
import { latestFlowers } from '#world/kit/flowers';
import { blockedPlayersOf, requireNotBlocked } from '#world/kit/friends';
import { defineBotHabit } from '#world/kit/habits';
import { competitorsOnServer, publicProfile, REGULAR_BOTS_PER_SERVER, requirePlayer } from '#world/kit/people';
import { recordAction } from '#world/kit/recordAction';
import { resetDaily } from '#world/kit/resetDaily';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';

const deeds = loadRows(interactionRef);
const options = loadRows(interactionOptionRef);

const PRANK_DURATION = HOUR;
const MAX_VISITS = 20;
/** Pranks that bots play, as ids in `InteractionOptionRef`. */
const [EGG, CLOUD] = [11, 12];
/** Value of `type` in `PrankQuery` requests for the history of pranks. Other values request the history of flowers. */
const PRANK_HISTORY = 2;

interface Visit {
  readonly playerId: number;
  /** Kind of prank, see `ePrank`. Entries in the history of flowers have 0 here. */
  readonly refId: number;
  readonly time: number;
}

interface Pranks {
  /** Latest prank that was played on the player. It may have ended already. */
  last: { readonly prankOptId: number; readonly startTime: number; readonly endTime: number } | null;
  /** Whether the player was offline during the latest prank. The client then shows the prank after the next login. */
  isNews: boolean;
  visits: Visit[];
  /** Number of pranks that the player has played on others on the day `day`, by kind of prank. */
  done: { day: number; counts: Record<number, number> };
}

const pranks = definePlayerState<Pranks>('pranks', () => ({
  last: null,
  isNews: false,
  visits: [],
  done: { day: 0, counts: {} },
}));

const countPranksToday = (player: Player): Record<number, number> =>
  resetDaily(pranks(player).done, player.world, { counts: {} }).counts;

const publicPrankInfo = (player: Player): MessageBody<CmdPrankInfo> => ({
  targetId: player.id,
  ...pranks(player).last,
});

/** Current prank on a player, which others see beside the player's messages. Null after it has ended. */
export function currentPrankOn(player: Player): Pranks['last'] {
  const { last } = pranks(player);
  return last && player.world.clock.now() < last.endTime ? last : null;
}

const ownPrankInfo = (player: Player): MessageBody<CmdPrankInfo> => ({
  ...publicPrankInfo(player),
  counts: countList(countPranksToday(player), 'dailyCount'),
  loginShow: pranks(player).isNews,
});

function playPrank(joker: Player, target: Player, prankOptId: number): void {
  const own = pranks(target);
  const time = target.world.clock.now();
  own.last = { prankOptId, startTime: time, endTime: time + PRANK_DURATION };
  own.visits = [{ playerId: joker.id, refId: options.get(prankOptId)!.operateRefId, time }, ...own.visits].slice(
    0,
    MAX_VISITS,
  );
  own.isNews = !target.isOnline;
  for (const player of competitorsOnServer(target.world, target.record.serverId)) {
    if (player.isOnline) {
      player.tell(CmdCode.PlayerPrankBc, { prank: player === target ? ownPrankInfo(player) : publicPrankInfo(target) });
    }
  }
}

/**
 * Every day, one bot plays a prank on each player of its server, except on new players and on players who have blocked
 * the bot.
 */
defineBotHabit('prank', REGULAR_BOTS_PER_SERVER * DAY, (neighbour, players, random) => {
  for (const player of players) {
    const isNew = player.record.registerTime > player.world.clock.now() - DAY;
    if (!isNew && !blockedPlayersOf(player).includes(neighbour))
      playPrank(neighbour, player, random() < 0.5 ? EGG : CLOUD);
  }
});

const flowersFor = (player: Player): Visit[] =>
  latestFlowers(player)
    .map(({ playerId, sendTime }) => ({ playerId, refId: 0, time: sendTime }))
    .sort((a, b) => b.time - a.time);

function createHistoryEntry({ world }: Player, { playerId, refId, time }: Visit): MessageBody<CmdPrankHistoryVO> {
  const card = publicProfile(requirePlayer(world, playerId));
  return { baseInfo: card, guildName: card.guildName, refId, time };
}

export const requestHandlers: Handlers = {
  [CmdCode.PrankOther]: (player, { targetId, prankOptId }) => {
    const target = requirePlayer(player.world, targetId);
    const deed = deeds.get(options.get(prankOptId)?.operateRefId ?? 0);
    const today = countPranksToday(player);
    if (!deed || target === player) throw new Refusal('这个玩笑开不成');
    requireNotBlocked(player, target);
    const done = today[deed.refId] ?? 0;
    if (done >= deed.dailyCount) throw new Refusal('今天的玩笑开够了，明天再来吧');
    today[deed.refId] = done + 1;
    playPrank(player, target, prankOptId);
    recordAction(player, 'prank', 1, targetId);
    return { prank: ownPrankInfo(player) };
  },
  [CmdCode.PrankQuery]: (player, { type }) => ({
    history: (type === PRANK_HISTORY ? pranks(player).visits : flowersFor(player)).map((visit) =>
      createHistoryEntry(player, visit),
    ),
  }),
};

export function start(world: World): void {
  // After a reconnect, the client doesn't receive the player's profile: send the prank separately.
  world.events.on('entered', (player) => {
    if (pranks(player).isNews) player.tell(CmdCode.PlayerPrankBc, { prank: ownPrankInfo(player) });
  });
  world.events.on('profile', (player, record) => {
    record.prank = ownPrankInfo(player);
    pranks(player).isNews = false;
  });
}
