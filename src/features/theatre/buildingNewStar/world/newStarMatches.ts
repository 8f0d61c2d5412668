import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import {
  type CmdBuildingStarNewPKPlayer,
  CmdBuildingStarNewPKResult,
  type CmdBuildingStarNewPkMatchRspMsg,
} from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { createSeededRandom } from '#world/kit/chance';
import { deduct, grant } from '#world/kit/goods';
import { judgePlayerOutfit } from '#world/kit/judge';
import { competitorsInArea, publicProfile, requirePlayer } from '#world/kit/people';
import type { RankingEntry } from '#world/kit/ranks';
import { recordAction } from '#world/kit/recordAction';
import type { Player } from '#world/Player';
import { auditionContest, type LineUp, lineUpMessage, lineUpOf } from './newStarLineUp';
import {
  AUDITION_HEAT,
  AUDITION_NUM,
  type AuditionMatchReport,
  areAuditionsOpen,
  currentSeasonNumber,
  currentWeek,
  findWeek,
  heatRanking,
  type NewStarRound,
  newStar,
  ownStanding,
  roleDifficulty,
  toClientRank,
} from './newStarWeek';

const { TYPE_PK_DRAW: DRAW, TYPE_PK_LOST: LOST, TYPE_PK_WIN: WON } = CmdBuildingStarNewPKResult;
const HEAT_WON = { [WON]: 30, [DRAW]: 15, [LOST]: 5 } as const;
/** Item id of sewing thread, which the player gets after every match, even a lost one. */
const THREAD = 200_067;
const THREAD_WON = { [WON]: 3, [DRAW]: 2, [LOST]: 1 } as const;
/** Maximum number of ranks between the player and the opponent. */
const MAX_RANK_DISTANCE = 5;
const MAX_REPORTS = 30;

function pkPlayer(person: Player, lineUp: LineUp, place: number): MessageBody<CmdBuildingStarNewPKPlayer> {
  const { clothes, clothingScore, partnerPercent, totalScore } = lineUp;
  const card = publicProfile(person);
  return {
    ...card,
    playerName: card.nickname,
    rank: toClientRank(place),
    totalScore,
    clothingScore,
    partnerPercent,
    clothingRefId: [...clothes],
  };
}

/** Picks a random opponent with a similar rank. Unranked players compete against players at the end of the ranking. */
function pickOpponent(run: NewStarRound, board: readonly RankingEntry[]): Player {
  const { player } = run;
  const own = board.findIndex(({ id }) => id === player.id);
  const at = own < 0 ? board.length : own;
  const canMeet = (one: Player): boolean => one !== player && lineUpOf(run, one).clothes.length > 0;
  const near = board
    .slice(Math.max(0, at - MAX_RANK_DISTANCE), at + MAX_RANK_DISTANCE + 1)
    .map(({ id }) => requirePlayer(player.world, id));
  const rivals = near.filter(canMeet);
  // If no opponent has a similar rank, pick any player or bot. On Monday, the ranking is still empty.
  const others = rivals.length > 0 ? rivals : competitorsInArea(player).filter(canMeet);
  return others[
    Math.floor(createSeededRandom(player.id, player.world.clock.now(), currentWeek(run).heat)() * others.length)
  ]!;
}

function playMatch(run: NewStarRound): MessageBody<CmdBuildingStarNewPkMatchRspMsg> {
  const { player } = run;
  const week = currentWeek(run);
  if (!areAuditionsOpen(run)) throw new Refusal('本周的海选结束了');
  if (week.clothes.length === 0) throw new Refusal('先在方案里选好衣裳');
  const season = currentSeasonNumber(run);
  const { star } = judgePlayerOutfit(player, week.clothes, auditionContest(run, season));
  deduct(player, [{ id: AUDITION_NUM, count: 1 }]);

  const board = heatRanking(run);
  const enemy = pickOpponent(run, board);
  const [mine, theirs] = [lineUpOf(run, player), lineUpOf(run, enemy)];
  const lead = mine.totalScore - theirs.totalScore;
  const result = lead > 0 ? WON : lead < 0 ? LOST : DRAW;
  const [originHeat, changeHeat] = [week.heat, HEAT_WON[result]];
  const before = ownStanding(run, season, board).place || board.length + 1;
  const enemyPlace = board.findIndex(({ id }) => id === enemy.id) + 1;
  week.heat += changeHeat;
  const { place } = ownStanding(run);
  week.place = place;

  const time = player.world.clock.now();
  const difficulty = roleDifficulty(place, week.heat);
  addReport(week.reports, {
    pkResult: result,
    enemy: enemy.id,
    lineUp: theirs,
    originHeat,
    changeHeat,
    difficulty,
    time,
  });
  addOpponentReport(run, enemy, {
    pkResult: lead > 0 ? LOST : lead < 0 ? WON : DRAW,
    enemy: player.id,
    lineUp: mine,
    time,
  });
  recordAction(player, 'contest', 1, star ?? 0);
  return {
    self: pkPlayer(player, mine, place),
    enemy: pkPlayer(enemy, theirs, enemyPlace),
    result,
    originHeat,
    changeHeat,
    rankChange: place - before,
    reward: grant(player, [
      { id: AUDITION_HEAT, count: changeHeat },
      { id: THREAD, count: THREAD_WON[result] },
    ]),
  };
}

/** Adds a report with a new id. Drops the oldest one if there are more than `MAX_REPORTS`. */
function addReport(reports: AuditionMatchReport[], report: Omit<AuditionMatchReport, 'uniqueId'>): void {
  reports.push({ ...report, uniqueId: (reports.at(-1)?.uniqueId ?? 0) + 1 });
  if (reports.length > MAX_REPORTS) reports.shift();
}

/** Adds the match report to the opponent's reports. The opponent's ranking points don't change. */
function addOpponentReport(
  run: NewStarRound,
  enemy: Player,
  report: Pick<AuditionMatchReport, 'pkResult' | 'enemy' | 'lineUp' | 'time'>,
): void {
  const week = findWeek(enemy, run, currentSeasonNumber(run));
  if (!week) return;
  const place = heatRanking(run).findIndex(({ id }) => id === enemy.id) + 1;
  const difficulty = roleDifficulty(place, week.heat);
  addReport(week.reports, { ...report, originHeat: week.heat, changeHeat: 0, difficulty });
}

function requireReport(run: NewStarRound, uniqueId: number): AuditionMatchReport {
  const report = currentWeek(run).reports.find((one) => one.uniqueId === uniqueId);
  if (!report) throw new Refusal('这份战报已经不在了');
  return report;
}

export const requestHandlers: Handlers = {
  [CmdCode.BuildingStarNewPkMatch]: newStar.play((_, __, run) => playMatch(run)),
  [CmdCode.BuildingStarNewBattleReport]: newStar.play(({ world }, __, run) => ({
    reports: currentWeek(run).reports.map(({ enemy, lineUp, ...report }) => ({
      ...report,
      enemy: pkPlayer(requirePlayer(world, enemy), lineUp, 0),
    })),
  })),
  [CmdCode.BuildingStarNewViewReportTarget]: newStar.play(({ world }, { uniqueId }, run) => {
    const { enemy, lineUp } = requireReport(run, Number(uniqueId));
    return { target: lineUpMessage(requirePlayer(world, enemy), lineUp) };
  }),
};
