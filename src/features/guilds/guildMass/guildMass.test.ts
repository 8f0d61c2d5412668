import { beforeEach, expect, it } from 'vitest';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerData } from '#data/player/PlayerData';
import { GuildProxy } from '#features/guilds/guild/GuildProxy';
import { registerProxies } from '#framework/facade/BaseProxy';
import { CmdCode } from '#protocol/codes';
import { CmdMemberType, CmdPlayerVO, CmdTaskGuildRewardVO, CmdTaskInfoVO, TaskState } from '#protocol/net';
import { connectFakeServer } from '#tests/driver/connectFakeServer';
import { type GuildMassTaskRef, GuildMassTaskVO } from './GuildMassTaskVO';
import { compareGuildTasks, eGuildTaskStatus } from './GuildTaskRules';

const { PRESIDENT, MEMBER } = CmdMemberType;
const { UnAccepted, Accepted, Achieved, Finished } = TaskState;
const { noGuild, allTaken } = eGuildTaskStatus;

const row = (refId = 1) => ({ refId, rewardCount: 1, memberRewardCount: 3 }) as GuildMassTaskRef;
const info = (state: TaskState) => Object.assign(new CmdTaskInfoVO(), { state });
const taken = (president: number, member: number) =>
  Object.assign(new CmdTaskGuildRewardVO(), {
    presidentCount: [{ taskRefId: 1, count: president }],
    memberCount: [{ taskRefId: 1, count: member }],
  });

async function beIn(guildId: number, type: CmdMemberType): Promise<void> {
  GlobalData.player = new PlayerData(new CmdPlayerVO({ guildId }));
  server.answer(CmdCode.GuildInfo, { type, guildInfo: { baseInfo: { guildId } } });
  await GuildProxy.re.sendGuildInfoReqMsg();
}
let server: ReturnType<typeof connectFakeServer>;

beforeEach(() => {
  server = connectFakeServer();
  registerProxies([GuildProxy]);
});

it.each([
  ['player without a guild', 0, MEMBER, Achieved, null, noGuild],
  ['no reward claimed yet', 7, MEMBER, Achieved, null, Achieved],
  ['one reward left for members', 7, MEMBER, Achieved, taken(1, 2), Achieved],
  ['no reward left for members', 7, MEMBER, Achieved, taken(0, 3), allTaken],
  ['reward claimed by another president', 7, PRESIDENT, Achieved, taken(1, 0), allTaken],
  ['reward claimed by the player', 7, MEMBER, Finished, taken(1, 3), Finished],
])('returns the status of a guild task: %s', async (_, guildId, job, state, claims, status) => {
  await beIn(guildId, job);
  expect(new GuildMassTaskVO(row(), info(state), claims).getStatus()).toBe(status);
});

it('lists tasks with claimable rewards first and those with claimed rewards last', () => {
  const states = [Finished, Accepted, UnAccepted, Achieved, Accepted];
  const tasks = states.map((state, i) => new GuildMassTaskVO(row(9 - i), info(state), null));
  expect(tasks.sort(compareGuildTasks).map((task) => task.getRef().refId)).toEqual([6, 7, 5, 8, 9]);
});
