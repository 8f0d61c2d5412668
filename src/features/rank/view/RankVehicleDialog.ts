import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import type { CommonStarItem } from '#kit/item/CommonStarItem';
import type { CmdRankVehicleInfo } from '#protocol/net';
import { RankVehicleDialogUI } from '#ui/rank/RankVehicleDialog';
import { VehicleRefMgr } from '../../vehicle/VehicleRefs';

interface Cell {
  readonly lbName: Label;
  readonly imgVehicle: Image;
  readonly starBox: CommonStarItem;
  readonly txtScore: Label;
}

const MOST = 3;

/** The best vehicles of somebody who stands on their board. */
export class RankVehicleDialog extends view(RankVehicleDialogUI, eOpenRefId.rank)<
  readonly [vehicles: readonly CmdRankVehicleInfo[]]
> {
  protected override onInitUI(): void {
    const { boxNone, list } = this.ui;
    const best = this.args[0]
      .map(({ vehicleRefId, score }) => ({ vehicleRefId, score: longToNumber(score) }))
      .sort((a, b) => b.score - a.score)
      .slice(0, MOST);
    boxNone.visible = best.length === 0;
    list.repeatX = Math.max(1, best.length);
    list.renderHandler = ({ lbName, imgVehicle, starBox, txtScore }: Cell, index: number) => {
      const { vehicleRefId, score } = best[index]!;
      const ref = VehicleRefMgr.it.getVehicleRefById(vehicleRefId);
      lbName.text = ref?.name ?? '';
      imgVehicle.skin = PathUtil.getVehiclePath(vehicleRefId);
      starBox.setData(ref?.quality ?? 0);
      txtScore.text = `${Language.p411}${MathUtil.brief(score)}`;
    };
    list.array = best;
  }
}
