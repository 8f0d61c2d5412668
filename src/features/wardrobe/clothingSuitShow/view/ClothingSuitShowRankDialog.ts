import { GlobalData } from '#data/player/GlobalData';
import { fetchOutfits, ownRankEntry, rankEntryOf } from '#features/contests/rank/view/ranked';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { bindRankPage, type RankingData } from '#kit/view/bindRankPage';
import { ClothingSuitShowRankDialogUI } from '#ui/clothingSuitShow/ClothingSuitShowRankDialog';
import { ClothingSuitShowProxy } from '../ClothingSuitShowProxy';

/** Rankings of the suit show by income per minute, for the current and the previous theme. */
export class ClothingSuitShowRankDialog extends view(ClothingSuitShowRankDialogUI, eOpenRefId.fashionShow) {
  protected override onInitUI(): void {
    bindRankPage(
      this.ui,
      Language.clothingRankTagName.map((label, index) => ({ label, load: () => load(index > 0) })),
    );
  }
}

async function load(isLast: boolean): Promise<RankingData> {
  const { re } = ClothingSuitShowProxy;
  await re.sendCmdClothingSuitShowRankInfoReqMsg(isLast);
  const own = ownRankEntry(re.myRankVO);
  return {
    rows: re.getRanks().map((row) => ({
      ...rankEntryOf(row),
      isOwn: row.getPlayerId() === GlobalData.player.playerId,
      wardrobe: () => fetchOutfits(row.getPlayerId(), row.getServerId()),
    })),
    own: { ...own, score: `${own.score}${Language.hx58}` },
  };
}
