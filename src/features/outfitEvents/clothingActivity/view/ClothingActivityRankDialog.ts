import { RankProxy } from '#features/contests/rank/RankProxy';
import { CmdRankType } from '#protocol/net';
import { ClothingActivityProxy } from '../ClothingActivityProxy';
import { OutfitRankDialog } from './OutfitRankDialog';

export class ClothingActivityRankDialog extends OutfitRankDialog {
  protected readonly records = ClothingActivityProxy.re.records;
  protected readonly kind = CmdRankType.clothingActivity;
  protected claim = (activityId: string) => ClothingActivityProxy.re.sendClothingActivityTakeRankReward(activityId);

  protected override canClaim(): boolean {
    return RankProxy.re.myRankVO(this.kind)?.getExtraInfo()?.canReceivedReward === 1;
  }
}
