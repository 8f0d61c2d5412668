import { expect, it, vi } from 'vitest';
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import { loader } from '#engine/load/Loader';
import type { Node } from '#engine/Node';
import { Image } from '#engine/ui/Image';
import { shopGrowthBadges } from '#features/business/building/badges';
import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { CmdCode } from '#protocol/codes';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { preloadStreet } from './preloadStreet';

const played = vi.spyOn(EffectHelper, 'playPrankEffect').mockImplementation(() => {});
const [EGG, CLOUD] = [11, 12];

// The player was hit by an egg while offline.
const { player } = await startTestGame((world) => {
  world.events.on('profile', (_, record) => {
    record.prank = { prankOptId: EGG, targetId: record.playerId!, counts: [], loginShow: true };
  });
});

it('shows a prank on the street that happened while the player was offline', async () => {
  for (const greeting of ['OffLineMainDialog', 'LimitCaravanView']) {
    await driver.open(greeting);
    await driver.advance(5000);
    expect(played).not.toHaveBeenCalled();
    await driver.closeView(greeting);
  }
  await driver.until(() => played.mock.calls.length > 0);
  expect([played.mock.calls, GlobalData.player.prank!.loginShow]).toEqual([[[3]], false]);
  driver.answer(CmdCode.PlayerPrankBc, { prank: { prankOptId: EGG, targetId: player.id + 1 } });
  driver.answer(CmdCode.PlayerPrankBc, { prank: { prankOptId: CLOUD, targetId: player.id } });
  driver.answer(CmdCode.SpokesmanPrankOtherBc, { prankOptId: EGG });
  expect(played.mock.calls.slice(1)).toEqual([[4], [3]]);

  // After a reconnect, the client receives a missed prank as a broadcast.
  driver.answer(CmdCode.PlayerPrankBc, { prank: { prankOptId: CLOUD, targetId: player.id, loginShow: true } });
  expect(played).toHaveBeenCalledTimes(3);
  await driver.advance(5000);
  expect([played.mock.lastCall, played.mock.calls.length]).toEqual([[4], 4]);
});

it('releases the pictures of destroyed street nodes', async () => {
  await driver.advance(60_000);
  const users = [...AutoAssetMgr.it.holds].flatMap(({ users }) => users);
  expect(users.filter(({ destroyed }) => destroyed)).toEqual([]);
});

it('preloads all large pictures of the street', () => {
  const load = vi.spyOn(loader, 'load').mockImplementation(() => {});
  vi.spyOn(loader, 'atlasOf').mockReturnValue(null);
  preloadStreet();
  const fetched = load.mock.calls.map(([file]) => file);
  const skinsIn = (node: Node): string[] => [
    ...(node instanceof Image && node.skin.startsWith('ui/bg/') ? [node.skin] : []),
    ...node.children.flatMap(skinsIn),
  ];
  const shown = new Set(skinsIn(ViewMgr.it.getMediator('MainHallView')!.view));
  expect(shown.size).toBeGreaterThan(10);
  expect([...shown].filter((skin) => !fetched.includes(skin))).toEqual([]);
});

it('keeps the badge of a shop for sale when the badges of open shops are updated', () => {
  driver.answer(CmdCode.IndustryInfoCanUnlockBc, { buildingRefId: 2 });
  shopGrowthBadges.check();
  expect(RPMgr.isShowByNode(ViewMgr.it.getMediator('MainHallView')!.ui.uiBuilding2)).toBe(true);
});

it("scrolls to the player's first shops when the street opens", async () => {
  ViewMgr.it.popAll();
  ViewMgr.it.push('MainCityView');
  await ViewMgr.it.idle();
  const { value, max } = ViewMgr.it.getMediator('MainHallView')!.ui.mainPanel.hScrollBar;
  expect([value > 0, value]).toEqual([true, max]);
});
