import { ClothingSuitShowProxy } from './ClothingSuitShowProxy';

/** Her best suits are on. */
async function shine(): Promise<void> {
  const { re } = ClothingSuitShowProxy;
  await re.sendClothingSuitShowInfoReqMsg();
  const { type } = re.getClothingSuitShowBO().globalInfo!;
  await re.sendCmdClothingSuitShowOneKeyPutOnReqMsg(type);
}

/** Also for who has no show yet: the theme runs for everybody. */
async function seatOf(seat: number) {
  const { re } = ClothingSuitShowProxy;
  await re.sendClothingSuitShowInfoReqMsg();
  return [seat, re.getClothingSuitShowBO().getCurClothingSuitShowRef()];
}

export const samples = {
  'ClothingSuitShowView:on': shine,
  ClothingSuitShowThemeDialog: () => seatOf(1),
  ClothingSuitShowThemeFreeDialog: () => seatOf(3),
  ClothingSuitShowTarPlayerView: async () => {
    const { re } = ClothingSuitShowProxy;
    await re.sendClothingSuitShowInfoReqMsg();
    await re.sendCmdClothingSuitShowRankInfoReqMsg(false);
    return re.getRanks()[0]!.getPlayerId();
  },
};
