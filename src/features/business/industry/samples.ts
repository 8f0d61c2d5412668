import { IndustryProxy } from '#features/business/building/IndustryProxy';
import { IndustryRefMgr } from '#features/business/building/IndustryRefs';
import { Hour } from '#framework/constants';
import { TimerUtils } from '#framework/util/TimerUtils';
import { sampleBots } from '#kit/sampleBots';
import { CmdFlowerGiftVO, CmdOtherBuildInfoRspMsg, CmdOtherIndustryVO, CmdPlayerPersonalityType } from '#protocol/net';

const { names } = sampleBots;
const SHOP = 6;
const ROSE = 200127;

const from = (playerId: number, playerName: string, hoursAgo: number): CmdFlowerGiftVO =>
  new CmdFlowerGiftVO({
    playerId,
    playerName,
    playerPersonality: [{ type: CmdPlayerPersonalityType.avatar, refId: 110001 + (playerId % 4) }],
    buildingId: 1,
    flowerRefId: ROSE,
    count: 1,
    sendTime: TimerUtils.serverTime - hoursAgo * Hour,
  });

/** Adds sample flowers from friends to the client's state. The flowers stay there until the game restarts. */
function withFlowers(): readonly [building: number] {
  const flowers = IndustryProxy.re.getFlowerInfoVO();
  for (const [i, name] of names.slice(0, 3).entries()) flowers.flowerGet(from(7 + i, name, i / 3));
  flowers.sendPlayers.add(8);
  return [1];
}

/** Sample of another player's flower shop, with the most expensive furniture. */
function furnished(): CmdOtherBuildInfoRspMsg & { readonly playerId: number } {
  const slotInfo = IndustryRefMgr.it.getSlotRefs(SHOP).map(({ refId }) => ({
    furnitureSlotId: refId,
    furnitureRefId: IndustryRefMgr.it.getFurnitureRefs(refId, 2).at(-1)?.refId ?? 0,
  }));
  const industry = [new CmdOtherIndustryVO({ baseInfo: { refId: SHOP, level: 12 }, state: 2 })];
  const catInfo = [{ buildingRefId: SHOP, catLevel: 4, posRefId: [], lastDailyRewardTime: 0 }];
  return Object.assign(new CmdOtherBuildInfoRspMsg({ industry, slotInfo, catInfo }), { playerId: 7 });
}

export const sampleViewArguments = {
  IndustryMain: () => [1] as const,
  IndustryFurnitureInfo: () => IndustryRefMgr.it.getFurnitureRef(311013),
  IndustryGiveFlower: withFlowers,
  'IndustryGiveFlower:none': () => [1] as const,
  IndustryGiveFlowerTips: () => names[0]!,
  TalentAppointmentDialog: () => [1] as const,
  IndustryViewOthers: () => [furnished(), SHOP, names[0]!] as const,
  'IndustryViewOthers:full': () => [furnished(), 0, names[0]!] as const,
};
