import { expect, it } from 'vitest';
import { TalentUtil } from '#features/partners/talent/TalentUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { grant } from '#world/kit/goods';

const { player } = await startTestGame((world) => {
  world.events.prependListener('created', ({ record }) => {
    record.level = 7;
  });
});

it("updates the token count of a partner that the player doesn't have yet", async () => {
  await driver.open('TalentInfoView');
  const { talentRefId, showTotalNum } = TalentUtil.showAllTalents(true)[0]!;
  const counts = async (): Promise<string[]> => {
    await driver.settle();
    return (await driver.text('listRecruit')).split('\n');
  };
  expect(await counts()).toContain(`0/${showTotalNum}`);
  grant(player, [{ id: TalentUtil.getFragmentByTalentRefId(talentRefId)!.itemRefId, count: 3 }]);
  await expect.poll(counts).toContain(`3/${showTotalNum}`);
});

it("doesn't shrink a pressed partner card while it shows the training progress", async () => {
  const { listBattle } = ViewMgr.it.getMediator('TalentInfoView')!.ui;
  const card = listBattle.getCell(0)!;
  expect(card.givesWay).toBe(true);
  await driver.tap('boxTraining');
  expect(card.givesWay).toBe(false);
});
