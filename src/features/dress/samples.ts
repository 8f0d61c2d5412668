import { request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdClothingStageBattleInfo, CmdOtherPlayerClothingListRspMsg } from '#protocol/net';
import { contest } from './contest';
import { DressType, DressViewType } from './DressUtil';

const STAGE = 700201;
const LANTERNS = [501101, 502101, 506101, 508101, 511101];

/** A contest of the story's kind. */
export const holdContest = (): Promise<boolean | null> =>
  contest({ type: DressType.Level, from: 'samples', stage: STAGE }, async (clothingRefId) => {
    const { info } = await request(CmdCode.MainClothingBattle, { clothingRefId });
    return info ? { stage: STAGE, info } : null;
  });

export const samples = {
  DressMainView: () => [DressType.Normal],
  'DressMainView:contest': () => [DressType.Level, STAGE, () => {}, 'samples'],
  DressDetailView: () => [506101, DressViewType.Normal],
  DressCollocationTipsVIew: () => [STAGE, true],
  DressConfirmBuyPlanView: () => [20, () => {}],
  DressPlanView: () => () => {},
  DressSaveListDialog: () => [
    new CmdOtherPlayerClothingListRspMsg({
      infos: [{ uniqueId: 1, playerName: '阿梨', clothingRefIds: LANTERNS }],
    } as never),
    [],
  ],
  DressResultView: () => [
    STAGE,
    new CmdClothingStageBattleInfo({
      star: 3,
      scoreInfo: [
        { styleRefId: 1, score: 891 },
        { styleRefId: 2, score: 891 },
      ],
      look: { clothingRefId: LANTERNS },
    } as never),
  ],
};
