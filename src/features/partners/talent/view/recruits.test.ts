import { expect, it } from 'vitest';
import { TalentUtil } from '#features/partners/talent/TalentUtil';
import { driver } from '#tests/driver/headless';
import { play } from '#tests/driver/play';
import { grant } from '#world/kit/goods';

const { player } = await play((world) => {
  world.events.prependListener('created', ({ record }) => {
    record.level = 7;
  });
});

it('counts the tokens of who may still come while the page is open', async () => {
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
