import { expect, it } from 'vitest';
import { pack } from '#data/ref/packedTable';
import { RefLoader } from '#data/ref/RefLoader';
import type { Table } from '#data/ref/table';
import { spokesmanRankRef, spokesmanRewardRef } from '#features/contests/spokesman/tables';
import { talentStarMapRef } from '#features/partners/talent/tables';
import { talentTaskRef } from '#features/partners/talentRecruit/tables';
import { bargainStageRef } from '#features/story/bargain/tables';
import { dailyTaskRef } from '#features/town/task/tables';
import { stallRef } from '#features/trade/stall/tables';
import { clothingStyleRef } from '#features/wardrobe/dress/tables';
import { driver } from './driver/headless';
import { closeViewsAbove, startTestGame } from './driver/play';

await startTestGame();

it.each<[view: string, table: Table, columns: readonly string[]]>([
  ['TaskView', dailyTaskRef, ['finishCondition', 'fnId']],
  ['TalentRecruitTaskView', talentTaskRef, ['finishCondition']],
  ['TalentPotentialView', talentStarMapRef, ['pos']],
  ['BargainMainView', bargainStageRef, ['faces']],
  ['BargainBattleView', bargainStageRef, ['faces']],
  ['StallStreetView', stallRef, ['icon']],
  ['DressWardrobeView', clothingStyleRef, ['icon', 'color']],
  ['SpokesmanPriView', spokesmanRewardRef, ['refId']],
  ['SpokesmanShowView', spokesmanRankRef, ['refId']],
])("opens %s even if columns are missing in an operator's configuration table", async (view, table, columns) => {
  const rows = RefLoader.it.rows(table);
  const all = Object.keys(table.columns);
  const bring = (names: readonly string[]): void => RefLoader.it.put({ [table.name]: pack(names, rows) });
  bring(all.filter((name) => !columns.includes(name)));
  expect(RefLoader.it.rows(table)).toHaveLength(rows.length);
  await driver.open(view);
  await driver.settle();
  expect(driver.views()).toContain(view);
  await closeViewsAbove('MainCityView');
  bring(all);
});
