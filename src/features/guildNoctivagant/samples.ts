import { CmdGuildNoctivagantClothingBattleRspMsg } from '#protocol/net';
import { DressProxy } from '../dress/DressProxy';
import { GuildProxy } from '../guild/GuildProxy';
import { GuildNoctivagantProxy } from './GuildNoctivagantProxy';

const LANTERNS = [501101, 502101, 506101, 508101, 511101];

/** Somebody with a guild that has been out tonight. */
async function goOut(): Promise<void> {
  if (!GuildProxy.re.isMember) await GuildProxy.re.sendGuildApplyReqMsg(0);
  await GuildProxy.re.sendGuildMemberListReqMsg();
  await GuildNoctivagantProxy.re.sendGuildNoctivagantInfo();
}

export const samples = {
  GuildNoctivagantMainView: goOut,
  'GuildNoctivagantMainView:joined': async () => {
    await goOut();
    await GuildNoctivagantProxy.re.sendGuildNoctivagantClothingBattle([...DressProxy.re.getDressClothes()]);
  },
  GuildNoctivagantJoinDetailDialog: goOut,
  GuildNoctivagantRewardDialog: goOut,
  GuildNoctivagantDressResultView: () =>
    new CmdGuildNoctivagantClothingBattleRspMsg({
      clothingRefId: LANTERNS,
      scoreInfo: [
        { styleRefId: 1, score: 1180 },
        { styleRefId: 2, score: 940 },
      ],
    } as never),
};
