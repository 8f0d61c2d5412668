import { isFunctionOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import type { Body } from '#protocol/message';
import {
  type CmdBuildingStarCastVO,
  type CmdBuildingStarGlobalInfo,
  type CmdBuildingStarTopImage,
  CmdEnumActivityType,
  CmdRankType,
  CmdTaskType,
  TaskState,
} from '#protocol/net';
import { activity, type RunOf } from '#world/kit/activity/activity';
import { goals } from '#world/kit/activity/goals';
import type { Part, Round, Share } from '#world/kit/activity/parts';
import { type Ranking, ranking } from '#world/kit/activity/ranking';
import { tasks } from '#world/kit/activity/tasks';
import { newPerformance, type Performance } from '#world/kit/acts';
import { calendar, roundOn } from '#world/kit/calendar';
import { outfitOf } from '#world/kit/clothes';
import { defineServerState } from '#world/kit/defineState';
import { publicProfile, requirePlayer } from '#world/kit/people';
import type { Band } from '#world/kit/ranks';
import { loadRows } from '#world/kit/tables';
import { taskOf } from '#world/kit/tasks';
import type { Player } from '#world/Player';
import { SEASON_TASK } from '../BuildingStarRules';
import { buildingStarRankRewardRef, buildingStarTaskRef } from '../tables';

const { buildingStarFinishCount: SHOWS, buildingStarScore: SCORE } = CmdRankType;
/** What who plays daily gathers in a day: a show each third day, and what its acts are worth. */
const PACE = { [SHOWS]: 0.1, [SCORE]: 500 } as const;

/** A role that she was offered, and what she made of it. */
export interface Cast extends Performance {
  readonly auditionId: number;
  readonly difficultyRefId: number;
  isSign: boolean;
  isGiveUp: boolean;
}
export const newCast = (auditionId: number, difficultyRefId: number): Cast => ({
  auditionId,
  difficultyRefId,
  isSign: false,
  isGiveUp: false,
  ...newPerformance(),
});

/** What she wore for a role, and what that was worth. */
export interface Tryout {
  readonly auditionId: number;
  readonly difficultyRefId: number;
  readonly score: number;
  readonly clothes: readonly number[];
}

export const castVO = (cast: Cast | undefined): Body<CmdBuildingStarCastVO> | undefined => {
  if (!cast) return undefined;
  const { buffIds: _, stages, ...known } = cast;
  return { ...known, stages: stages.map((stage) => ({ ...stage })) };
};

interface Season {
  readonly casts: Cast[];
  /** The audition that brought the contract she is under. */
  signed: number;
  readonly tryouts: Tryout[];
  /** Stamina that she bought. */
  boughtStamina: number;
}

const bandsOf = (type: CmdRankType): Band[] =>
  loadRows(buildingStarRankRewardRef)
    .filter(({ rankType }) => rankType === type)
    .map(({ minRank, maxRank, reward, designation }) => ({
      rank: `${minRank}_${maxRank}`,
      reward: [designation, reward].filter(Boolean).join(),
    }));
const places = (type: typeof SHOWS | typeof SCORE) => ranking({ type, bands: () => bandsOf(type), pace: PACE[type] });

/** The troupe's season. What outlives it stands in the hall of fame. */
export const troupe = activity(
  CmdEnumActivityType.buildingStar,
  {
    own: (): Season => ({ casts: [], signed: 0, tryouts: [], boughtStamina: 0 }),
    score: places(SCORE),
    shows: places(SHOWS),
    tasks: tasks({
      rows: () =>
        loadRows(buildingStarTaskRef).map(({ refId: id, count: target, finishCondition, ...row }) =>
          taskOf(CmdTaskType.dailyType, { ...row, id, finishCondition: { ...finishCondition, target } }),
        ),
      tell({ player }, moved) {
        for (const { taskRefId: refId, progress, state } of moved)
          player.tell(CmdCode.BuildingStarTaskChangeBc, { task: { refId, progress, state } });
      },
    }),
    seasonTask: goals({
      rows: () => [{ refId: 1, ...SEASON_TASK }],
      counts: (what) => (what === 'show' ? 1 : 0),
      tell: (task) => task.round.player.tell(CmdCode.BuildingStarSeasonTaskChangeBc, seasonTaskOf(task)),
    }),
    fame: hallOfFame(),
  },
  { isFor: (player) => isFunctionOpen(player, eOpenRefId.BuildingStar) },
);
export type Run = RunOf<typeof troupe>;

type SeasonTask = Pick<Run['seasonTask'], 'count' | 'taken'>;
export const seasonTaskOf = ({ count, taken }: SeasonTask) => ({
  seasonTaskProgress: Math.min(count, SEASON_TASK.goal),
  seasonTaskState:
    taken.length > 0 ? TaskState.Finished : count >= SEASON_TASK.goal ? TaskState.Achieved : TaskState.Accepted,
});

export const boardIn = (run: Pick<Run, 'score' | 'shows'>, type: CmdRankType): Ranking | undefined =>
  ({ [SCORE]: run.score, [SHOWS]: run.shows })[type as number];

export const castOf = ({ own }: Run, auditionId: number): Cast | undefined =>
  own.casts.find((cast) => cast.auditionId === auditionId);

// The hall of fame

interface Past {
  readonly season: number;
  readonly openTime: number;
  readonly closeTime: number;
  /** By board, the best first. */
  readonly places: Readonly<Record<number, readonly number[]>>;
  /** What its winners stand on the stage in, by board, once they have chosen that. */
  readonly looks: Record<number, readonly number[]>;
}

const hall = defineServerState('hallOfFame', (): { readonly seasons: Past[] } => ({ seasons: [] }));
export const pastSeasons = (player: Player): readonly Past[] => hall(player).seasons;

const ROUNDS = 1000;
/** Rounds are counted from 0. */
const seasonOf = (activityId: string): number => (Number(activityId) % ROUNDS) + 1;

/** Writes down who won, as soon as a season is over. */
function hallOfFame(): Part<object, Share> {
  const record = (round: Round): void => {
    const { activityId, openTime, closeTime, player } = round;
    const season = seasonOf(activityId);
    const { seasons } = hall(player);
    if (round.isOngoing || seasons.some((past) => past.season === season)) return;
    const { score, shows } = round as Round & Pick<Run, 'score' | 'shows'>;
    const ids = (board: Ranking): number[] => board.list().map(({ playerId }) => playerId!);
    const all = { [SHOWS]: ids(shows), [SCORE]: ids(score) };
    const looks = Object.entries(all).flatMap(([type, [winner]]) => {
      const neighbour = winner === undefined ? undefined : requirePlayer(player.world, winner);
      return neighbour?.isNeighbour ? [[type, [...outfitOf(neighbour)]]] : [];
    });
    seasons.push({ season, openTime, closeTime, places: all, looks: Object.fromEntries(looks) });
  };
  return {
    fresh: () => ({}),
    of: (round) => ({
      over: () => record(round),
      // Nobody may have been there when it ended.
      owed() {
        record(round);
        return [];
      },
    }),
  };
}

export const imagesOf = (player: Player, { places: all, looks }: Past): Body<CmdBuildingStarTopImage>[] =>
  [SHOWS, SCORE].flatMap((rankType) => {
    const winner = all[rankType]?.[0];
    if (winner === undefined) return [];
    const { nickname: playerName, playerPersonality } = publicProfile(requirePlayer(player.world, winner));
    return { rankType, playerName, playerPersonality, clothingRefId: [...(looks[rankType] ?? [])] };
  });

// When it runs

const FAR = 60;

/** The season that runs, or else the next one. */
export function windowOf(player: Player): Body<CmdBuildingStarGlobalInfo> {
  const { clock, store } = player.world;
  const line = calendar.lines.find(({ activity: name, off }) => name === 'troupe' && !off);
  const [today, opened] = [clock.dayOf(), clock.dayOf(store.data.openTime)];
  for (let day = today; line && day < today + FAR; day++) {
    const round = roundOn(line, day, opened, opened);
    if (!round) continue;
    const [openTime, endTime, closeTime] = [round.start, round.end, round.close].map((at) => clock.startOf(at));
    return { season: round.nth + 1, openTime, startTime: openTime, endTime, closeTime };
  }
  return {};
}
