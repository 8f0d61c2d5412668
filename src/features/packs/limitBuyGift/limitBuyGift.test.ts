import { expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { EmailProxy } from '#features/people/email/EmailProxy';
import { raiseLevel } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { kitHooks } from '#kit/hooks';
import { CmdPayType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { advanceDays, closeRewardDialog, enableSandboxPay, startTestGame } from '#tests/driver/play';
import { DIAMONDS, grant, ownedCount } from '#world/kit/goods';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { dyLimitBuyGiftCtrl } from './badges';
import { DyLimitBuyGiftProxy } from './DyLimitBuyGiftProxy';
import { DyLimitBuyGiftVO } from './DyLimitBuyGiftVO';
import { hasRequiredPacks, type LimitBuyGift, startOfNextMonth } from './LimitBuyGiftRules';
import { createGiftPack } from './view/createGiftPack';

const BRICKS = 200002;
const [WELCOME, THREE_DAYS, RETURNING, VIP, MONTHLY] = [1, 2, 3, 4, 5];

const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world, 5);
  setStartLevel(world, 11);
  enableSandboxPay(world);
});

const { re } = DyLimitBuyGiftProxy;
const record = () => re.findFirstOpenActivity()!;
const onPage = (page: number): number[] =>
  record()
    .getGifts(page)
    .map(({ refId }) => refId);
const isLit = (): boolean => RPMgr.isShow(dyLimitBuyGiftCtrl.path());
const label = (row: number): Promise<string> => driver.text(`listGift/${row}/btnBuy`);

async function buy(row: number): Promise<void> {
  await driver.tap(`listGift/${row}/btnBuy`);
  await closeRewardDialog();
}

it('calculates the monthly reset of purchase limits, and checks required packs', () => {
  const after = (day: string): string =>
    startOfNextMonth(new Date(`${day}T15:00Z`))
      .toISOString()
      .slice(0, 10);
  expect(['2026-11-15', '2026-12-15', '2027-01-31'].map(after)).toEqual(['2026-12-01', '2027-01-01', '2027-02-01']);
  const gift = { preGift: '1_2#3_1' } as LimitBuyGift;
  const bought = (...counts: number[]) => hasRequiredPacks(gift, (refId) => counts[refId] ?? 0);
  expect([bought(0, 2, 0, 1), bought(0, 1, 0, 1), bought(0, 2)]).toEqual([true, false, false]);
});

it.each([
  ['a rewarded video while the pack is for sale', 0, 'ad'],
  ['nothing once the pack is sold out', 1, 'claim'],
])('lets the player claim the daily reward of a pack for %s', (_, bought, price) => {
  const films = vi.spyOn(kitHooks, 'hasFilms').mockReturnValue(true);
  const own = { getBuyCount: () => bought, getDayCount: () => 2, getCanGet: () => true };
  const gift = { type: 0, limitCount: 1, rewardDay: 3, reward: '', watchAd: 1 } as LimitBuyGift;
  expect(createGiftPack(gift, own as Partial<DyLimitBuyGiftVO> as DyLimitBuyGiftVO).price).toBe(price);
  films.mockRestore();
});

it('offers a pack for sale if the player gets no daily rewards from it now', () => {
  const own = Object.assign(new DyLimitBuyGiftVO(), { activity: { activityId: '1' }, rows: [] });
  own.dayInfo.patch([{ refId: THREE_DAYS, buyTime: 0, rewardDays: 0 } as never]);
  const gift = { refId: THREE_DAYS, type: 1, limitCount: 1, rewardDay: 3, reward: '', productId: 1012 } as LimitBuyGift;
  expect(createGiftPack(gift, own as never)).toMatchObject({ left: 1, price: { product: 1012 } });
});

it('gives a free pack once and then moves the pack to the end of the list', async () => {
  await driver.open('RechargeDiamondView', { data: eOpenRefId.dyLimitBuyGift });
  await driver.until(isLit);
  expect([onPage(0), onPage(1)]).toEqual([
    [WELCOME, THREE_DAYS, RETURNING],
    [VIP, MONTHLY],
  ]);
  await buy(0);
  expect([onPage(0), isLit()]).toEqual([[THREE_DAYS, RETURNING, WELCOME], false]);
  for (const refId of [WELCOME, VIP, MONTHLY])
    await expect(re.sendLimitBuyGiftBuy(record().activityId, refId, 1)).rejects.toBeDefined();
});

it('shows the badge when a new VIP level unlocks a free gift', async () => {
  raiseLevel(player, 'vipLevel', 1);
  await driver.until(isLit);
  await re.sendLimitBuyGiftBuy(record().activityId, VIP, 1);
  await closeRewardDialog();
  await driver.until(() => !isLit());
});

it('pays the reward of a bought pack once a day for several days', async () => {
  const before = ownedCount(player, DIAMONDS);
  expect([await label(0), await driver.text('listGift/0/lbLeft')]).toEqual(['¥12', '买下连领3天']);
  await driver.tap('listGift/0/btnBuy');
  await driver.until(() => record().getBuyCount(THREE_DAYS) === 1);
  await driver.until(isLit);
  expect([await label(0), ownedCount(player, DIAMONDS) - before]).toEqual(['领取', 0]);
  await buy(0);
  const tips = vi.spyOn(gameHooks, 'showTips').mockReturnValue();
  await driver.tap('listGift/0/btnBuy');
  expect(tips.mock.calls).toEqual([[Language.m239]]);
  tips.mockRestore();
  await driver.until(() => !isLit());
  await advanceDays(world);
  await driver.until(isLit);
  await buy(0);
  expect([ownedCount(player, DIAMONDS) - before, await driver.text('listGift/0/lbLeft')]).toEqual([120, '还可领1天']);
  await expect(re.sendLimitBuyGiftActivityDayReward(record().activityId, THREE_DAYS)).rejects.toBeDefined();
});

it('sells packs for diamonds up to their purchase limit', async () => {
  await driver.tap('tabPage/2');
  await driver.settle();
  grant(player, [{ id: DIAMONDS, count: 200 }]);
  const [diamonds, bricks] = [ownedCount(player, DIAMONDS), ownedCount(player, BRICKS)];
  await driver.tap('listGift/0/btnBuy');
  expect(await driver.text('CommonAlertDialog')).toContain('要买下青砖满车吗？');
  await driver.tap('btnConfirm');
  await closeRewardDialog();
  expect([diamonds - ownedCount(player, DIAMONDS), ownedCount(player, BRICKS) - bricks]).toEqual([60, 50]);
  expect(await driver.text('listGift/0/lbName')).toBe('青砖满车(2/3)');
  await expect(re.sendLimitBuyGiftBuy(record().activityId, 7, 3)).rejects.toBeDefined();
});

it('mails unclaimed daily rewards when the activity ends', async () => {
  // On the activity's last day, the pack's text says that the remaining rewards will be mailed.
  const lastDay = { activity: { endsToday: true }, getBuyCount: () => 1, getDayCount: () => 1, getCanGet: () => false };
  const gift = { type: 1, limitCount: 1, rewardDay: 3, reward: '' } as LimitBuyGift;
  expect(createGiftPack(gift, lastDay as never).locked).toContain('信箱');
  await advanceDays(world, 2);
  await driver.until(() => !re.findFirstOpenActivity());
  const letter = () => EmailProxy.re.getEmailList().find(({ vo }) => vo.title === '三日连礼');
  await driver.until(() => letter() !== undefined);
  expect(letter()!.vo.attachment).toBe('1_100002_60,1_200118_2,1_200012_1');
  expect(driver.views()).not.toContain('RechargeDiamondView');
  const before = ownedCount(player, DIAMONDS);
  simulatePayment(player, 1030, CmdPayType.LimitBuyGiftActivityType, `${RETURNING}`);
  expect(ownedCount(player, DIAMONDS) - before).toBe(300);
});
