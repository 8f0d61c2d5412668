import type { PointerEvent } from '#engine/Stage';
import { AppFacade } from '#framework/facade/AppFacade';
import { onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { CmdCode } from '#protocol/codes';
import { PrivilegeCellUI } from '#ui/privilege/item/PrivilegeCell';
import { PrivilegeProxy } from '../../PrivilegeProxy';
import { PrivilegeRefMgr } from '../../PrivilegeRefMgr';
import { isPermanentPrivilege } from '../../PrivilegeRules';
import { privilegeDaysLeft } from '../privilegeText';

/** Shows whether the player has a certain privilege, in views where the privilege has an effect. */
export class PrivilegeCell extends PrivilegeCellUI {
  private type = 0;

  constructor() {
    super();
    this.on('click', this, (tap: PointerEvent) =>
      GetWayMgr.it.pushMediatorOfIdWithoutArgs(eGetWayType.privilegeWeekly, tap),
    );
    AppFacade.it.listen(
      this,
      onAny([CmdCode.SystemPrivilegeInfo, CmdCode.SystemPrivilegeBuyBc], () => this.update()),
    );
  }

  /** Shows the privilege of this type. Without `type`, refreshes the privilege that is already shown. */
  update(type = this.type): void {
    this.type = type;
    const [row] = PrivilegeRefMgr.it.getRefs(type);
    this.visible = row !== undefined && !gameHooks.hideRecharge();
    if (!row) return;
    const own = PrivilegeProxy.re.getInfo(type);
    const isOn = own !== undefined && PrivilegeProxy.re.isEffectiveByType(type);
    const { p286, p640, w4 } = Language;
    this.lbName.text = row.iconName;
    this.lbState.text = !isOn
      ? w4
      : isPermanentPrivilege(own)
        ? p286
        : StringUtil.format(p640, privilegeDaysLeft(own.expireTime));
    this.imgState.visible = isOn;
    this.imgMissing.visible = !isOn;
  }
}
