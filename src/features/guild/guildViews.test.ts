import { expect, it } from 'vitest';
import { GlobalData } from '#data/player/GlobalData';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eAttributeType } from '#framework/enums/talents';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { GameMgr } from '#platform/procedure/GameMgr';
import { CmdMemberType } from '#protocol/net';
import type { GuildDungeonViewUI } from '#ui/guild/GuildDungeonView';
import type { GuildHallDialogUI } from '#ui/guild/GuildHallDialog';
import type { GuildInfoViewUI } from '#ui/guild/GuildInfoView';
import type { GuildMainViewUI } from '#ui/guild/GuildMainView';
import type { IndustryMainUI } from '#ui/industry/IndustryMain';
import { comeBack } from '../../../tests/driver/enter';
import { driver } from '../../../tests/driver/headless';
import { play } from '../../../tests/driver/play';
import { appoint, guildOf, quit } from '../../../world/kit/guilds';
import { beginAt } from '../../../world/testing/past';
import { FightUtil } from '../fight/FightUtil';
import { TalentProxy } from '../talent/TalentProxy';
import { GuildProxy } from './GuildProxy';
import { eGuildLog } from './GuildRules';

const [DIAMONDS, CONTRIBUTION, CHALLENGES] = [100002, 100050, 100051];
const { PRESIDENT, VICE_PRESIDENT, ELITE } = CmdMemberType;

const { player } = await play((world) => {
  beginAt(world, 15);
  world.events.on('created', ({ record }) => {
    record.vipLevel = 1;
    Object.assign(record.items, { [DIAMONDS]: 2000, [CONTRIBUTION]: 5000, [CHALLENGES]: 3 });
  });
});
const viewOf = <U>(name: string): U => ViewMgr.it.getMediator(name)!.view as U;
const close = async (): Promise<void> => {
  for (const open of driver.views().slice(1).reverse()) await driver.closeView(open);
};

it('founds a guild from the street, for its price', async () => {
  GetWayMgr.it.pushMediatorOfId(eOpenRefId.guild);
  await driver.until(() => driver.views().includes('GuildListDialog'));
  await driver.tap('btnCreateGuild');
  await driver.until(() => driver.views().includes('GuildCreateDialog'));
  viewOf<{ inputName: { text: string } }>('GuildCreateDialog').inputName.text = '春风会';
  await driver.tap('btnCreate');
  await driver.until(() => driver.views().includes('GuildMainView'));
  await driver.until(() => viewOf<GuildMainViewUI>('GuildMainView').lbName.text === '春风会');
  expect(driver.views()).not.toContain('GuildListDialog');
  expect([player.record.items[DIAMONDS], GlobalData.player.guildId]).toEqual([1500, guildOf(player)!.id]);
  expect(viewOf<GuildMainViewUI>('GuildMainView').imgTrial.lbClosed.text).toBe('商会2级后开启');
});

it('knows her guild again when she comes back', async () => {
  GameMgr.it.forceExitGame();
  expect(GuildProxy.re.guildInfoData).toBeNull();
  await comeBack(driver);
  await driver.until(() => GuildProxy.re.guildInfoData?.baseInfo?.name === '春风会');
  expect(GuildProxy.re.powerType).toBe(PRESIDENT);
});

it('lowers the price of hiring in the open shop as soon as the guild has learnt it', async () => {
  const guild = guildOf(player)!;
  guild.exp = 40_000;
  await GuildProxy.re.askAll();
  await close();
  await driver.open('IndustryMain', [1]);
  const price = (): number => {
    const text = viewOf<IndustryMainUI>('IndustryMain').labWorketNum.text as string;
    return Number.parseFloat(text) * (text.endsWith('万') ? 10_000 : 1);
  };
  const before = price();
  const [partner] = TalentProxy.re.talentInfoVOs;
  const strength = (): number => FightUtil.getTalentFightValue(partner!.talentRefId, eAttributeType.operate);
  const weaker = strength();
  for (const skill of [...Array(10).fill(2), 10, 10, 11, 11, 12, 12, 13, 13])
    await GuildProxy.re.sendGuildSkillLevelUpReqMsg(skill);
  // As far as it is written: ten thousands have one decimal.
  expect(price() / before).toBeCloseTo(0.9, 1);
  expect(strength()).toBeGreaterThan(weaker);
  await close();
});

it('moves the bar and the board with each attack', async () => {
  await driver.open('GuildDungeonView');
  const ui = viewOf<GuildDungeonViewUI>('GuildDungeonView');
  await driver.until(() => ui.lblValue.text === '100%');
  await driver.tap('btnChanllenge');
  await driver.until(() => driver.views().some((name) => name.startsWith('Fight')));
  await driver.until(() => ui.listRank.getItem(0) !== null);
  expect(Number.parseInt(ui.lblValue.text as string, 10)).toBeLessThan(100);
  expect(ui.listRank.getItem(0).getNickname()).toBe(player.record.nickname);
  await close();
});

it.each([
  [PRESIDENT, [true, true, true]],
  [VICE_PRESIDENT, [true, false, true]],
  [ELITE, [false, false, false]],
] as const)('shows job %i what she may do', async (job, rights) => {
  appoint(guildOf(player)!, player, job);
  await driver.until(() => GuildProxy.re.powerType === job);
  await driver.open('GuildHallDialog');
  const { btnChangeName, btnChangeChairman } = viewOf<GuildInfoViewUI>('GuildInfoView');
  viewOf<GuildHallDialogUI>('GuildHallDialog').tab.selectedIndex = 2;
  const isOpen = viewOf<GuildHallDialogUI>('GuildHallDialog').tab.selectedIndex === 2;
  expect([btnChangeName.visible, btnChangeChairman.visible, isOpen]).toEqual(rights);
  await close();
});

it('closes all that only members see, wherever she is when she is out', async () => {
  await driver.open('GuildMainView');
  await driver.tap('btnHall');
  await driver.until(() => driver.views().includes('GuildHallDialog'));
  quit(guildOf(player)!, player, eGuildLog.expelled);
  await driver.until(() => !driver.views().some((name) => name.startsWith('Guild')));
  expect([GlobalData.player.guildId, GuildProxy.re.guildTechnologyInfoData]).toEqual([0, []]);
});
