import type { Node } from '#engine/Node';
import type { Image } from '#engine/ui/Image';
import { CompanionPage, type CompanionProfile } from '#features/partners/companion/view/CompanionPage';
import { PathUtil } from '#framework/util/PathUtil';
import { type VehicleRef, VehicleRefMgr } from '../VehicleRefs';
import type { Vehicle } from '../VehicleRules';
import * as rules from '../VehicleRules';
import { VehicleUtil } from '../VehicleUtil';

/** Base class of views that show a vehicle (`one`). For a type that the player doesn't own, `uniqueId` is missing. */
export abstract class VehiclePage<A = unknown> extends CompanionPage<Vehicle, A> {
  protected get row(): VehicleRef {
    return VehicleRefMgr.it.getVehicleRefById(this.one.itemRefId ?? 0)!;
  }

  protected override portraitOf(vehicle: Vehicle): CompanionProfile {
    const { id, name, order, quality } = this.row;
    return { kind: id, name, order, stars: quality, power: rules.power(id, vehicle.uniqueId ? vehicle : null) };
  }

  /** Shows the partner who uses the vehicle; no picture if the vehicle is idle. */
  protected showOwner(image: Image): void {
    const { talentRefId: talent = 0 } = this.one;
    image.skin = talent ? PathUtil.getPaintingFigure(talent) : '';
  }

  protected override draw(kind: number, box: Node): void {
    VehicleUtil.putContainer(kind, box);
    this.ui.imgGround.skin = VehicleUtil.getGround(kind);
  }
}
