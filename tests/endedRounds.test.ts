import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { CmdProto, type ReqCode } from '#protocol/pairs';
import { Clock, DAY } from '#world/Clock';
import { Refusal } from '#world/handlers';
import { runningRounds } from '#world/kit/activity/rounds';
import { setRichStart } from '#world/testing/past';
import { createWorld } from '#world/world';
import { Branch } from '../tools/soak/Branch';
import { enter } from '../tools/soak/exploreRequests';
import { SHORT_ROUND_DAYS, withShortRounds } from '../tools/soak/shortRounds';

const START = Date.UTC(2026, 5, 1, 4);
const ENDED = '活动已经结束啦';
const codes = (Object.keys(CmdProto.requests).map(Number) as ReqCode[])
  .filter((code) => 'activityId' in new CmdProto.requests[code][0]())
  // Close the lottery's view, even if it shows another round.
  .filter((code) => code !== CmdCode.DynamicTreasureExit);

/** Starts a server that has just opened, with a player who has everything. */
async function openServer(): Promise<Branch> {
  const world = await createWorld({ clock: new Clock(() => START) });
  setRichStart(world);
  const playerId = enter(world).id;
  await world.close();
  return Branch.open({ save: JSON.stringify(world.store.data), time: START, playerId });
}

it('refuses requests for an ended round after the next round of the activity has begun', () =>
  withShortRounds(async () => {
    const branch = await openServer();
    const { player, world } = branch;
    const isOpen = ({ code, activityId }: { readonly code: ReqCode; readonly activityId: string }): boolean => {
      const answer = branch.send(code, { activityId } as object);
      return !(answer instanceof Refusal && answer.message === ENDED);
    };
    const rounds = runningRounds(player).filter(({ closeTime }) => closeTime < START + SHORT_ROUND_DAYS * DAY);
    const requests = codes
      .filter((code) => world.handlerOf(code))
      .flatMap((code) => rounds.map(({ activityId }) => ({ code, activityId })))
      .filter(isOpen);
    expect(requests.length).toBeGreaterThan(100);
    world.clock.leap(SHORT_ROUND_DAYS * DAY);
    expect(requests.filter(isOpen).map(({ code, activityId }) => `${CmdCode[code]} ${activityId}`)).toEqual([]);
    await branch.close();
  }));
