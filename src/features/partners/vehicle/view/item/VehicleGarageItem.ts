import type { PointerEvent } from '#engine/Stage';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { PetNameColor } from '#framework/enums/colours';
import { BeVoF4Type } from '#framework/enums/views';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import type { CmdRankVehicleInfo, CmdVehicleInfoVO } from '#protocol/net';
import { VehicleGarageItemUI } from '#ui/vehicle/item/VehicleGarageItem';
import { type VehicleRef, VehicleRefMgr } from '../../VehicleRefs';
import * as rules from '../../VehicleRules';
import { VehicleUtil } from '../../VehicleUtil';

/** Card of a vehicle, or of a type of vehicle. After `setData`, call the `show…Info` method for the view. */
export class VehicleGarageItem extends VehicleGarageItemUI {
  private ref: VehicleRef | null = null;
  private vo: CmdVehicleInfoVO | null = null;

  constructor() {
    super();
    this.imgPreview.on('click', this, (tap: PointerEvent) => {
      tap.stopPropagation();
      VehicleUtil.showVehicleDetailViewByItemId(this.ref?.id ?? 0);
    });
  }

  setData(ref: VehicleRef, vo: CmdVehicleInfoVO | null = null): void {
    this.ref = ref;
    this.vo = vo;
    this.$f4 = BeVoF4Type.VEHICLE + ref.id;
    this.lbName.text = ref.name;
    this.lbName.color = PetNameColor[ref.order]!;
    this.imgVehicle.skin = PathUtil.getVehiclePath(ref.id);
    this.starBox.setData(ref.quality);
    this.showInfo();
  }

  getRef = (): VehicleRef | null => this.ref;
  getVO = (): CmdVehicleInfoVO | null => this.vo;

  showEnhanceInfo(): void {
    const { ref, vo } = this;
    this.showOwner();
    if (!ref || !vo) return;
    this.lbLv.text = StringUtil.format(Language.Lang.lb33, vo.level, VehicleUtil.getMaxEnhanceLevel(ref.id));
    this.showPower(rules.power(ref.id, vo));
  }

  /** Shows the refit percentages instead of the level. */
  showRefitInfo(): void {
    this.showEnhanceInfo();
    const refit = this.vo?.refinementVO ?? [];
    const isRefitted = refit.some(({ value }) => value > 0);
    this.lbLv.text = isRefitted
      ? refit.map(({ value }) => `${value}%`).join(' ')
      : Language.languageVehicle.notRefitted;
  }

  showDecorateInfo(): void {
    this.showOwner();
  }

  showProduceInfo(canMake: boolean): void {
    this.showInfo();
    this.imgCanMake.visible = canMake;
    this.imgPreview.visible = true;
  }

  /** Shows a vehicle from another player's ranking entry. The server sends only its type and power. */
  setRankData({ vehicleRefId, score }: CmdRankVehicleInfo): void {
    const ref = VehicleRefMgr.it.getVehicleRefById(vehicleRefId);
    if (!ref) return;
    this.setData(ref);
    this.boxOwned.visible = true;
    this.boxOwner.visible = this.lbLv.visible = false;
    this.showPower(longToNumber(score));
  }

  select(isOn: boolean): void {
    this.cbSelect.visible = isOn;
    this.imgBG.skin = `ui/kit/${isOn ? 'cardOn' : 'card'}.png`;
  }

  private showPower(power: number): void {
    this.txtScore.text = StringUtil.format(Language.Lang.lb36, MathUtil.brief(power));
  }

  private showInfo(): void {
    this.boxOwned.visible = false;
    this.imgCanMake.visible = false;
    this.imgPreview.visible = false;
    this.select(false);
  }

  private showOwner(): void {
    this.showInfo();
    this.boxOwned.visible = this.vo !== null;
    this.lbLv.text = '';
    this.txtScore.text = '';
    const owner = TalentProxy.re.getTalentInfoVO(this.vo?.talentRefId ?? 0);
    this.imgOrder.visible = this.txtOwner.visible = owner !== null;
    this.btnOwner.visible = owner === null;
    this.btnOwner.label = Language.languageVehicle.findOwner;
    if (!owner) return;
    this.imgOrder.skin = PathUtil.getPaintingHeadBg(owner.ref);
    this.txtOwner.text = owner.ref.name;
  }
}
