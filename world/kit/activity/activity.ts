import type { ActionName } from '#data/ref/countedActions';
import { DynamicActivityState } from '#framework/enums/activities';
import type { CmdEnumActivityType, CmdRedPointType } from '#protocol/net';
import type { ReqCode } from '#protocol/pairs';
import { type Handler, type HandlerResponse, Refusal, type Request } from '../../handlers';
import type { Player } from '../../Player';
import { type Goods, grant } from '../goods';
import { defineServerBadge } from '../redPoints';
import { type ActivityFile, activityFilesOf, type RowReader, rowsIn } from './files';
import { activityHooks } from './memory';
import { type ActivityParts, buildRound, type Round, type RoundPart, type RoundWithParts } from './parts';
import { activityConditions, runningRounds } from './rounds';

/** Player's round with the saved data `state`, for functions that need no other part of the activity. */
export type StatefulRound<S> = Round & { readonly state: S };
/** Type of a player's round with all parts of the activity, as request handlers get it: `RoundOf<typeof fair>`. */
export type RoundOf<A extends { runs(player: Player): readonly unknown[] }> = ReturnType<A['runs']>[number];

interface More<R> {
  /** Red dot that the client shows while any part of the activity has a reward to claim or something else to do. */
  readonly badge?: CmdRedPointType;
  /**
   * Returns which red dots to show, by name, for activities whose pages have separate ones. The `calls` methods of the
   * activity's parts are then ignored.
   */
  readonly lights?: (run: R) => Readonly<Record<string, boolean>>;
  /** Whether the activity is open to a player. If omitted, the activity is open to all players. */
  readonly isFor?: (player: Player) => boolean;
}

type Hearing<R> = (run: R, count: number, subject: number) => void;
type Played<C extends ReqCode, R> = (player: Player, request: Request<C>, run: R) => HandlerResponse<C> | undefined;

const { ongoing, activityEnd, rewarding, rewardEnd } = DynamicActivityState;

/**
 * Defines the server side of an activity from parts such as tasks and packs. Wrap each request handler in `play` (play
 * phase), `award` (while rewards can be claimed) or `always` (until the activity closes).
 */
export function activity<P extends ActivityParts>(
  type: CmdEnumActivityType,
  parts: P,
  { badge: red, lights, isFor }: More<RoundWithParts<P>> = {},
) {
  if (isFor) activityConditions.set(type, isFor);
  const joined = Object.entries(parts).flatMap(([name, part]) => (typeof part === 'function' ? [] : { name, part }));
  const shareOf = (run: RoundWithParts<P>, name: string): RoundPart => run[name] as RoundPart;
  const sharesOf = (run: RoundWithParts<P>): RoundPart[] => joined.map(({ name }) => shareOf(run, name));
  const runs = (player: Player): RoundWithParts<P>[] =>
    runningRounds(player, type).map((running) => buildRound(parts, player, running));

  const isCalling = (player: Player): boolean =>
    runs(player).some((run) => sharesOf(run).some((share) => share.calls?.()));
  const named = (player: Player) => runs(player).map((run) => lights!(run))[0] ?? false;
  const light = red === undefined ? undefined : defineServerBadge(red, lights ? named : isCalling);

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
        // Grant tokens before collecting the rewards of the next part: with these tokens, the player may reach more
        // rewards.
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
    /** The player's current rounds of this activity type. */
    runs,
    run: (player: Player, activityId: string): RoundWithParts<P> | undefined =>
      runs(player).find((one) => one.activityId === activityId),
    /** Returns a round with all parts of the activity, for code of one part that needs another part. */
    whole: (round: Round): RoundWithParts<P> => buildRound(parts, round.player, round),
    badge: light,
    play: during(ongoing),
    award: during(rewarding),
    always: during(ongoing, activityEnd, rewarding, rewardEnd),
    /**
     * Registers a callback for an action of players, which is called in the play phase:
     * `eggs.hears('charge', (run, price) => …)`
     */
    hears: (what: ActionName, hear: Hearing<RoundWithParts<P>>): void => void hearings.set(what, hear),
    /**
     * Sets a function that returns more unclaimed rewards, in addition to those of the parts. They are mailed to the
     * player when the round closes.
     */
    owes: (debt: typeof owes): void => {
      owes = debt;
    },
    /**
     * Finds the first activity file for which `has` returns true, such as the file that sells a product, and returns a
     * reader for its tables. Checks the current rounds of `player` first, then also past activities, because payments
     * may arrive late.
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
