import { pickRandom } from '#framework/util/pickRandom';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdReceptionNegotiaveVO } from '#protocol/net';
import { DAY, HOUR } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { enemyTeam, fightBattle, scaleTeam, teamOf } from '#world/kit/battles';
import { deduct, type Goods, grant, resolveGoods } from '#world/kit/goods';
import { defineGuildDuty } from '#world/kit/guildLife';
import { guildOf, guildsOnServer, playersIn, requireGuild } from '#world/kit/guilds';
import { requirePlayer } from '#world/kit/people';
import { recordAction } from '#world/kit/recordAction';
import { resetDaily } from '#world/kit/resetDaily';
import type { Player } from '#world/Player';
import { endOf, nthOf } from '../FeastRules';
import {
  receptionBossRef,
  receptionNegotiaveAidCountRef,
  receptionNegotiaveCostRef,
  receptionNegotiaveRef,
} from '../tables';
import { blowOf, configOf, hallOf, type Run, reception, strongestBlow, TALKED, type Talk } from './receptionKit';

/** Number of attacks by the strongest player that end a negotiation. */
const BLOWS = 12;
/** Enemy team for guests who don't also appear as a boss. */
const OPPONENTS = 1802;

const rowOf = ({ rows }: Run, { refId }: Talk) => rows(receptionNegotiaveRef).find((row) => row.refId === refId)!;
const isOpen = (run: Run, talk: Talk): boolean =>
  talk.hp > 0 && run.player.world.clock.now() < endOf(talk, rowOf(run, talk));
const owes = (talk: Talk): boolean => talk.lastAttacker > 0 && !talk.isPaid;

const sign = (player: Player, playerId: number) =>
  playerId ? { playerId, nickname: requirePlayer(player.world, playerId).record.nickname } : undefined;

export function talkVO(player: Player, talk: Talk): MessageBody<CmdReceptionNegotiaveVO> {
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

/**
 * Creates a negotiation. Removes those that ended more than a day ago, unless a player can still claim the reward for
 * finding one.
 */
export function find(run: Run, refId: number, finder = run.player, guild = 0): Talk {
  const hall = hallOf(run);
  const { clock } = run.player.world;
  const hpMax = BLOWS * strongestBlow(run.player);
  const talk: Talk = {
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
  const isKept = (one: Talk): boolean =>
    endOf(one, rowOf(run, one)) + DAY > clock.now() ||
    (owes(one) && !requirePlayer(finder.world, one.finder).isNeighbour);
  hall.talks = [...hall.talks.filter(isKept), talk];
  return talk;
}

/** Negotiations that the player has found, and those that are shared with the player's guild. */
const talksOf = (run: Run): Talk[] => {
  const guild = guildOf(run.player)?.id;
  return hallOf(run).talks.filter(({ finder, guild: shared }) => finder === run.player.id || shared === guild);
};

function talkOf(run: Run, id: number | bigint): Talk {
  const talk = talksOf(run).find((one) => one.id === Number(id));
  if (!talk) throw new Refusal('客人已经走了');
  return talk;
}
function ownTalk(run: Run, id: number | bigint): Talk {
  const talk = talkOf(run, id);
  if (talk.finder !== run.player.id) throw new Refusal('这位客人不是你请来的');
  return talk;
}

/** Sends the state of a shared negotiation to the guild and to its finder, who may have left the guild. */
function tellTalk(run: Run, talk: Talk): void {
  const { activityId, player } = run;
  const { world } = player;
  const guild = guildsOnServer(player).find(({ id }) => id === talk.guild);
  for (const one of guild ? new Set([...playersIn(world, guild), requirePlayer(world, talk.finder)]) : [])
    one.tell(CmdCode.ReceptionNegotiaveShareBc, { activityId, negotiave: talkVO(one, talk) });
}

/** Returns true if the attack ended the negotiation. */
function strike(talk: Talk, by: Player, blow: number): boolean {
  talk.hp = Math.max(0, talk.hp - blow);
  if (talk.hp === 0) talk.lastAttacker = by.id;
  return talk.hp === 0;
}

export const aidOf = (run: Run) =>
  resetDaily(run.own.aid, run.player.world, { left: configOf(run).dailyAidCount, bought: 0 });

export const handlers: Handlers = {
  [CmdCode.ReceptionNegotiaveList]: reception.always((player, { activityId }, run) => ({
    activityId,
    negotiaves: talksOf(run)
      .filter((talk) => talk.finder === player.id || isOpen(run, talk))
      .map((talk) => talkVO(player, talk)),
  })),
  [CmdCode.ReceptionNegotiaveBattle]: reception.play((player, { activityId, id }, run) => {
    const talk = talkOf(run, id);
    if (!isOpen(run, talk)) throw new Refusal('这桩事已经谈完了');
    const row = rowOf(run, talk);
    const aid = aidOf(run);
    const isAid = talk.finder !== player.id;
    if (isAid && aid.left < 1) throw new Refusal('今天帮忙的次数用完了');
    const joined = talk.joins[player.id] ?? 0;
    deduct(player, resolveGoods(nthOf(run.rows(receptionNegotiaveCostRef), joined + 1)?.cost ?? ''));
    if (isAid) aid.left--;
    talk.joins[player.id] = joined + 1;
    const own = teamOf(player);
    const himself = run.rows(receptionBossRef).find(({ imgTalentBg }) => imgTalentBg === row.imgTalentBg);
    const { fighters, player: opponent } = enemyTeam(himself?.monsterRefId ?? OPPONENTS);
    const guest = { ...opponent, nickname: row.name, power: own.player.power };
    const result = fightBattle(player, scaleTeam({ fighters, player: guest }, own), own);
    const isLast = strike(talk, player, blowOf(player));
    recordAction(player, TALKED);
    tellTalk(run, talk);
    return {
      activityId,
      negotiave: talkVO(player, talk),
      result,
      lessAidCount: aid.left,
      rewards: grant(player, resolveGoods(row.joinReward)),
      lastRewards: isLast ? grant(player, resolveGoods(row.lastReward)) : [],
    };
  }),
  [CmdCode.ReceptionNegotiaveShare]: reception.play((player, { activityId, id }, run) => {
    const talk = ownTalk(run, id);
    talk.guild = requireGuild(player).id;
    tellTalk(run, talk);
    return { activityId, negotiave: talkVO(player, talk) };
  }),
  [CmdCode.ReceptionNegotiaveGetReward]: reception.always((player, { id }, run) => {
    const talk = ownTalk(run, id);
    if (!owes(talk)) throw new Refusal('这份谢礼现在不能领');
    talk.isPaid = true;
    return { negotiave: talkVO(player, talk), rewards: grant(player, resolveGoods(rowOf(run, talk).findReward)) };
  }),
  [CmdCode.ReceptionNegotiaveClose]: reception.always((_, { activityId, id }, run) => {
    const talk = ownTalk(run, id);
    if (isOpen(run, talk) || owes(talk)) throw new Refusal('这桩事还没有了结');
    const hall = hallOf(run);
    hall.talks = hall.talks.filter((one) => one !== talk);
    return { activityId, id };
  }),
  [CmdCode.ReceptionNegotiaveCountReward]: reception.always((_, { refId }, { talkGoals }) => ({
    refId,
    rewards: talkGoals.claim(refId),
  })),
  [CmdCode.ReceptionBuyAidCount]: reception.play((player, { activityId }, run) => {
    const aid = aidOf(run);
    deduct(player, resolveGoods(nthOf(run.rows(receptionNegotiaveAidCountRef), aid.bought + 1)!.cost));
    Object.assign(aid, { left: aid.left + 1, bought: aid.bought + 1 });
    return { activityId, AidCount: aid.left, AidBuyCount: aid.bought };
  }),
};

reception.owes((run): readonly Goods[] =>
  hallOf(run)
    .talks.filter((talk) => talk.finder === run.player.id && owes(talk))
    .flatMap((talk) => resolveGoods(rowOf(run, talk).findReward)),
);

// Bots in the player's guild

defineGuildDuty('receptionFind', 3 * DAY, (member, guild, [player], random) => {
  const [run] = reception.runs(player!);
  if (!run?.isOngoing) return;
  const events = run.rows(receptionNegotiaveRef);
  tellTalk(run, find(run, pickRandom(events, random)!.refId, member, guild.id));
});

/** Bots do 50 to 100% of the strongest player's damage. */
defineGuildDuty('receptionHelp', 8 * HOUR, (member, guild, [player], random) => {
  const [run] = reception.runs(player!);
  if (!run?.isOngoing) return;
  const talk = hallOf(run).talks.find((one) => one.guild === guild.id && isOpen(run, one));
  if (!talk) return;
  strike(talk, member, Math.ceil(strongestBlow(player!) * (0.5 + random() / 2)));
  tellTalk(run, talk);
});
