import type { Node } from '#engine/Node';
import { CompanionPage, type Portrait } from '../../companion/view/CompanionPage';
import { type VehicleRef, VehicleRefMgr } from '../VehicleRefs';
import type { Vehicle } from '../VehicleRules';
import * as rules from '../VehicleRules';
import { VehicleUtil } from '../VehicleUtil';

/** A page about a vehicle of hers, or about a kind: that has no id. */
export abstract class VehiclePage<A = unknown> extends CompanionPage<Vehicle, A> {
  protected get row(): VehicleRef {
    return VehicleRefMgr.it.getVehicleRefById(this.one.itemRefId ?? 0)!;
  }

  protected override portraitOf(vehicle: Vehicle): Portrait {
    const { id, name, order, quality } = this.row;
    return { kind: id, name, order, stars: quality, power: rules.power(id, vehicle.uniqueId ? vehicle : null) };
  }

  protected override draw(kind: number, box: Node): void {
    VehicleUtil.putContainer(kind, box);
  }
}
