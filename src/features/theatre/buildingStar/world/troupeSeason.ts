import { isFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import {
  type CmdBuildingStarCastVO,
  type CmdBuildingStarGlobalInfo,
  type CmdBuildingStarTopImage,
  CmdEnumActivityType,
  CmdRankType,
  CmdTaskType,
  TaskState,
} from '#protocol/net';
import { activity, type RoundOf } from '#world/kit/activity/activity';
import { goals } from '#world/kit/activity/goals';
import type { ActivityPart, Round, RoundPart } from '#world/kit/activity/parts';
import { type Ranking, ranking } from '#world/kit/activity/ranking';
import { tasks } from '#world/kit/activity/tasks';
import { newPlayProgress, type PlayProgress } from '#world/kit/acts';
import { calendar, roundOn } from '#world/kit/calendar';
import { outfitOf } from '#world/kit/clothes';
import { defineServerState } from '#world/kit/defineState';
import { publicProfile, requirePlayer } from '#world/kit/people';
import type { RewardBand } from '#world/kit/ranks';
import { loadRows } from '#world/kit/tables';
import { toTaskRow } from '#world/kit/tasks';
import type { Player } from '#world/Player';
import { SEASON_TASK } from '../BuildingStarRules';
import { buildingStarRankRewardRef, buildingStarTaskRef } from '../tables';

const { buildingStarFinishCount: SHOWS, buildingStarScore: SCORE } = CmdRankType;
/**
 * Base daily gain of bots in each ranking: finished plays (`SHOWS`) and total score (`SCORE`). The best bots gain up to
 * three times as much. Players can finish one play in three days, slightly more than the best bots.
 */
const PACE = { [SHOWS]: 0.1, [SCORE]: 500 } as const;

/**
 * Theatre role that was offered to the player (a "cast" in messages), with the player's progress in the play. `isSign`:
 * the player accepted the role. `isGiveUp`: the player declined the role or left the play.
 */
export interface Cast extends PlayProgress {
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
  ...newPlayProgress(),
});

/** Audition in which the player has competed for a role, with the judged outfit and its score. */
export interface Tryout {
  readonly auditionId: number;
  readonly difficultyRefId: number;
  readonly score: number;
  readonly clothes: readonly number[];
}

/** Converts a theatre role to the format of messages. */
export const castVO = (cast: Cast | undefined): MessageBody<CmdBuildingStarCastVO> | undefined => {
  if (!cast) return undefined;
  const { buffIds: _, stages, ...known } = cast;
  return { ...known, stages: stages.map((stage) => ({ ...stage })) };
};

interface Season {
  readonly casts: Cast[];
  /** Id of the audition that led to the player's current contract; 0 without a contract. */
  signed: number;
  readonly tryouts: Tryout[];
  /** How often the player has bought stamina this season. */
  boughtStamina: number;
}

const bandsOf = (type: CmdRankType): RewardBand[] =>
  loadRows(buildingStarRankRewardRef)
    .filter(({ rankType }) => rankType === type)
    .map(({ minRank, maxRank, reward, designation }) => ({
      rank: `${minRank}_${maxRank}`,
      reward: [designation, reward].filter(Boolean).join(),
    }));
const rankingPart = (type: typeof SHOWS | typeof SCORE) =>
  ranking({ type, bands: () => bandsOf(type), pace: PACE[type] });

/** Theatre activity with seasons, in which players audition for roles and perform plays. */
export const troupe = activity(
  CmdEnumActivityType.buildingStar,
  {
    own: (): Season => ({ casts: [], signed: 0, tryouts: [], boughtStamina: 0 }),
    score: rankingPart(SCORE),
    shows: rankingPart(SHOWS),
    tasks: tasks({
      rows: () =>
        loadRows(buildingStarTaskRef).map(({ refId: id, count: target, finishCondition, ...row }) =>
          toTaskRow(CmdTaskType.dailyType, { ...row, id, finishCondition: { ...finishCondition, target } }),
        ),
      tell({ player }, moved) {
        for (const { taskRefId: refId, progress, state } of moved)
          player.tell(CmdCode.BuildingStarTaskChangeBc, { task: { refId, progress, state } });
      },
    }),
    seasonTask: goals({
      rows: () => [{ refId: 1, ...SEASON_TASK }],
      counts: (what) => (what === 'show' ? 1 : 0),
      tell: (task) => task.round.player.tell(CmdCode.BuildingStarSeasonTaskChangeBc, seasonTaskFields(task)),
    }),
    fame: hallOfFame(),
  },
  { isFor: (player) => isFeatureOpen(player, eOpenRefId.BuildingStar) },
);
/** Season of the theatre for one player, with the player's roles, tasks and rankings. */
export type TroupeRound = RoundOf<typeof troupe>;

type SeasonTask = Pick<TroupeRound['seasonTask'], 'count' | 'taken'>;
/** Progress and state of the season task, as fields of messages to the client. */
export const seasonTaskFields = ({ count, taken }: SeasonTask) => ({
  seasonTaskProgress: Math.min(count, SEASON_TASK.goal),
  seasonTaskState:
    taken.length > 0 ? TaskState.Finished : count >= SEASON_TASK.goal ? TaskState.Achieved : TaskState.Accepted,
});

export const seasonRanking = (run: Pick<TroupeRound, 'score' | 'shows'>, type: CmdRankType): Ranking | undefined =>
  ({ [SCORE]: run.score, [SHOWS]: run.shows })[type as number];

/** The player's role from an audition; undefined if the player didn't get one. */
export const castOf = ({ own }: TroupeRound, auditionId: number): Cast | undefined =>
  own.casts.find((cast) => cast.auditionId === auditionId);

interface Past {
  readonly season: number;
  readonly openTime: number;
  readonly closeTime: number;
  /** Ids of the ranked players, best first, by ranking type. */
  readonly places: Readonly<Record<number, readonly number[]>>;
  /**
   * Clothes that the winners' figures wear on the theatre's stage, by ranking type. Missing until the winner has chosen
   * them.
   */
  readonly looks: Record<number, readonly number[]>;
}

const hall = defineServerState('hallOfFame', (): { readonly seasons: Past[] } => ({ seasons: [] }));
export const pastSeasons = (player: Player): readonly Past[] => hall(player).seasons;

const ROUNDS = 1000;
/** Converts an activity id to a season number. Activity ids count the seasons from 0, season numbers start at 1. */
const seasonOf = (activityId: string): number => (Number(activityId) % ROUNDS) + 1;

/** Saves the rankings when a theatre season ends, and the clothes of winners that are bots. */
function hallOfFame(): ActivityPart<object, RoundPart> {
  const record = (round: Round): void => {
    const { activityId, openTime, closeTime, player } = round;
    const season = seasonOf(activityId);
    const { seasons } = hall(player);
    if (round.isOngoing || seasons.some((past) => past.season === season)) return;
    const { score, shows } = round as Round & Pick<TroupeRound, 'score' | 'shows'>;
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
      // Save the rankings here, too: `over` didn't run if the machine slept until the reward phase had ended.
      owed() {
        record(round);
        return [];
      },
    }),
  };
}

/** Winners of a past season, with the names and outfits of their figures on the theatre's stage. */
export const winnerImages = (player: Player, { places: all, looks }: Past): MessageBody<CmdBuildingStarTopImage>[] =>
  [SHOWS, SCORE].flatMap((rankType) => {
    const winner = all[rankType]?.[0];
    if (winner === undefined) return [];
    const { nickname: playerName, playerPersonality } = publicProfile(requirePlayer(player.world, winner));
    return { rankType, playerName, playerPersonality, clothingRefId: [...(looks[rankType] ?? [])] };
  });

const MAX_DAYS_AHEAD = 60;

/** Start and end times of the current theatre season, or of the next season if none is running. */
export function seasonTimes(player: Player): MessageBody<CmdBuildingStarGlobalInfo> {
  const { clock, store } = player.world;
  const line = calendar.lines.find(({ activity: name, off }) => name === 'troupe' && !off);
  const [today, opened] = [clock.dayOf(), clock.dayOf(store.data.openTime)];
  for (let day = today; line && day < today + MAX_DAYS_AHEAD; day++) {
    const round = roundOn(line, day, opened, opened);
    if (!round) continue;
    const [openTime, endTime, closeTime] = [round.start, round.end, round.close].map((at) => clock.startOf(at));
    return { season: round.nth + 1, openTime, startTime: openTime, endTime, closeTime };
  }
  return {};
}
