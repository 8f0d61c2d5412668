import { ClothingSuitShowProxy } from './ClothingSuitShowProxy';

/** Puts the player's best suits on display. */
async function seatBestSuits(): Promise<void> {
  const { re } = ClothingSuitShowProxy;
  await re.sendClothingSuitShowInfoReqMsg();
  const { type } = re.getClothingSuitShowBO().globalInfo!;
  await re.sendCmdClothingSuitShowOneKeyPutOnReqMsg(type);
}

/** Arguments of the dialogs that choose a suit for a display stand: the stand's id and the running theme. */
async function seatDialogArgs(seat: number) {
  const { re } = ClothingSuitShowProxy;
  await re.sendClothingSuitShowInfoReqMsg();
  return [seat, re.getClothingSuitShowBO().getCurClothingSuitShowRef()];
}

export const sampleViewArguments = {
  'ClothingSuitShowView:on': seatBestSuits,
  ClothingSuitShowThemeDialog: () => seatDialogArgs(1),
  ClothingSuitShowThemeFreeDialog: () => seatDialogArgs(3),
  ClothingSuitShowTarPlayerView: async () => {
    const { re } = ClothingSuitShowProxy;
    await re.sendClothingSuitShowInfoReqMsg();
    await re.sendCmdClothingSuitShowRankInfoReqMsg(false);
    return re.getRanks()[0]!.getPlayerId();
  },
};
