import { CmdProto, type ReqCode } from '#protocol/pairs';
import { Refusal } from '#world/handlers';
import { runningRounds } from '#world/kit/activity/rounds';
import { Branch } from './Branch';
import type { SavedMoment } from './exploreRequests';

/** A running round of an activity, and all ids in its tables, such as those of packs and tasks. */
export interface RoundIds {
  readonly activityId: string;
  readonly ids: readonly number[];
}

const idsIn = (row: object): number[] =>
  Object.entries(row).flatMap(([name, value]) => (/id$/i.test(name) && typeof value === 'number' ? value : []));

/** Finds the rounds to which each request with an activity id can refer, by sending requests to a copy of the server. */
export async function findRounds(moment: SavedMoment, codes: readonly ReqCode[]): Promise<Map<ReqCode, RoundIds[]>> {
  const { random } = Math;
  const branch = await Branch.open(moment);
  const rounds = runningRounds(branch.player).map(({ activityId, file }) => ({
    activityId,
    ids: [...new Set(Object.values(file.tables).flat().flatMap(idsIn))],
  }));
  const ask = (code: ReqCode, activityId: string): string | undefined => {
    const answer = branch.send(code, { activityId } as object);
    return answer instanceof Refusal ? answer.message : undefined;
  };
  const isForActivity = (code: ReqCode): boolean => 'activityId' in new CmdProto.requests[code][0]();
  const found = new Map(
    codes.filter(isForActivity).map((code) => {
      // A handler refuses rounds of other activities in the same way as rounds that don't exist.
      const refusal = ask(code, '0');
      return [code, rounds.filter(({ activityId, ids }) => ids.length > 0 && ask(code, activityId) !== refusal)];
    }),
  );
  await branch.close();
  Math.random = random;
  return found;
}
