import { expect, it, vi } from 'vitest';
import { PlayerIdentityRefMgr } from '#data/ref/tables/PlayerRefs';
import type { Image } from '#engine/ui/Image';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { ScreenAdapter } from '#framework/view/ScreenAdapter';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame, waitForText } from '#tests/driver/play';
import { grant } from '#world/kit/goods';
import { addGuildMember, guildsOnServer } from '#world/kit/guilds';
import { botsOf } from '#world/kit/people';
import { recordAction } from '#world/kit/recordAction';
import { Client } from '#world/testing/Client';

const WITH_BACKDROP = 506146;

const { player, world } = await startTestGame();

it('fills tall screens with the background that belongs to the worn clothes', async () => {
  const tall = vi.spyOn(ScreenAdapter, 'height', 'get').mockReturnValue(1667);
  await driver.open('IdentityInfoView');
  await driver.settle();
  AppFacade.it.tell(NotifyName.DRESS_CLOTHES_CHANGED, [WITH_BACKDROP]);
  const [, backdrop] = ViewMgr.it.getTop()!.view.children;
  expect((backdrop as Image).skin).toBe(gameHooks.clothingBackground([WITH_BACKDROP]));
  expect(backdrop!.displayHeight).toBeCloseTo(1667);
  tall.mockRestore();
  await driver.closeView('IdentityInfoView');
});

it('updates the renown while the profile card is open', async () => {
  await driver.open('IdentityInfoView');
  grant(player, [{ id: eCURRENCY_INITIAL_TYPE.RENOWN, count: 7 }]);
  await waitForText('lbProgress', '7/100');
  await driver.closeView('IdentityInfoView');
});

it('refreshes the list of pranks when another player pranks the player', async () => {
  const [joker, { record }] = await Client.enter(world, 'b');
  await driver.open('IdentityInteractInfoDialog');
  await driver.settle();
  await joker.send(CmdCode.PrankOther, { targetId: player.id, prankOptId: 11 });
  await driver.settle();
  expect(await driver.text('IdentityInteractInfoDialog/listInfo')).toContain(record.nickname);
  await driver.closeView('IdentityInteractInfoDialog');
});

it("opens a stranger's shop when the player returns the stranger's flower", async () => {
  const { id: playerId, record } = botsOf(player)[0]!;
  driver.answer(CmdCode.PrankQuery, { history: [{ baseInfo: { playerId, nickname: record.nickname } }] });
  await driver.open('IdentityInteractInfoDialog');
  await driver.tap('listInfo/0/btnOperation');
  await driver.sees('IndustryViewOthers');
  expect(await driver.text('lblOwner')).toContain(record.nickname);
  await driver.closeView('IndustryViewOthers');
  await driver.closeView('IdentityInteractInfoDialog');
});

it('shows the old and the new grade after a promotion', async () => {
  for (const what of ['level', 'hire', 'claim'] as const) recordAction(player, what, 1000);
  await TaskProxy.re.requestTaskOnceReward(CmdTaskType.identityTask);
  await driver.open('IdentityPreView');
  await driver.settle();
  await driver.tap('btnUp');
  await closeRewardDialog();
  await driver.until(() => driver.views().includes('IdentityGradingPromoteDialog'));
  const name = (grade: number) => PlayerIdentityRefMgr.it.getPlayerIdentityRefById(grade)?.name;
  expect([await driver.text('lbOld'), await driver.text('lbNew')]).toEqual([name(1), name(2)]);
});

it('makes the guild name copyable once the player joins a guild', async () => {
  await driver.open('IdentityInfoView');
  const { labGuild } = ViewMgr.it.getMediator('IdentityInfoView')!.ui;
  expect(labGuild.mouseEnabled).toBe(false);
  addGuildMember(guildsOnServer(player)[0]!, player);
  await driver.until(() => labGuild.mouseEnabled === true);
  await driver.closeView('IdentityInfoView');
});
