import { expect, it, vi } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import { stage } from '#engine/Stage';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { talentRecruitCtrl } from '#features/partners/talentRecruit/badges';
import { TalentRecruitProxy } from '#features/partners/talentRecruit/TalentRecruitProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { NetRefusal } from '#framework/net/NetRefusal';
import { WishTreeCostType } from '#protocol/net';
import { grant, ownedCount } from '#world/kit/goods';
import { setStartLevel } from '#world/testing/past';
import { driver } from './driver/headless';
import { startTestGame } from './driver/play';

const TICKET = 200118;
const POINTS = 100067;
const TASK_POINTS = 100068;
const FIRST_OF_TEN = 102;

const { player } = await startTestGame((world) => setStartLevel(world, 6));

const top = (): string | undefined => driver.views().at(-1);

/**
 * Closes the views that open after a draw, until the recruit view is on top again. Returns the names of the closed
 * views in order.
 */
async function closeDrawViews(): Promise<string[]> {
  const seen: string[] = [];
  // On a busy machine, the recruit view can be on top for a moment before the next view opens.
  while (top() !== 'TalentRecruitView' || !seen.includes('TalentRecruitResultView')) {
    const view = top()!;
    if (view === 'TalentRecruitView') {
      await driver.settle();
      continue;
    }
    seen.push(view);
    if (view === 'TalentRecruitEffectView') await driver.tap('imgSkip');
    else await driver.closeView(view);
    await driver.settle();
  }
  return seen;
}

it('charges the displayed price for ten draws and presents the results', async () => {
  await driver.open('TalentRecruitView');
  expect(await driver.text('costTen')).toBe('10');
  // Draw the rarest prize: a partner that the player doesn't have yet.
  const random = vi.spyOn(Math, 'random').mockReturnValue(0.999);
  await driver.tap('btnTen');
  await driver.tap('btnOK');
  const seen = await closeDrawViews();
  random.mockRestore();
  expect(seen).toEqual(['TalentRecruitEffectView', 'TalentRecruitResultView']);
  expect([ownedCount(player, TICKET), ownedCount(player, POINTS)]).toEqual([0, 100]);
  expect([TICKET, POINTS].map((id) => ItemProxy.re.getItemCountFromRefId(id))).toEqual([0, 100]);
  expect(TalentProxy.re.getTalentInfoVO(FIRST_OF_TEN)).not.toBeNull();
});

it('spends no tickets when the player cancels a draw', async () => {
  grant(player, [{ id: TICKET, count: 10 }]);
  await driver.settle();
  await driver.tap('btnTen');
  await driver.tap('btnCancel');
  await driver.settle();
  expect(ownedCount(player, TICKET)).toBe(10);
  // Check that the draw buttons are enabled again.
  await driver.tap('btnOne');
  expect((await closeDrawViews()).at(-1)).toBe('TalentRecruitResultView');
});

it('shows the next recruitment task after the player has claimed a reward', async () => {
  await driver.closeView('TalentRecruitView');
  await driver.open('TalentRecruitTaskView');
  await driver.settle();
  expect(await driver.text('listItem/0/lbDesc')).toBe('招募 10 次');
  await driver.tap('listItem/0/btnGift');
  await driver.until(() => top() === 'ItemRewardDialog');
  await driver.closeView('ItemRewardDialog');
  await driver.advance(2000);
  expect(await driver.text('listItem/0/lbDesc')).toBe('招募 30 次');
  expect(ownedCount(player, TASK_POINTS)).toBe(10);
});

it('saves two partners in the wish list', async () => {
  grant(player, [{ id: TICKET, count: 10 }]);
  await TalentRecruitProxy.re.requestLottery(TalentRecruitProxy.TypeTicket, WishTreeCostType.TenSummon);
  await driver.until(() => OpenMgr.checkOpenId(eOpenRefId.talentRecruitWish));
  // Close the views of the new partners, then the dialog that announces the wish list as unlocked.
  for (let isTold = false; !isTold || top() !== 'TalentRecruitTaskView'; await driver.settle()) {
    isTold ||= top() === 'FuncOpenDialog';
    if (top() !== 'TalentRecruitTaskView') await driver.closeView(top()!);
  }
  await driver.open('TalentRecruitWishView');
  await driver.settle();
  const at = await driver.place('list/1');
  const [x, y] = [at.x * stage.width, at.y * stage.height];
  stage.pointer('down', x, y);
  await driver.advance(600);
  await driver.until(() => top() === 'TalentRecruitPreviewView');
  stage.pointer('up', x, y);
  await driver.closeView('TalentRecruitPreviewView');
  await driver.settle();
  for (const control of ['list/2', 'list/0', 'viewWish0', 'list/3']) await driver.tap(control);
  // If the server refuses the wish list, the view keeps the selected partners, so that the player can try again.
  vi.spyOn(TalentRecruitProxy.re, 'requestWishListChange').mockRejectedValueOnce(new NetRefusal(0, ''));
  await driver.tap('btnOK');
  await driver.settle();
  await driver.tap('btnOK');
  await driver.until(() => top() === 'TalentRecruitTaskView');
  expect(TalentRecruitProxy.re.getWishIds()).toEqual([115, 104]);
});

it('shows a badge as soon as a draw costs nothing', async () => {
  const isLit = (): boolean => RPMgr.isShow(talentRecruitCtrl.path('Free'));
  await driver.until(() => !isLit());
  // A free draw becomes available by time alone, without a server message.
  vi.spyOn(TalentRecruitProxy.re, 'hasFreeLottery').mockReturnValue(true);
  await driver.until(isLit);
});
