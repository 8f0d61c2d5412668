import { RPMgr } from '#data/redpoint/RPMgr';
import { ColorConsts, getEchoOrderColor } from '#framework/enums/colours';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { bindTabs } from '#kit/view/bindTabs';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdVehicleInfoVO } from '#protocol/net';
import { VehicleEchoViewUI } from '#ui/vehicle/VehicleEchoView';
import { VehicleProxy } from '../VehicleProxy';
import { VehicleInscriptionLevelRefMgr, type VehicleInscriptionRef, VehicleInscriptionRefMgr } from '../VehicleRefs';
import * as rules from '../VehicleRules';
import { VehicleUtil } from '../VehicleUtil';
import { echoRows } from './echoRows';
import { showEcho } from './showEcho';

const GOOD = '#42b22f';

/** Shows the stages of a vehicle's echo, a bonus for high inscriptions, and lets the player activate them. */
export class VehicleEchoView extends view(VehicleEchoViewUI)<{ readonly vo: CmdVehicleInfoVO }> {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.VehicleInscriptionEffectLevelUp], this.updateUI);
  }

  protected override onInitUI(): void {
    const { ui, args } = this;
    const { btn, btnTotalValue } = ui;
    ui.imgGround.skin = VehicleUtil.getGround(args.vo.itemRefId);
    VehicleUtil.putContainer(args.vo.itemRefId, ui.boxVehicle);
    btnTotalValue.on('click', this, () => pushView(btnTotalValue, 'VehicleEchoValueView', args));
    btn.clickHandler = () => {
      if (!btn.gray) void submit(btn, () => VehicleProxy.re.requestVehicleInscriptionEffectLevelUp(args.vo.uniqueId));
    };
  }

  protected override updateUI(): void {
    const { vo } = this.args;
    const { listTab } = this.ui;
    const stages = VehicleInscriptionRefMgr.it.getListByVehicleId(vo.itemRefId) ?? [];
    bindTabs(listTab, stages, {
      label: ({ name }) => name,
      select: (stage) => this.show(stage),
      first: Math.min(vo.inscriptionEffectLevel, stages.length - 1),
    });
    for (const [i, stage] of stages.entries()) RPMgr.setIcon(rules.isEchoReady(vo, stage), listTab.items[i]!);
  }

  private show(stage: VehicleInscriptionRef): void {
    const { ui } = this;
    const { vo } = this.args;
    const { order, name, effect, effName } = stage;
    const { count, all } = rules.echoProgress(vo, stage);
    const isReached = all > 0 && count === all;
    const grade = VehicleInscriptionLevelRefMgr.it.getOrderName(order) ?? '';
    ui.lblName.text = name;
    ui.lblDesc.html = HtmlTextUtil.format(
      Language.c64,
      HtmlTextUtil.color(grade, getEchoOrderColor(order)),
      HtmlTextUtil.color(`(${count}/${all})`, isReached ? GOOD : ColorConsts.RED),
    );
    ui.list.array = echoRows([effect]);
    ui.btn.label = isReached ? Language.p625 : Language.p287;
    ui.btn.gray = !isReached;
    ui.imgActive.visible = rules.isEchoActive(vo, stage);
    ui.btn.visible = !ui.imgActive.visible;
    showEcho(ui.panelEff, effName);
  }
}
