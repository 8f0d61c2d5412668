import { expect, it } from 'vitest';
import * as rules from '#features/partners/vehicle/VehicleRules';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType, TaskState } from '#protocol/net';
import type { ReqCode, Rsp } from '#protocol/pairs';
import { Clock, HOUR } from './Clock';
import { companions, vehicleOfPartner } from './kit/companions';
import { ownedCount } from './kit/goods';
import { lineUpOf } from './kit/partners';
import { Client } from './testing/Client';
import { setStartLevel } from './testing/past';
import { startWorld } from './world';

const [PROPOSAL, PATTERN, CARRIAGE_RECIPE] = [100025, 200501, 2001];
const BARGE = 212043;
/** Vehicles from the wheelbarrow to the barge. Two vehicles of one kind can be combined into one of the next. */
const BARGE_STEPS = [212012, 212021, 212022, 212031, 212032, BARGE];
const [FIRST_DAY, LAST_DAY] = [10, 30];

it('lets non-paying players give all line-up partners a vehicle by day 30', async () => {
  const clock = new Clock(() => Date.UTC(2026, 5, 1, 4));
  const world = await startWorld({ port: 0, clock });
  setStartLevel(world, 18);
  const [client, player] = await Client.enter(world, 'a');
  /** Sends a request. Resolves to null if the server refuses the request. */
  const act = <C extends ReqCode>(code: C, body: Parameters<typeof client.send<C>>[1]): Promise<Rsp<C> | null> =>
    client.send(code, body).catch(() => null);
  const kindOf = (talent: number): number => vehicleOfPartner(player, talent)?.itemRefId ?? 0;

  async function makeDeals(): Promise<void> {
    // Business proposals refill over time, but the server only adds them to the player's items when this request
    // arrives.
    await act(CmdCode.VipModuleChallengeCountList, {});
    while (ownedCount(player, PROPOSAL) > 0) {
      const { stage } = (await act(CmdCode.BargainStageList, {}))!;
      await act(CmdCode.BargainOneKeyPass, { stageRefId: stage.at(-1)!.stageRefId });
    }
  }

  async function claimTasks(): Promise<void> {
    const type = [CmdTaskType.dailyType, CmdTaskType.mainType];
    const { taskInfo } = (await act(CmdCode.TaskInfoList, { type }))!;
    for (const { state, ...task } of taskInfo) {
      if (state === TaskState.Achieved) await act(CmdCode.TaskReward, { type: task.type, taskRefId: task.taskRefId });
    }
  }

  /** Gives the best unused vehicle to a partner without a vehicle, or a barge to the partner with the worst one. */
  async function handOut(): Promise<boolean> {
    const [worst] = lineUpOf(player)
      .map(({ talentRefId }) => talentRefId!)
      .sort((a, b) => kindOf(a) - kindOf(b));
    const [best] = companions(player)
      .vehicles.filter(rules.isIdle)
      .sort((a, b) => b.itemRefId! - a.itemRefId!);
    const isWanted = kindOf(worst!) === 0 || best?.itemRefId === BARGE;
    if (!best || !isWanted || best.itemRefId! <= kindOf(worst!)) return false;
    const hand = { talentRefId: worst!, uniqueId: best.uniqueId!, operatorType: true };
    return (await act(CmdCode.VehiclePutOnOrTakeOff, hand)) !== null;
  }

  for (let day = FIRST_DAY; day < LAST_DAY; day++) {
    for (const pause of [3, 3, 3, 15]) {
      clock.leap(pause * HOUR);
      await makeDeals();
      await claimTasks();
      if (ownedCount(player, PATTERN) >= 10) await act(CmdCode.ItemCompound, { refId: CARRIAGE_RECIPE, count: 1 });
      while ((await act(CmdCode.VehicleQuickCompose, { composeRefId: BARGE_STEPS })) || (await handOut()));
    }
  }
  const riding = lineUpOf(player).map(({ talentRefId }) => kindOf(talentRefId!));
  expect(riding).toHaveLength(6);
  expect(riding.filter((kind) => kind === BARGE).length).toBeGreaterThanOrEqual(2);
  expect(Math.min(...riding)).toBeGreaterThan(0);
  await world.close();
});
