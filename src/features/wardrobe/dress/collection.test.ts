import { expect, it, vi } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { clock } from '#engine/Clock';
import { stage } from '#engine/Stage';
import { EFnId } from '#framework/enums/EFnId';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { AppFacade } from '#framework/facade/AppFacade';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { storage } from '#framework/util/storage';
import { ViewMgr } from '#framework/view/ViewMgr';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import { CmdOtherPlayerClothingListRspMsg } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import type { DressModelBox } from './DressModelBox';
import { DressProxy } from './DressProxy';
import { ClothingRefMgr } from './DressRefs';
import { DressUtil } from './DressUtil';
import { dressHooks } from './hooks';

const LANTERN = { hair: 501101, dress: 506101, shoes: 508101 };
const LANTERNS = [501101, 502101, 506101, 508101, 511101];
const FINE_HAIR = 501104;
const THREAD = 200067;
const FACE = [{ type: 1, refId: 110001 }];

const tips = vi.spyOn(UIHelper, 'showTips').mockImplementation(() => {});

await startTestGame((world) =>
  world.events.on('created', ({ record }) =>
    Object.assign(record.items, { [LANTERN.hair]: 1, [LANTERN.dress]: 5, [LANTERN.shoes]: 2, [FINE_HAIR]: 1 }),
  ),
);

const pieces = (): number[] =>
  ViewMgr.it.getMediator('DressWardrobeView')!.view.list.array.map(({ refId }: { refId: number }) => refId);

it('lists owned clothes before missing ones', async () => {
  GetWayMgr.it.pushMediatorOfId(EFnId.LEAF_CLOTHES);
  await driver.tap('btnWardrobe');
  await driver.until(() => driver.views().includes('DressWardrobeView'));
  await driver.settle();
  expect([await driver.text('txtNum'), await driver.text('txtTypeNum')]).toEqual([
    `7/${ClothingRefMgr.it.getAllRefs().length}`,
    `2/${pieces().length}`,
  ]);
  // Owned pieces come first, sorted by quality. The missing ones follow.
  const [finer, other, lacking = 0] = pieces();
  expect([finer, other, ItemProxy.re.getCount(lacking)]).toEqual([FINE_HAIR, LANTERN.hair, 0]);

  await driver.tap('listType/1');
  const count = pieces().length;
  await driver.tap('btnSearch');
  await driver.settle();
  await driver.tap('tab/2');
  await driver.type('input', '灯');
  await driver.tap('btnSearch');
  await driver.settle();
  expect([pieces(), await driver.text('txtKey'), await driver.text('txtTypeNum')]).toEqual([
    [LANTERN.dress],
    '灯',
    `1/${count}`,
  ]);
  await driver.tap('viewSearchResult/btnClose');
  expect(pieces()).toHaveLength(count);

  // The list must not scroll when the player buys new pieces in a shop that is open above this view.
  const { list } = ViewMgr.it.getMediator('DressWardrobeView')!.view;
  list.scrollTo(count - 1);
  const place = list.startIndex;
  driver.answer(CmdCode.NewClothingBc, { clothing: [] });
  await driver.settle();
  expect([place > 0, list.startIndex]).toEqual([true, place]);
  for (const view of ['DressWardrobeView', 'DressMainView']) await driver.closeView(view);
});

it('searches for clothes by style, occasion, suit, level and stars', async () => {
  const found = vi.fn();
  const search = async (...taps: string[]): Promise<unknown> => {
    found.mockClear();
    DressUtil.openDressSearchView(found, [
      { refId: LANTERN.hair, suitRefId: 101 },
      { refId: LANTERN.dress },
      { refId: 501103, suitRefId: 103 },
    ]);
    await driver.until(() => driver.views().includes('DressSearchView'));
    await driver.settle();
    for (const tap of [...taps, 'btnSearch']) await driver.tap(tap);
    if (driver.views().includes('DressSearchView')) {
      await driver.closeView('DressSearchView');
      return tips.mock.lastCall![0];
    }
    const [labels, results] = found.mock.lastCall!;
    return [...labels, ...results.map(({ refId }: { refId: number }) => refId)];
  };
  // Only two styles can be selected at once: selecting a third one replaces the first.
  const styles = ['listStyle/4', 'listStyle/0', 'listStyle/1'];
  expect(await search(...styles)).toEqual(['甜美', '俏皮', LANTERN.hair, LANTERN.dress]);
  expect(await search('listLabel/3')).toEqual(['茶会', 501103]);
  expect(await search()).toBe('先选一种风格或场合');
  expect(await search('tab/1')).toEqual(['已筛选', LANTERN.hair, LANTERN.dress, 501103]);
  expect(await search('tab/1', 'listSuit/5')).toEqual(['已筛选', LANTERN.dress]);
  expect(await search('tab/1', 'listLevel/3')).toEqual(['已筛选', LANTERN.hair, LANTERN.dress]);
  expect(await search('tab/1', 'listStar/0')).toBe('没有找到，换个说法试试吧');
});

it('remembers the last ten search terms for clothes', async () => {
  storage.write('dressSearchHistory', Array.from({ length: 10 }, (_, i) => `${i}`).join('_&%!^$@*%_'));
  DressUtil.openDressSearchView(() => {}, []);
  await driver.until(() => driver.views().includes('DressSearchView'));
  await driver.settle();
  await driver.tap('tab/2');
  for (const words of ['裙', '5', '裙']) {
    await driver.type('input', words);
    await driver.tap('btnSearch');
  }
  expect(storage.read('dressSearchHistory')?.split('_&%!^$@*%_')).toEqual([...'123456789', '裙']);
  await driver.closeView('DressSearchView');
});

it('turns duplicate clothes into materials, but keeps one copy of each piece', async () => {
  await driver.open('DressDecomposeView');
  await driver.settle();
  await driver.tap('btnDecompose');
  expect(tips).toHaveBeenLastCalledWith('先选几件衣裳吧');
  // The player has two pairs of shoes and must keep one, so the second tap is refused.
  for (let i = 0; i < 2; i++) await driver.tap('list/1');
  expect([await driver.text('list/1/txtNum'), tips.mock.lastCall![0]]).toEqual(['1/1', '每件衣裳都要留一件自己穿']);
  const { list } = ViewMgr.it.getMediator('DressDecomposeView')!.view;
  // A long press selects all copies of the piece except one.
  const { x, y } = await driver.place('list/0');
  stage.pointer('down', x * stage.width, y * stage.height);
  for (let i = 0; i < 100; i++) clock.step(20);
  stage.pointer('up', x * stage.width, y * stage.height);
  AppFacade.it.tell(CmdCode.ItemBc, [eCURRENCY_INITIAL_TYPE.DOLLAR]);
  expect([await driver.text('list/0/txtNum'), await driver.text('txtNum')]).toEqual(['4/4', '5']);

  const thread = ItemProxy.re.getCount(THREAD);
  await driver.tap('btnDecompose');
  await driver.until(() => ItemProxy.re.getCount(LANTERN.dress) === 1);
  await driver.until(() => driver.views().includes('ItemRewardDialog'));
  expect([ItemProxy.re.getCount(LANTERN.shoes), ItemProxy.re.getCount(THREAD) - thread]).toEqual([1, 25]);
  await driver.closeView('ItemRewardDialog');
  expect(list.length).toBe(0);
  await driver.tap('tickAll');
  expect(tips).toHaveBeenLastCalledWith('这里没有重复的衣裳');
  await driver.closeView('DressDecomposeView');
});

it('ignores unknown clothes and backgrounds in an outfit shared by another player', async () => {
  const sender = { playerId: 1_128_000, playerName: '沈知意', playerPersonality: FACE };
  const stranger = ['DressSuitPreView', [sender, null, [...LANTERNS, 999, -1], '../../evil.png']] as const;
  await driver.open(...stranger);
  await driver.settle();
  const { imgBg2, boxTop, boxAvatar } = ViewMgr.it.getMediator('DressSuitPreView')!.view;
  expect([await driver.text('lblNum'), imgBg2.skin, boxTop.visible]).toEqual(['3/5', 'bg/dress/600001.jpg', true]);
  expect((boxAvatar.children[0] as DressModelBox).clothes.size).toBe(LANTERNS.length);
  await driver.tap('btnCopy');
  await driver.until(() => `${tips.mock.lastCall![0]}`.startsWith('收好了'));
  const { infos } = await DressProxy.re.sendOtherPlayerClothingList();
  expect(infos.map(({ clothingRefIds }) => clothingRefIds)).toEqual([LANTERNS]);

  // An outfit that lacks a piece isn't a complete suit, so the view hides the information about the suit.
  await driver.open('DressSuitPreView', [sender, null, LANTERNS.slice(1)]);
  expect(ViewMgr.it.getMediator('DressSuitPreView')!.view.boxTop.visible).toBe(false);
  await driver.closeView('DressSuitPreView');
});

it('refuses to put on a saved outfit if the player owns none of its pieces', async () => {
  const saved = { uniqueId: 1, playerName: '沈知意', clothingRefIds: [501141, 506141] };
  await driver.open('DressSaveListDialog', [new CmdOtherPlayerClothingListRspMsg({ infos: [saved] }), []]);
  await driver.tap('btnUse');
  expect(tips).toHaveBeenLastCalledWith('这一身你还一件都没有呢');
});

it('hides the share buttons for a while after an outfit was shared', async () => {
  const friend = { playerId: 1_128_001, nickname: '叶知秋', power: 1, guildName: '', friendValue: 1 };
  vi.spyOn(dressHooks, 'friends').mockReturnValue([{ ...friend, personality: FACE, vipLevel: 0, identityId: 1 }]);
  await driver.open('DressShareSelectDialog');
  await driver.settle();
  const { btnWorld, btnGuild, listFriend } = ViewMgr.it.getMediator('DressShareSelectDialog')!.view;
  const canShare = (): boolean[] => [btnWorld, btnGuild, listFriend.getCell(0)!.btnShare].map(({ visible }) => visible);
  expect(canShare()).toEqual([true, true, true]);
  DressProxy.re.setShareClothes('bg/dress/600001.jpg', [501012, 506012, 508012]);
  await DressProxy.re.requestClothingShare();
  await driver.settle();
  // Players without a guild still see the guild button. A tap tells them to join a guild first.
  expect(canShare()).toEqual([false, true, false]);
  await driver.tap('btnGuild');
  expect(tips).toHaveBeenLastCalledWith('加入商会后才能分享给会里的姐妹');
  await driver.closeView('DressShareSelectDialog');
});
