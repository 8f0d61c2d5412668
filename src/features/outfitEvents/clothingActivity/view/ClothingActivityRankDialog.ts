import { RankProxy } from '#features/contests/rank/RankProxy';
import { CmdRankType } from '#protocol/net';
import { type ClothingActivity, ClothingActivityProxy } from '../ClothingActivityProxy';
import { addTitleToReward } from '../ClothingActivityRules';
import { OutfitRankDialog } from './OutfitRankDialog';

export class ClothingActivityRankDialog extends OutfitRankDialog {
  protected readonly records = ClothingActivityProxy.re.records;
  protected readonly kind = CmdRankType.clothingActivity;
  protected bandsOf = ({ bands }: ClothingActivity) => bands.map(addTitleToReward);
  protected claim = (activityId: string) => ClothingActivityProxy.re.sendClothingActivityTakeRankReward(activityId);

  protected override canClaim(): boolean {
    return RankProxy.re.myRankVO(this.kind)?.getExtraInfo()?.canReceivedReward === 1;
  }
}
