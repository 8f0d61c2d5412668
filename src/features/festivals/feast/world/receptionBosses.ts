/*
 * Runs the visits of the feast's bosses: attacks by players and bots, plunders of score between
 * players, the purchases that go with them, and the reward mails at the end. Each visit is a
 * `BossVisit` in the area's shared state, which `latestVisitOf` creates when it is first needed.
 * Requests that attack or plunder get it through `requireCurrentVisit`, change it in place, add a
 * log entry and then broadcast the result. Hit points and scores are both measured against the
 * strongest player's attack at the moment of creation. Finished visits stay in the state for a
 * while, because the mails are worked out from their scores.
 */
import { sendMail } from '#features/people/email/world/email';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdReceptionBossScoreLog, CmdReceptionBossVO } from '#protocol/net';
import { DAY, MINUTE, SECOND } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { enemyTeam, fightBattle, fightWithOutcome, scaleTeam, teamOf } from '#world/kit/battles';
import { createSeededRandom } from '#world/kit/chance';
import { deduct, grant, ownedCount, resolveGoods } from '#world/kit/goods';
import { defineBotHabit } from '#world/kit/habits';
import { powerOf } from '#world/kit/partners';
import { avatarLookOf, playersInArea, playersOnServer, requirePlayer } from '#world/kit/people';
import { defineRepeatingEvent } from '#world/kit/timeline';
import type { Player } from '#world/Player';
import {
  bossVisitTimes,
  canAvenge,
  findBossRankReward,
  isBossPresent,
  nthPriceRow,
  PLUNDER_LOG_TYPE,
  strengtheningFactor,
} from '../FeastRules';
import {
  receptionBossCDCountRef,
  receptionBossLootCountRef,
  receptionBossRankRef,
  receptionBossRef,
  receptionStrengtheningCountRef,
} from '../tables';
import {
  attackDamage,
  type BossVisit,
  type FeastRun,
  feastConfigOf,
  feastStateOf,
  maxAttackDamage,
  reception,
} from './receptionKit';

/** Boss hit points = this number × damage of the strongest player's attack × number of servers with players. */
const ATTACKS_PER_BOSS = 40;
/** Score for an attack by the strongest player. Other attacks get score in proportion to their damage. */
const ATTACK_SCORE = 100;
/**
 * Average damage of a bot's attack, relative to the strongest player's. `EAGER` bots defeat a boss without the help of
 * players, `TIRED` bots don't. `EAGER_FOR`: share of boss visits with `EAGER` bots.
 */
const [EAGER, TIRED] = [1.15, 0.8];
const EAGER_FOR = 0.75;
/**
 * Limits only the list sent to the client. A player's own rank and the reward mails use the full
 * ranking.
 */
const MAX_BOSS_RANK_ROWS = 50;
/**
 * Log type of an attack on the boss. `logOf` replaces it with `PLUNDER_LOG_TYPE` when the entry
 * has a victim.
 */
const ATTACK = 1;

/**
 * Refuses unknown ids. `latestVisitOf` relies on this, so that an id sent by a client can't create
 * a visit for a boss that doesn't exist.
 */
const rowOf = ({ rows }: FeastRun, id: number) => {
  const row = rows(receptionBossRef).find(({ refId }) => refId === id);
  if (!row) throw new Refusal('没有这位客人');
  return row;
};

/**
 * Returns the state of a boss's current visit or, if the boss is away, of the last visit. Creates the state if it
 * doesn't exist yet.
 */
function latestVisitOf(run: FeastRun, refId: number): BossVisit {
  const { clock } = run.player.world;
  const row = rowOf(run, refId);
  // Before today's start time, the latest visit is yesterday's. For a boss with id 3 who comes at
  // 20:00, the key on day 12 is `11_3` at 10:00 and `12_3` from 20:00 on.
  const hasCome = bossVisitTimes(row, clock.startOf(clock.dayOf())).start <= clock.now();
  const day = clock.dayOf() - (hasCome ? 0 : 1);
  const { end } = bossVisitTimes(row, clock.startOf(day));
  const { sittings } = feastStateOf(run);
  const key = `${day}_${refId}`;
  if (!sittings[key]) {
    // Old visits are removed only when a new one is created. The two days after the end leave
    // `receptionThanks` time to mail the rewards; a visit deleted earlier would take its ranking
    // with it.
    for (const [old, one] of Object.entries(sittings)) if (one.end + 2 * DAY < clock.now()) delete sittings[old];
    // Stored with the visit, so players who grow stronger during it change neither the hit points
    // nor the scale of the scores.
    const blow = maxAttackDamage(run.player);
    const streets = new Set(playersInArea(run.player).map(({ record }) => record.serverId));
    // If the strongest attack does 500 damage and the players come from 3 servers, the boss has 40
    // × 500 × 3 = 60,000 hit points.
    const hpMax = ATTACKS_PER_BOSS * blow * streets.size;
    sittings[key] = {
      refId,
      end,
      hpMax,
      blow,
      hp: hpMax,
      scores: {},
      looted: {},
      seats: {},
      logs: [],
      paid: [],
    };
  }
  return sittings[key];
}

/**
 * Returns the stored entry itself, not a copy: callers change its fields to record attacks and
 * plunders. The entry is created on first use, with a `lastAtkTime` of 0 so that the first attack
 * needn't wait.
 */
const participationOf = ({ seats }: BossVisit, { id }: Player) => {
  seats[id] ??= { lastAtkTime: 0, rests: 0, loots: 0 };
  return seats[id];
};

/**
 * Ranks players by score, highest first. Object keys are strings, so ids are turned back into
 * numbers for comparisons. Players whose score is 0, for example after plunders, drop out of the
 * ranking. The sort is stable, so players with equal scores keep the order of the object's keys.
 */
const places = ({ scores }: BossVisit): [id: number, score: number][] =>
  Object.entries(scores)
    .map(([id, score]): [number, number] => [Number(id), score])
    .filter(([, score]) => score > 0)
    .sort(([, a], [, b]) => b - a);
/**
 * `findIndex` gives 2 for the third player, which becomes 3. For a player without a place it gives
 * -1, which becomes 0 and then -1 again.
 */
const placeOf = (sitting: BossVisit, { id: own }: Player): number =>
  places(sitting).findIndex(([id]) => id === own) + 1 || -1;

/**
 * Builds the boss's state as one player sees it: own rank, score and counters, and only the log
 * entries in which the player is attacker or victim. The result must therefore not be reused for
 * another player.
 */
function bossVO(run: FeastRun, refId: number): MessageBody<CmdReceptionBossVO> {
  const { player } = run;
  const sitting = latestVisitOf(run, refId);
  const { loots: lootCount, rests: atkCDCount, lastAtkTime } = participationOf(sitting, player);
  const { hp, hpMax, logs, looted, scores } = sitting;
  return {
    refId,
    hp,
    hpMax,
    lootCount,
    atkCDCount,
    lastAtkTime,
    rank: placeOf(sitting, player),
    score: scores[player.id] ?? 0,
    scores: places(sitting)
      .slice(0, MAX_BOSS_RANK_ROWS)
      .map(([playerId, score], i) => {
        const one = requirePlayer(player.world, playerId);
        const { nickname: playerName, serverId } = one.record;
        const { avatar } = avatarLookOf(one);
        const known = { rank: i + 1, playerId, playerName, serverId, avatar, score };
        return { ...known, power: powerOf(one), lootCount: looted[playerId] ?? 0 };
      }),
    logs: logs.filter(({ atkId, defId }) => atkId === player.id || defId === player.id),
  };
}

/** Sends the boss's state to all online players in the area (the servers that share this feast). */
function broadcastBoss(run: FeastRun, refId: number): void {
  for (const player of playersInArea(run.player).filter(({ isOnline }) => isOnline)) {
    // Each recipient needs their own run, because `bossVO` depends on the player. Players without
    // a run of this feast get no message.
    const [own] = reception.runs(player);
    if (own) player.tell(CmdCode.ReceptionBossInfoBc, { activityId: own.activityId, vo: bossVO(own, refId) });
  }
}

/** State of a boss's current visit. Throws a refusal if the boss isn't there. */
function requireCurrentVisit(run: FeastRun, refId: number): BossVisit {
  const { clock } = run.player.world;
  // `latestVisitOf` also returns a visit that is over. Without this check, players could go on
  // attacking and plundering after the boss has left.
  if (!isBossPresent(rowOf(run, refId), clock.now(), clock.startOf(clock.dayOf()))) throw new Refusal('客人还没有来');
  return latestVisitOf(run, refId);
}

function logOf(run: FeastRun, atk: Player, def?: Player): MessageBody<CmdReceptionBossScoreLog> & { uuid: string } {
  const { nickname: atkName } = atk.record;
  const logTime = atk.world.clock.now();
  // The id comes from a counter in the shared state, so it is unique within the feast. An avenging
  // player sends it back to name the plunder in question.
  const by = {
    uuid: `${++feastStateOf(run).lastId}`,
    atkId: atk.id,
    atkName,
    atkAvatar: avatarLookOf(atk).avatar,
    logTime,
  };
  return { ...by, type: ATTACK, ...(def && { type: PLUNDER_LOG_TYPE, defId: def.id, defName: def.record.nickname }) };
}

function damageBoss(sitting: BossVisit, by: Player, blow: number): number {
  // If the strongest attack was 2,000, a blow of 500 scores 100 × 500 / 2,000 = 25. Very weak
  // attacks still score 1, and a player who has since outgrown the stored value can score more
  // than 100.
  const score = Math.max(1, Math.round((ATTACK_SCORE * blow) / sitting.blow));
  sitting.scores[by.id] = (sitting.scores[by.id] ?? 0) + score;
  // Hit points stop at 0, which marks the boss as defeated. The score isn't cut, so the final blow
  // counts in full even if little was left.
  sitting.hp = Math.max(0, sitting.hp - blow);
  return score;
}

/** Transfers a share of a player's boss score to the attacker. Returns the transferred score. */
function plunder(run: FeastRun, sitting: BossVisit, atk: Player, def: Player): number {
  const { scores, looted } = sitting;
  // Rounds up: at 10 percent, a victim with 25 points loses 3. The attacker gains exactly what the
  // victim loses, so the sum of all scores stays the same.
  const score = Math.ceil(((scores[def.id] ?? 0) * feastConfigOf(run).lootPercent) / 100);
  scores[def.id] = (scores[def.id] ?? 0) - score;
  scores[atk.id] = (scores[atk.id] ?? 0) + score;
  // Counts successful plunders only. `isPlunderProtected` uses the number to protect the victim
  // for the rest of the visit.
  looted[def.id] = (looted[def.id] ?? 0) + 1;
  return score;
}

/**
 * Protects players who have no score to lose, or who have already been plundered `lootCount` times
 * during this visit.
 */
const isPlunderProtected = (run: FeastRun, { looted, scores }: BossVisit, id: number): boolean =>
  !scores[id] || (looted[id] ?? 0) >= feastConfigOf(run).lootCount;

export const requestHandlers: Handlers = {
  [CmdCode.ReceptionBossInfo]: reception.always((_, { activityId, refId }, run) => ({
    activityId,
    vo: bossVO(run, refId),
  })),
  [CmdCode.ReceptionBossBattle]: reception.play((player, { activityId, refId }, run) => {
    const sitting = requireCurrentVisit(run, refId);
    const seat = participationOf(sitting, player);
    const row = rowOf(run, refId);
    const now = player.world.clock.now();
    if (sitting.hp === 0) throw new Refusal('客人已经被请走了');
    // `atkCD` is in seconds. `ReceptionBossRefreshAtkCd` sets `lastAtkTime` to 0, which lets this
    // check pass at once.
    if (seat.lastAtkTime + row.atkCD * SECOND > now) throw new Refusal('先喝口茶，歇一歇再说');
    const own = teamOf(player);
    const { fighters, player: guest } = enemyTeam(row.monsterRefId);
    // The guest enters the battle under the name from the table and with the player's own power in
    // place of the monster's.
    const other = { fighters, player: { ...guest, nickname: row.name, power: own.player.power } };
    // The battle result is only sent to the client. The damage to the boss comes from
    // `attackDamage`, whether the battle was won or lost.
    const result = fightBattle(player, scaleTeam(other, own), own);
    seat.lastAtkTime = now;
    // `damageBoss` runs while the log entry is built, so hit points and score are up to date
    // before the broadcast and before the response checks for a defeated boss.
    sitting.logs.push({ ...logOf(run, player), score: damageBoss(sitting, player, attackDamage(player)) });
    broadcastBoss(run, refId);
    // Attacks on a defeated boss are refused above. The last reward can therefore go only to the
    // player whose own attack brought the hit points to 0; if a bot does it, no player gets it.
    return {
      activityId,
      vo: bossVO(run, refId),
      result,
      lastAtkTime: now,
      rewards: grant(player, resolveGoods(row.joinReward)),
      lastRewards: sitting.hp === 0 ? grant(player, resolveGoods(row.lastReward)) : [],
    };
  }),
  [CmdCode.ReceptionBossRefreshAtkCd]: reception.play((player, { activityId, refId }, run) => {
    const seat = participationOf(requireCurrentVisit(run, refId), player);
    // After 2 skipped waits, this one has the third price. The count belongs to the visit, so
    // prices start again at the next one.
    deduct(player, resolveGoods(nthPriceRow(run.rows(receptionBossCDCountRef), seat.rests + 1)?.cost ?? ''));
    Object.assign(seat, { rests: seat.rests + 1, lastAtkTime: 0 });
    return { activityId, refId, atkCDCount: seat.rests, lastAtkTime: 0 };
  }),

  // Plunders of other players' score, and purchases of tickets and boosts

  [CmdCode.ReceptionBossLootOthers]: reception.play((player, { activityId, refId, targetId, uuid }, run) => {
    const sitting = requireCurrentVisit(run, refId);
    const seat = participationOf(sitting, player);
    const { lootCost, lootFree, strengtheningEffect } = feastConfigOf(run);
    if (sitting.hp === 0) throw new Refusal('客人已经被请走了');
    if (targetId === player.id || isPlunderProtected(run, sitting, targetId))
      throw new Refusal('她已经被抢够了，放过她吧');
    // For an act of revenge, `uuid` names the earlier log entry, and its attacker must be the
    // player who is now the target.
    const wrong = sitting.logs.find((log) => log.uuid === uuid && log.atkId === targetId);
    // A request without `uuid` is an ordinary plunder and needs no earlier entry.
    if (uuid && !(wrong && canAvenge(wrong, player.id))) throw new Refusal('这笔账已经算过了');
    // The first `lootFree` plunders of a visit cost nothing. If that number is 3, the fourth is
    // the first to cost goods.
    if (seat.loots >= lootFree) deduct(player, resolveGoods(lootCost));
    // Counts the attempt, even if the fight is lost.
    seat.loots++;
    const target = requirePlayer(player.world, targetId);
    const power = Math.ceil(powerOf(player) * strengtheningFactor(run.own.strengths, strengtheningEffect));
    const [own, other] = [teamOf(player, undefined, power), teamOf(target)];
    // The comparison of power decides the winner before the fight is staged. Equal power is enough
    // for the attacker to win.
    const result = fightWithOutcome(power >= Number(other.player.power), player, own, other);
    const log = { ...logOf(run, player, target), srcUuid: uuid, score: 0 };
    if (result.isVictory) {
      log.score = plunder(run, sitting, player, target);
      // A victory uses up all boosts. After a defeat they stay for the next attempt.
      run.own.strengths = 0;
    }
    // The old entry counts as avenged even if the fight was lost. It is also part of the response,
    // so that the client can update it.
    if (wrong) wrong.revenge = true;
    sitting.logs.push(log);
    broadcastBoss(run, refId);
    return { activityId, result, log: wrong ? [log, wrong] : [log], lootCount: seat.loots };
  }),
  [CmdCode.ReceptionBossLootBuyCount]: reception.play((player, { activityId, refId }, run) => {
    const { loots: lootCount } = participationOf(requireCurrentVisit(run, refId), player);
    const { lootCost, lootFree } = feastConfigOf(run);
    const ticket = resolveGoods(lootCost);
    // Refuses the purchase while free plunders are left or the player still owns enough of one of
    // the ticket's goods. Tickets can't be hoarded this way: one has to be used before the next is
    // sold.
    if (lootCount < lootFree || ticket.some(({ id, count }) => ownedCount(player, id) >= count))
      throw new Refusal('手里还有没用完的次数');
    // The price follows the plunders made, not the tickets bought: with 3 free plunders and 5
    // made, the third price applies.
    deduct(player, resolveGoods(nthPriceRow(run.rows(receptionBossLootCountRef), lootCount - lootFree + 1)!.cost));
    grant(player, ticket);
    return { activityId, refId, lootCount };
  }),
  [CmdCode.ReceptionStrengtheningBuyCount]: reception.play((player, { activityId }, run) => {
    const { own, rows } = run;
    // Boosts belong to the player, not to a visit, so unused ones carry over to other bosses. A
    // won plunder sets the number to 0, and the prices then start from the first again.
    if (own.strengths >= feastConfigOf(run).strengtheningCount) throw new Refusal('士气已经不能再高了');
    deduct(player, resolveGoods(nthPriceRow(rows(receptionStrengtheningCountRef), own.strengths + 1)!.cost));
    own.strengths++;
    return { activityId, strengthCount: own.strengths };
  }),
};

/**
 * Finds the ongoing feast on the players' server and the boss who is present. Returns undefined if there is no feast or
 * no boss.
 */
function findCurrentVisit([player]: readonly Player[]) {
  const [run] = player ? reception.runs(player) : [];
  if (!run?.isOngoing) return undefined;
  const { clock } = run.player.world;
  const row = run.rows(receptionBossRef).find((one) => isBossPresent(one, clock.now(), clock.startOf(clock.dayOf())));
  // Looking up the visit creates it if needed, so bots can attack a boss before any player has
  // opened it.
  return row && { run, row, sitting: latestVisitOf(run, row.refId) };
}

defineBotHabit('receptionBlow', 80 * MINUTE, (neighbour, players, random) => {
  const at = findCurrentVisit(players);
  if (!at || at.sitting.hp === 0) return;
  const { row, run, sitting } = at;
  // The seed consists of the feast and the end of the visit, so all bots draw the same mood for
  // the whole visit. A plain random number would mix the moods from blow to blow.
  const zeal = createSeededRandom(run.activityId, sitting.end)() < EAGER_FOR ? EAGER : TIRED;
  // The last factor lies between 0.7 and 1.3 and averages 1. With a strongest attack of 1,000,
  // eager bots do about 805 to 1,495 damage and tired ones about 560 to 1,040.
  damageBoss(sitting, neighbour, Math.ceil(sitting.blow * zeal * (0.7 + 0.6 * random())));
  broadcastBoss(run, row.refId);
});

defineBotHabit('receptionPlunder', DAY, (neighbour, players, random) => {
  const at = findCurrentVisit(players);
  if (!at || at.sitting.hp === 0) return;
  const { row, run, sitting } = at;
  // Takes the first player in the list who has score and isn't protected, so bots keep to the same
  // limit as players.
  const target = players.find(({ id }) => !isPlunderProtected(run, sitting, id));
  if (!target) return;
  // Let some of the bots' plunders fail.
  const score = random() < 0.7 ? plunder(run, sitting, neighbour, target) : 0;
  // Failed attempts are logged too, with a score of 0.
  sitting.logs.push({ ...logOf(run, neighbour, target), srcUuid: '', score });
  broadcastBoss(run, row.refId);
});

/** Mails each player the reward for the rank in the boss ranking after the boss has left. */
defineRepeatingEvent('receptionThanks', { every: 30 * MINUTE, reach: Number.POSITIVE_INFINITY }, (elder) => {
  const now = elder.world.clock.now();
  for (const player of playersOnServer(elder)) {
    const [run] = reception.runs(player);
    if (!run) continue;
    for (const sitting of Object.values(feastStateOf(run).sittings)) {
      // Skips visits that are still going on and players already dealt with. The event repeats
      // every 30 minutes, so without `paid` the same mail would go out again and again.
      if (sitting.end > now || sitting.paid.includes(player.id)) continue;
      // Recorded before the reward is looked up, so that players who earned nothing are settled
      // too and aren't examined again.
      sitting.paid.push(player.id);
      const { monsterRefId, name } = rowOf(run, sitting.refId);
      const place = placeOf(sitting, player);
      // The reward table holds bands for several monsters, so it is narrowed to this boss before
      // the place is looked up. Players without a score have place -1.
      const bands = run.rows(receptionBossRankRef).filter((band) => band.monsterRefId === monsterRefId);
      const band = findBossRankReward(bands, place);
      if (band)
        sendMail(
          player,
          1,
          '迎宾宴谢礼',
          `${name}走了，大家都松了口气。论功劳你排在第${place}名，这份谢礼请收下。`,
          band.reward,
        );
    }
  }
});
