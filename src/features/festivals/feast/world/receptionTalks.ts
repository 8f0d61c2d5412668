import { pickRandom } from '#framework/util/pickRandom';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdReceptionNegotiaveVO } from '#protocol/net';
import { DAY, HOUR } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { enemyTeam, fightBattle, scaleTeam, teamOf } from '#world/kit/battles';
import { deduct, type Goods, grant, resolveGoods } from '#world/kit/goods';
import { defineGuildBotHabit } from '#world/kit/guildLife';
import { guildOf, guildsOnServer, playersInGuild, requireGuild } from '#world/kit/guilds';
import { requirePlayer } from '#world/kit/people';
import { recordAction } from '#world/kit/recordAction';
import { resetDaily } from '#world/kit/resetDaily';
import type { Player } from '#world/Player';
import { negotiationEnd, nthPriceRow } from '../FeastRules';
import {
  receptionBossRef,
  receptionNegotiaveAidCountRef,
  receptionNegotiaveCostRef,
  receptionNegotiaveRef,
} from '../tables';
import {
  attackDamage,
  type FeastRun,
  feastConfigOf,
  feastStateOf,
  maxAttackDamage,
  NEGOTIATION_ACTION,
  type NegotiationState,
  reception,
} from './receptionKit';

/** Number of attacks that the strongest player would need to win a negotiation alone. */
const ATTACKS_PER_NEGOTIATION = 12;
/** Enemy team in negotiations. Guests who also appear as a boss have their own team instead. */
const DEFAULT_ENEMY_TEAM = 1802;

const rowOf = ({ rows }: FeastRun, { refId }: NegotiationState) =>
  rows(receptionNegotiaveRef).find((row) => row.refId === refId)!;
const isOpen = (run: FeastRun, talk: NegotiationState): boolean =>
  talk.hp > 0 && run.player.world.clock.now() < negotiationEnd(talk, rowOf(run, talk));
const hasUnpaidFinder = (talk: NegotiationState): boolean => talk.lastAttacker > 0 && !talk.isPaid;

const sign = (player: Player, playerId: number) =>
  playerId ? { playerId, nickname: requirePlayer(player.world, playerId).record.nickname } : undefined;

/** Converts a negotiation to its message for `player`. `joinCount` is the number of times this player took part. */
export function serializeNegotiation(player: Player, talk: NegotiationState): MessageBody<CmdReceptionNegotiaveVO> {
  const { createTime, finder, guild, hp, hpMax, id, isPaid: reward, joins, lastAttacker, refId } = talk;
  return {
    id,
    refId,
    hp,
    hpMax,
    createTime,
    reward,
    share: guild > 0,
    joinCount: joins[player.id] ?? 0,
    lastAttacker: sign(player, lastAttacker),
    player: sign(player, finder),
  };
}

/** Starts a negotiation. Also removes those that ended more than a day ago and have no unclaimed reward. */
export function createNegotiation(run: FeastRun, refId: number, finder = run.player, guild = 0): NegotiationState {
  const hall = feastStateOf(run);
  const { clock } = run.player.world;
  const hpMax = ATTACKS_PER_NEGOTIATION * maxAttackDamage(run.player);
  const talk: NegotiationState = {
    id: ++hall.lastId,
    refId,
    finder: finder.id,
    createTime: clock.now(),
    hpMax,
    hp: hpMax,
    guild,
    joins: {},
    lastAttacker: 0,
    isPaid: false,
  };
  const isKept = (one: NegotiationState): boolean =>
    negotiationEnd(one, rowOf(run, one)) + DAY > clock.now() ||
    (hasUnpaidFinder(one) && !requirePlayer(finder.world, one.finder).isNeighbour);
  hall.talks = [...hall.talks.filter(isKept), talk];
  return talk;
}

/** Negotiations that the player has found, and those that are shared with the player's guild. */
const talksOf = (run: FeastRun): NegotiationState[] => {
  const guild = guildOf(run.player)?.id;
  return feastStateOf(run).talks.filter(({ finder, guild: shared }) => finder === run.player.id || shared === guild);
};

function talkOf(run: FeastRun, id: number | bigint): NegotiationState {
  const talk = talksOf(run).find((one) => one.id === Number(id));
  if (!talk) throw new Refusal('客人已经走了');
  return talk;
}
function ownTalk(run: FeastRun, id: number | bigint): NegotiationState {
  const talk = talkOf(run, id);
  if (talk.finder !== run.player.id) throw new Refusal('这位客人不是你请来的');
  return talk;
}

/** Sends a shared negotiation to the guild, and to the player who shared it, even after leaving the guild. */
function broadcastNegotiation(run: FeastRun, talk: NegotiationState): void {
  const { activityId, player } = run;
  const { world } = player;
  const guild = guildsOnServer(player).find(({ id }) => id === talk.guild);
  for (const one of guild ? new Set([...playersInGuild(world, guild), requirePlayer(world, talk.finder)]) : [])
    one.tell(CmdCode.ReceptionNegotiaveShareBc, { activityId, negotiave: serializeNegotiation(one, talk) });
}

/** Reduces the guest's patience by `blow`. Returns true if that ended the negotiation. */
function damageGuest(talk: NegotiationState, by: Player, blow: number): boolean {
  talk.hp = Math.max(0, talk.hp - blow);
  if (talk.hp === 0) talk.lastAttacker = by.id;
  return talk.hp === 0;
}

/** Today's help for negotiations of other guild members: how many times are `left`, how many were `bought`. */
export const dailyAidOf = (run: FeastRun) =>
  resetDaily(run.own.aid, run.player.world, { left: feastConfigOf(run).dailyAidCount, bought: 0 });

export const requestHandlers: Handlers = {
  [CmdCode.ReceptionNegotiaveList]: reception.always((player, { activityId }, run) => ({
    activityId,
    negotiaves: talksOf(run)
      .filter((talk) => talk.finder === player.id || isOpen(run, talk))
      .map((talk) => serializeNegotiation(player, talk)),
  })),
  [CmdCode.ReceptionNegotiaveBattle]: reception.play((player, { activityId, id }, run) => {
    const talk = talkOf(run, id);
    if (!isOpen(run, talk)) throw new Refusal('这桩事已经谈完了');
    const row = rowOf(run, talk);
    const aid = dailyAidOf(run);
    const isAid = talk.finder !== player.id;
    if (isAid && aid.left < 1) throw new Refusal('今天帮忙的次数用完了');
    const joined = talk.joins[player.id] ?? 0;
    deduct(player, resolveGoods(nthPriceRow(run.rows(receptionNegotiaveCostRef), joined + 1)?.cost ?? ''));
    if (isAid) aid.left--;
    talk.joins[player.id] = joined + 1;
    const own = teamOf(player);
    const himself = run.rows(receptionBossRef).find(({ imgTalentBg }) => imgTalentBg === row.imgTalentBg);
    const { fighters, player: opponent } = enemyTeam(himself?.monsterRefId ?? DEFAULT_ENEMY_TEAM);
    const guest = { ...opponent, nickname: row.name, power: own.player.power };
    const result = fightBattle(player, scaleTeam({ fighters, player: guest }, own), own);
    const isLast = damageGuest(talk, player, attackDamage(player));
    recordAction(player, NEGOTIATION_ACTION);
    broadcastNegotiation(run, talk);
    return {
      activityId,
      negotiave: serializeNegotiation(player, talk),
      result,
      lessAidCount: aid.left,
      rewards: grant(player, resolveGoods(row.joinReward)),
      lastRewards: isLast ? grant(player, resolveGoods(row.lastReward)) : [],
    };
  }),
  [CmdCode.ReceptionNegotiaveShare]: reception.play((player, { activityId, id }, run) => {
    const talk = ownTalk(run, id);
    talk.guild = requireGuild(player).id;
    broadcastNegotiation(run, talk);
    return { activityId, negotiave: serializeNegotiation(player, talk) };
  }),
  [CmdCode.ReceptionNegotiaveGetReward]: reception.always((player, { id }, run) => {
    const talk = ownTalk(run, id);
    if (!hasUnpaidFinder(talk)) throw new Refusal('这份谢礼现在不能领');
    talk.isPaid = true;
    return {
      negotiave: serializeNegotiation(player, talk),
      rewards: grant(player, resolveGoods(rowOf(run, talk).findReward)),
    };
  }),
  [CmdCode.ReceptionNegotiaveClose]: reception.always((_, { activityId, id }, run) => {
    const talk = ownTalk(run, id);
    if (isOpen(run, talk) || hasUnpaidFinder(talk)) throw new Refusal('这桩事还没有了结');
    const hall = feastStateOf(run);
    hall.talks = hall.talks.filter((one) => one !== talk);
    return { activityId, id };
  }),
  [CmdCode.ReceptionNegotiaveCountReward]: reception.always((_, { refId }, { talkGoals }) => ({
    refId,
    rewards: talkGoals.claim(refId),
  })),
  [CmdCode.ReceptionBuyAidCount]: reception.play((player, { activityId }, run) => {
    const aid = dailyAidOf(run);
    deduct(player, resolveGoods(nthPriceRow(run.rows(receptionNegotiaveAidCountRef), aid.bought + 1)!.cost));
    Object.assign(aid, { left: aid.left + 1, bought: aid.bought + 1 });
    return { activityId, AidCount: aid.left, AidBuyCount: aid.bought };
  }),
};

reception.owes((run): readonly Goods[] =>
  feastStateOf(run)
    .talks.filter((talk) => talk.finder === run.player.id && hasUnpaidFinder(talk))
    .flatMap((talk) => resolveGoods(rowOf(run, talk).findReward)),
);

// Bots of the player's guild find difficult guests and help in negotiations

defineGuildBotHabit('receptionFind', 3 * DAY, (member, guild, [player], random) => {
  const [run] = reception.runs(player!);
  if (!run?.isOngoing) return;
  const events = run.rows(receptionNegotiaveRef);
  broadcastNegotiation(run, createNegotiation(run, pickRandom(events, random)!.refId, member, guild.id));
});

/** Bots help the guild to persuade difficult guests. Each attack has 50 to 100% of the strongest player's damage. */
defineGuildBotHabit('receptionHelp', 8 * HOUR, (member, guild, [player], random) => {
  const [run] = reception.runs(player!);
  if (!run?.isOngoing) return;
  const talk = feastStateOf(run).talks.find((one) => one.guild === guild.id && isOpen(run, one));
  if (!talk) return;
  damageGuest(talk, member, Math.ceil(maxAttackDamage(player!) * (0.5 + random() / 2)));
  broadcastNegotiation(run, talk);
});
