import { OutfitRankDialog } from '#features/outfitEvents/clothingActivity/view/OutfitRankDialog';
import { CmdRankType } from '#protocol/net';
import { type NormalClothing, NormalClothingProxy } from '../NormalClothingProxy';
import { toNormalClothingRankReward } from '../NormalClothingRules';

export class NormalClothingRankDialog extends OutfitRankDialog<string> {
  static override readonly NAME: string = 'NormalClothingRankDialog';
  protected readonly records = NormalClothingProxy.re.records;
  protected readonly kind = CmdRankType.normalClothingActivity;
  protected claim = (activityId: string) => NormalClothingProxy.re.requestNormalClothingTakeRankReward(activityId);
  protected bandsOf = ({ bands }: NormalClothing) => bands.map(toNormalClothingRankReward);
  protected canClaim = ({ canTakeRankReward }: NormalClothing): boolean => canTakeRankReward;

  protected override getActivityId(): string {
    return this.args;
  }
}
