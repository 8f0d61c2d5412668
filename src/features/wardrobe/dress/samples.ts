import { eShopId } from '#framework/enums/shops';
import { request } from '#framework/net/request';
import { PathUtil } from '#framework/util/PathUtil';
import { CmdCode } from '#protocol/codes';
import {
  ChatChannel,
  CmdChatPlayer,
  CmdClothingStageBattleInfo,
  CmdOtherPlayerClothingListRspMsg,
} from '#protocol/net';
import { DressProxy } from './DressProxy';
import { ClothingRefMgr, ClothingSuitRefMgr } from './DressRefs';
import { DressType, DressViewType } from './DressUtil';
import { dressHooks, type Friend } from './hooks';
import { runContest } from './runContest';

const STAGE = 700201;
const LANTERNS = [501101, 502101, 506101, 508101, 511101];

const face = (avatar: number) => [{ type: 1, refId: avatar }];
const BACKDROP = PathUtil.getDressBackgroundPath(600001);
/** Player who shares an outfit in the samples: the first bot on the server where new players start. */
const SHARER = new CmdChatPlayer({
  playerId: 1_128_000,
  playerName: '沈知意',
  identityRefId: 6,
  vipLevel: 8,
  playerPersonality: face(110001),
});

const FRIENDS: readonly Friend[] = ['叶知秋', '秦听雪', '白芷'].map((nickname, i) => ({
  playerId: 1_128_001 + i,
  nickname,
  power: 182_000 - 41_000 * i,
  guildName: i ? '' : '花信商会',
  friendValue: 520 - 130 * i,
  personality: face(110002 + i),
  vipLevel: 6 - i,
  identityId: 5 - i,
}));

/** Runs an outfit contest like those in the story, for tests. */
export const holdSampleContest = (): Promise<boolean | null> =>
  runContest({ type: DressType.Level, from: 'samples', stage: STAGE }, async (clothingRefId) => {
    const { info } = await request(CmdCode.MainClothingBattle, { clothingRefId });
    return info ? { stage: STAGE, info } : null;
  });

export const sampleViewArguments = {
  CommonClothingActivityPreView: () => [103, BACKDROP],
  DressMainView: () => [DressType.Normal],
  'DressMainView:contest': () => [DressType.Level, STAGE, () => {}, 'samples'],
  'DressMainView:feast': () => [DressType.Observatory, 0, () => {}, 'samples', LANTERNS],
  DressDetailView: () => [506101, DressViewType.Normal],
  DressCollocationTipsVIew: () => [STAGE, true],
  DressConfirmBuyPlanView: () => [20, () => {}],
  DressConfirmBuyClothesView: () => [() => {}, 'samples', 6003],
  DressShopView2: () => [eShopId.ClothesShop],
  DesignWorkshopMakeView: () => 109,
  ColouredGlazeView: () => [eShopId.ColouredGlaze],
  ColouredGlazeExchangeDialog: () => [eShopId.ColouredGlaze, { shopItemId: 22018 }],
  DressPlanView: () => () => {},
  DressSaveListDialog: () => [
    new CmdOtherPlayerClothingListRspMsg({
      infos: [{ uniqueId: 1, playerName: '阿梨', clothingRefIds: LANTERNS }],
    }),
    [],
  ],
  DressSuitUpgradeView: () => [ClothingSuitRefMgr.it.getAllRefs()],
  'DressSuitUpgradeView:open': () => [ClothingSuitRefMgr.it.getAllRefs(), 0, true],
  DressSuitDetailView: () => [101, 1],
  DressClothingSuitDialog: () => [{ refId: 506101, suitRefId: 101 }],
  DressSearchView: () => [ClothingRefMgr.it.getAllRefs(), () => {}, true, ClothingSuitRefMgr.it.getAllRefs()],
  SuitSearchDialog: () => [() => {}, ClothingSuitRefMgr.it.getAllRefs()],
  DressShareView: () => [BACKDROP, LANTERNS],
  'DressShareSelectDialog:friends': () => {
    dressHooks.friends = () => FRIENDS;
  },
  'DressShareSelectDialog:waiting': () => {
    dressHooks.friends = () => FRIENDS;
    void DressProxy.re.requestClothingShare(ChatChannel.World, 0, DressProxy.re.getDressClothes(), BACKDROP);
  },
  DressShareDialog: () => [BACKDROP, LANTERNS],
  DressSuitPreView: () => [SHARER, null, LANTERNS, BACKDROP],
  'DressSuitPreView:suit': () => [SHARER, ClothingSuitRefMgr.it.getClothingSuitRefById(103)],
  'DressResultView:lost': () => [
    STAGE,
    new CmdClothingStageBattleInfo({
      star: 0,
      scoreInfo: [
        { styleRefId: 1, score: 180 },
        { styleRefId: 2, score: 180 },
      ],
      look: { clothingRefId: [501012, 506012, 508012] },
    }),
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
    }),
  ],
};
