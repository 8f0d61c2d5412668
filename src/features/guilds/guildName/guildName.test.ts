import { expect, it } from 'vitest';
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import { GuildProxy } from '#features/guilds/guild/GuildProxy';
import type { IconEntry } from '#features/town/mainCity/icons';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { CmdMemberType, TaskState } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { advanceDays, startTestGame, waitForText } from '#tests/driver/play';
import type { GuildNameViewUI } from '#ui/guildName/GuildNameView';
import type { MainCityViewUI } from '#ui/mainCity/MainCityView';
import {
  addGuildMember,
  guildOf,
  guildsOnServer,
  membersOf,
  presidentOf,
  removeGuildMember,
  setMemberJob,
} from '#world/kit/guilds';
import { setStartLevel } from '#world/testing/past';
import { GuildNameProxy } from './GuildNameProxy';
import { nameWithoutAffix } from './NameRules';

const DAY = 86_400_000;
const { world, player } = await startTestGame((world) => {
  setStartLevel(world, 15);
  world.store.data.openTime -= 11 * DAY;
});
const hasIcon = (): boolean => MainCityIconCustomChecker.isShowIcon({ refId: eOpenRefId.guildName });
const confirm = async (): Promise<void> => {
  await driver.sees('CommonAlertDialog');
  await driver.tap('btnConfirm');
  await driver.settle();
};

it("removes the guild's affix from a player's name", () => {
  const cases = [
    ['花信小满', '花信', '小满'],
    ['小花信满', '花信', '小满'],
    ['花信', '花信', ''],
    ['小满', '花信', ''],
    ['小满', '', ''],
    ['$&小满', '小满', '$&'],
  ] as const;
  for (const [nickname, affix, own] of cases) expect(nameWithoutAffix(nickname, affix), nickname).toBe(own);
});

it("lets the guild's president choose an affix for the members' names", async () => {
  await driver.open('GuildNameView:outside');
  await driver.settle();
  await driver.tap('listTitle/1');
  expect(await driver.text('lblTips')).toBe(Language.gm07);
  const guild = guildsOnServer(player)[0]!;
  addGuildMember(guild, player);
  setMemberJob(guild, presidentOf(world, guild), CmdMemberType.MEMBER);
  setMemberJob(guild, player, CmdMemberType.PRESIDENT);
  await GuildProxy.re.sendGuildInfoReqMsg();
  expect(hasIcon()).toBe(true);
  await driver.sees('GuildMainView');
  await driver.closeView('GuildMainView');
  const { btn1 } = ViewMgr.it.getMediator('GuildNameView')!.view as GuildNameViewUI;
  await driver.until(() => RPMgr.isShowByNode(btn1));
  await driver.tap('btn1');
  expect(driver.views().at(-1)).toBe('GuildNameView');
  await driver.type('textInput1', '花信');
  await driver.tap('btn1');
  await confirm();
  expect([await driver.text('lblPrefix2'), GuildNameProxy.re.prefixName]).toEqual(['花信', '花信']);
  await driver.type('textInput2', '阿桃');
  await driver.tap('btn2');
  await confirm();
  expect([GlobalData.player.nickname, player.record.nickname]).toEqual(['花信阿桃', '花信阿桃']);
  expect(await driver.text('lblNewName')).toBe('阿桃');
});

it("refreshes the task's progress after a refused claim", async () => {
  const guild = guildOf(player)!;
  const [leaves, stays] = membersOf(world, guild).filter(({ isNeighbour }) => isNeighbour);
  for (const { record } of [leaves!, stays!]) record.nickname = `花信${record.nickname}`;
  await GuildNameProxy.re.sendDyGuildNameInfo();
  await waitForText('listTask/0/lbTaskProgress', '3/3');
  removeGuildMember(guild, leaves!);
  await driver.tap('listTask/0/btn');
  await waitForText('listTask/0/lbTaskProgress', '2/3');
});

it("hides the activity's icon in the city once all rewards are claimed", async () => {
  const { listLeft } = ViewMgr.it.getMediator('MainCityView')!.view as MainCityViewUI;
  const isInCity = (): boolean => (listLeft.array as IconEntry[]).some(({ row }) => row.refId === eOpenRefId.guildName);
  expect(isInCity()).toBe(true);
  const taskInfos = GuildNameProxy.re.getTaskInfoList().map((task) => ({
    taskRefId: task.getRef().refId,
    state: TaskState.Finished,
  }));
  driver.answer(CmdCode.DyGuildNameInfo, { taskInfos });
  await GuildNameProxy.re.sendDyGuildNameInfo();
  expect(isInCity()).toBe(false);
});

it("closes the activity's view and hides its icon when the activity ends", async () => {
  await advanceDays(world, 4);
  expect([driver.views().includes('GuildNameView'), hasIcon(), GuildNameProxy.re.vo]).toEqual([false, false, null]);
});
