import { expect, it, vi } from 'vitest';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdRankType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import type { IndustryRankDialogUI } from '#ui/rank/IndustryRankDialog';
import { setStartLevel } from '#world/testing/past';
import { RankProxy } from './RankProxy';
import { ERankClassifyType } from './RankRules';

const { player } = await startTestGame((world) => setStartLevel(world, 12));

const { buildingFurnitureValue2: SECOND } = CmdRankType;
const board = (): IndustryRankDialogUI => ViewMgr.it.getMediator('IndustryRankDialog')!.view as IndustryRankDialogUI;

it('opens the ranking of a shop only if the player owns the shop', async () => {
  await driver.open('IndustryRankDialog', [SECOND, ERankClassifyType.Industry]);
  await driver.until(() => board().listRank.array.length > 0 && board().boxClothes.lbSuitName.text !== '');
  const { listLabel, listRank, viewSelf } = board();
  const scores = RankProxy.re.getRanks().map((one) => one.getValue());
  expect(scores).toEqual([...scores].sort((a, b) => b - a));
  expect(new Set(scores).size).toBeGreaterThan(10);
  expect([listLabel.selectedIndex, listRank.selectedIndex, viewSelf.lbName.text]).toEqual([
    1,
    0,
    player.record.nickname,
  ]);

  const tips = vi.spyOn(gameHooks, 'showTips').mockImplementation(() => {});
  const asked = vi.spyOn(RankProxy.re, 'sendRankInfo');
  listLabel.selectedIndex = 7;
  expect([tips.mock.calls, asked.mock.calls, listLabel.selectedIndex]).toEqual([[[Language.m27]], [], 1]);
  listLabel.selectedIndex = 0;
  expect(asked.mock.calls).toEqual([[SECOND - 1]]);
});
