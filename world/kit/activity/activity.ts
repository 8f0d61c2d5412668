import type { ActionName } from '#data/ref/countedActions';
import { DynamicActivityState } from '#framework/enums/activities';
import type { CmdEnumActivityType, CmdRedPointType } from '#protocol/net';
import type { ReqCode } from '#protocol/pairs';
import { type Answer, type Handler, Refusal, type Request } from '../../handlers';
import type { Player } from '../../Player';
import { type Goods, grant } from '../goods';
import { badge } from '../redPoints';
import { type ActivityFile, activityFilesOf, type RowReader, rowsIn } from './files';
import { activityHooks } from './memory';
import { type ActivityParts, buildRound, type Round, type RoundWithParts, type Share } from './parts';
import { activityConditions, runningRounds } from './rounds';

/** Round of an activity that saves its data in `state`. */
export type StatefulRound<S> = Round & { readonly state: S };
/** Round of an activity with its parts, as handlers get it: `RunOf<typeof fair>`. */
export type RunOf<A extends { runs(player: Player): readonly unknown[] }> = ReturnType<A['runs']>[number];

interface More<R> {
  /** Badge that is lit while any part has something to do or to claim. */
  readonly badge?: CmdRedPointType;
  /** States of the badge by name, for a view whose pages have badges of their own. Replaces the check of the parts. */
  readonly lights?: (run: R) => Readonly<Record<string, boolean>>;
  /** Whether the activity is for this player; without it, for all. */
  readonly isFor?: (player: Player) => boolean;
}

type Hearing<R> = (run: R, count: number, subject: number) => void;
type Played<C extends ReqCode, R> = (player: Player, request: Request<C>, run: R) => Answer<C> | undefined;

const { ongoing, activityEnd, rewarding, rewardEnd } = DynamicActivityState;

/**
 * Defines the server side of an activity from parts:
 * `const flop = activity(type, { tasks: tasks(…), packs: packs(…) })`
 *
 * Handlers are wrapped by the phase in which requests are allowed, and refused at other times:
 * - `flop.play(…)`: in the play phase
 * - `flop.award(…)`: while rewards can be claimed
 * - `flop.always(…)`: until the activity closes
 *
 * They get the round with its parts: `(player, { refId }, { packs }) => …`.
 */
export function activity<P extends ActivityParts>(
  type: CmdEnumActivityType,
  parts: P,
  { badge: red, lights, isFor }: More<RoundWithParts<P>> = {},
) {
  if (isFor) activityConditions.set(type, isFor);
  const joined = Object.entries(parts).flatMap(([name, part]) => (typeof part === 'function' ? [] : { name, part }));
  const shareOf = (run: RoundWithParts<P>, name: string): Share => run[name] as Share;
  const sharesOf = (run: RoundWithParts<P>): Share[] => joined.map(({ name }) => shareOf(run, name));
  const runs = (player: Player): RoundWithParts<P>[] =>
    runningRounds(player, type).map((running) => buildRound(parts, player, running));

  const isCalling = (player: Player): boolean =>
    runs(player).some((run) => sharesOf(run).some((share) => share.calls?.()));
  const named = (player: Player) => runs(player).map((run) => lights!(run))[0] ?? false;
  const light = red === undefined ? undefined : badge(red, lights ? named : isCalling);

  const during =
    (...phases: readonly DynamicActivityState[]) =>
    <C extends ReqCode>(handler: Played<C, RoundWithParts<P>>): Handler<C> =>
    (player, request) => {
      const { activityId = '' } = request as { readonly activityId?: string };
      const run = runs(player).find((one) => !activityId || one.activityId === activityId);
      if (!run || !phases.includes(run.phase)) throw new Refusal('活动已经结束啦');
      const answer = handler(player, request, run);
      light?.tell(player);
      return answer;
    };

  for (const { name, part } of joined)
    part.joins?.(type, (player: Player) => runs(player).map((run) => shareOf(run, name)), name);
  let owes = (_run: RoundWithParts<P>): readonly Goods[] => [];
  const hearings = new Map<string, Hearing<RoundWithParts<P>>>();
  activityHooks.set(type, {
    deed(player, running, ...deed) {
      const moved = joined.filter(({ part }) => part.isMoved?.(running.file, ...deed));
      const [what, count, subject] = deed;
      const hear = hearings.get(what);
      if (moved.length === 0 && !hear) return;
      const run = buildRound(parts, player, running);
      if (!run.isOngoing) return;
      const changed = moved.filter(({ name }) => shareOf(run, name).deed?.(...deed));
      hear?.(run, count, subject);
      if (changed.length > 0 || hear) light?.tell(player);
    },
    over(anybody, running) {
      for (const share of sharesOf(buildRound(parts, anybody, running))) share.over?.();
    },
    owed(player, running) {
      const run = buildRound(parts, player, running);
      const goods = sharesOf(run).flatMap((share) => {
        const reached = share.owed?.() ?? [];
        // Grant tokens before asking the next part: points of finished tasks may open more rewards there.
        grant(
          player,
          reached.filter(({ id }) => running.file.tokens?.includes(id)),
        );
        return reached;
      });
      return [...goods, ...owes(run)];
    },
  });

  return {
    /** Rounds that currently run for a player. */
    runs,
    run: (player: Player, activityId: string): RoundWithParts<P> | undefined =>
      runs(player).find((one) => one.activityId === activityId),
    /** Adds all parts to a round, for a part that depends on another one. */
    whole: (round: Round): RoundWithParts<P> => buildRound(parts, round.player, round),
    badge: light,
    play: during(ongoing),
    award: during(rewarding),
    always: during(ongoing, activityEnd, rewarding, rewardEnd),
    /** Calls a function after an action of a player in the play phase: `eggs.hears('charge', (run, price) => …)`. */
    hears: (what: ActionName, hear: Hearing<RoundWithParts<P>>): void => void hearings.set(what, hear),
    /** Sets rewards that are mailed when a round closes, in addition to those of the parts. */
    owes: (debt: typeof owes): void => {
      owes = debt;
    },
    /**
     * Returns the tables of the first season for which `has` is true. Rounds that run for `player` come first; past
     * seasons count too, because payments may arrive late.
     */
    season(has: (rows: RowReader) => boolean, player?: Player): RowReader | undefined {
      const tablesOf =
        (file: ActivityFile): RowReader =>
        (declaration) =>
          rowsIn(file, declaration);
      const ever = activityFilesOf(type).map(tablesOf);
      const running = player ? runs(player).map(({ rows }) => rows) : [];
      return [...running, ...ever].find(has);
    },
  };
}
