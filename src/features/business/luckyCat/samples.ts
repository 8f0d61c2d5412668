import { ItemVO } from '#data/item/ItemVO';
import { CmdBuildingCatVO } from '#protocol/net';
import { LuckyCatProxy } from './LuckyCatProxy';

/** Gives the first shop a cat of this level, on the client only. Returns the shop's id. */
function addSampleCat(catLevel: number): number {
  LuckyCatProxy.re.setLuckyCatInfos([new CmdBuildingCatVO({ buildingRefId: 1, catLevel })]);
  return 1;
}

export const sampleViewArguments = {
  LuckyCatUnlock: () => 2,
  LuckyCatConsecrate: () => addSampleCat(3),
  'LuckyCatConsecrate:full': () => addSampleCat(20),
  LuckyCatReward: () => addSampleCat(7),
  LuckyCatGetBell: () => [1, new ItemVO(211411, 15)] as const,
};
