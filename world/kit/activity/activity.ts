import type { ActionName } from '#data/ref/deeds';
import { DynamicActivityState } from '#framework/enums/activities';
import type { CmdEnumActivityType, CmdRedPointType } from '#protocol/net';
import type { ReqCode } from '#protocol/pairs';
import { type Answer, type Handler, Refusal, type Request } from '../../handlers';
import type { Player } from '../../Player';
import { type Goods, grant } from '../goods';
import { badge } from '../redPoints';
import { type ActivityFile, filesOf, type Rows, rowsIn } from './files';
import { lives } from './memory';
import { type Parts, type Round, type Share, type Whole, wholeOf } from './parts';
import { meets, runningFor } from './rounds';

/** A round with what its activity remembers as `state`. */
export type Run<S> = Round & { readonly state: S };
/** What the handlers of an activity are given: `RunOf<typeof fair>`. */
export type RunOf<A extends { runs(player: Player): readonly unknown[] }> = ReturnType<A['runs']>[number];

interface More<R> {
  /** Lit while some part calls for her. */
  readonly badge?: CmdRedPointType;
  /** What lights it, by name, for a screen whose pages have one each. */
  readonly lights?: (run: R) => Readonly<Record<string, boolean>>;
  /** Who meets it at all; without it, everybody. */
  readonly isFor?: (player: Player) => boolean;
}

type Hearing<R> = (run: R, count: number, subject: number) => void;
type Played<C extends ReqCode, R> = (player: Player, request: Request<C>, run: R) => Answer<C> | undefined;

const { ongoing, activityEnd, rewarding, rewardEnd } = DynamicActivityState;

/**
 * The world's half of an activity, joined from parts: `const flop = activity(type, { tasks: tasks(…), packs: packs(…) })`.
 * Its handlers are `flop.play(…)`, `flop.award(…)` or, until it closes, `flop.always(…)`: whoever asks at another time, or
 * for something else, is refused. They are given the round with its parts: `(player, { refId }, { packs }) => …`.
 */
export function activity<P extends Parts>(
  type: CmdEnumActivityType,
  parts: P,
  { badge: red, lights, isFor }: More<Whole<P>> = {},
) {
  if (isFor) meets.set(type, isFor);
  const joined = Object.entries(parts).flatMap(([name, part]) => (typeof part === 'function' ? [] : { name, part }));
  const shareOf = (run: Whole<P>, name: string): Share => run[name] as Share;
  const sharesOf = (run: Whole<P>): Share[] => joined.map(({ name }) => shareOf(run, name));
  const runs = (player: Player): Whole<P>[] =>
    runningFor(player, type).map((running) => wholeOf(parts, player, running));

  const isCalling = (player: Player): boolean =>
    runs(player).some((run) => sharesOf(run).some((share) => share.calls?.()));
  const named = (player: Player) => runs(player).map((run) => lights!(run))[0] ?? false;
  const light = red === undefined ? undefined : badge(red, lights ? named : isCalling);

  const during =
    (...phases: readonly DynamicActivityState[]) =>
    <C extends ReqCode>(handler: Played<C, Whole<P>>): Handler<C> =>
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
  let owes = (_run: Whole<P>): readonly Goods[] => [];
  const hearings = new Map<string, Hearing<Whole<P>>>();
  lives.set(type, {
    deed(player, running, ...deed) {
      const moved = joined.filter(({ part }) => part.isMoved?.(running.file, ...deed));
      const [what, count, subject] = deed;
      const hear = hearings.get(what);
      if (moved.length === 0 && !hear) return;
      const run = wholeOf(parts, player, running);
      if (!run.isOngoing) return;
      const changed = moved.filter(({ name }) => shareOf(run, name).deed?.(...deed));
      hear?.(run, count, subject);
      if (changed.length > 0 || hear) light?.tell(player);
    },
    over(anybody, running) {
      for (const share of sharesOf(wholeOf(parts, anybody, running))) share.over?.();
    },
    owed(player, running) {
      const run = wholeOf(parts, player, running);
      const goods = sharesOf(run).flatMap((share) => {
        const reached = share.owed?.() ?? [];
        // Points of her tasks open what comes after them.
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
    /** Those that run for somebody now. */
    runs,
    run: (player: Player, activityId: string): Whole<P> | undefined =>
      runs(player).find((one) => one.activityId === activityId),
    /** A round with all its parts, for one of them that depends on another. */
    whole: (round: Round): Whole<P> => wholeOf(parts, round.player, round),
    badge: light,
    play: during(ongoing),
    award: during(rewarding),
    always: during(ongoing, activityEnd, rewarding, rewardEnd),
    /** While it goes on, she did something: `eggs.hears('charge', (run, price) => …)`. */
    hears: (what: ActionName, hear: Hearing<Whole<P>>): void => void hearings.set(what, hear),
    /** What it owes somebody when it closes, beside what its parts know of. */
    owes: (debt: typeof owes): void => {
      owes = debt;
    },
    /** The tables of a season that has something: of one that runs for her, or of any, as some pay late. */
    season(has: (rows: Rows) => boolean, player?: Player): Rows | undefined {
      const tablesOf =
        (file: ActivityFile): Rows =>
        (declaration) =>
          rowsIn(file, declaration);
      const ever = filesOf(type).map(tablesOf);
      const running = player ? runs(player).map(({ rows }) => rows) : [];
      return [...running, ...ever].find(has);
    },
  };
}
