import { afterEach, beforeEach, expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { calendar } from '#world/kit/calendar';
import { grant } from '#world/kit/goods';
import { addPartner } from '#world/kit/partners';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const INGOTS = 100005;
const PARTNER = 101;

const { lines } = calendar;
beforeEach(() => {
  calendar.lines = [{ activity: 'powerContest', from: 1, runs: 2 }];
});
afterEach(() => {
  calendar.lines = lines;
});
const game = setUpPlayer();

it('announces a stage reward in the same moment in which an upgrade reaches it', async () => {
  const { client, player } = game;
  player.record.level = 30;
  addPartner(player, PARTNER);
  grant(player, [{ id: INGOTS, count: 10_000_000 }]);
  const announced = client.next(CmdCode.DynamicRankActivityBc);
  await client.send(CmdCode.TalentLevelUp, { talentRefId: PARTNER, targetLevel: 300 });
  expect((await announced).activityId).not.toBe('');
});
