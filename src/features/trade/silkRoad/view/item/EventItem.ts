import { RPMgr } from '#data/redpoint/RPMgr';
import { gameHooks } from '#framework/hooks';
import { pushView } from '#kit/view/tap';
import type { CmdSilkRoadEvent } from '#protocol/net';
import { EventItemUI } from '#ui/silkRoad/item/EventItem';
import { SilkRoadProxy } from '../../SilkRoadProxy';
import { SilkRoadRefMgr } from '../../SilkRoadRefMgr';

const SHOP = 3;
const KINDS = {
  1: { skin: 'ui/silkRoad/btn_sczl_jy.png', stroke: '#6499b8', view: 'EventSelectDialog' },
  2: { skin: 'ui/silkRoad/btn_sczl_zd.png', stroke: '#d27286', view: 'EventSendDialog' },
  [SHOP]: { skin: 'ui/silkRoad/btn_sczl_sr.png', stroke: '#caa043', view: 'EventShopDialog' },
  4: { skin: 'ui/silkRoad/btn_sczl_xy.png', stroke: '#b77dd0', view: 'EventDiceDialog' },
} as const;

/** Marker on the map for a caravan event. A tap on the marker opens the event's dialog. */
export class EventItem extends EventItemUI {
  private met!: CmdSilkRoadEvent;

  constructor() {
    super();
    this.btn.clickHandler = () => this.meet();
  }

  private get kind(): number {
    return SilkRoadRefMgr.it.getWeightRef(this.met.eventRefId)?.type ?? 0;
  }

  setData(event: CmdSilkRoadEvent): void {
    this.met = event;
    const look = KINDS[this.kind as keyof typeof KINDS];
    this.btn.skin = look?.skin ?? '';
    this.lbName.strokeColor = look?.stroke ?? '';
    this.lbName.text = SilkRoadRefMgr.it.getTypeRef(this.kind)?.name ?? '';
    this.showBadge();
  }

  getEvent(): CmdSilkRoadEvent {
    return this.met;
  }

  showBadge(): void {
    RPMgr.setIcon(!SilkRoadProxy.re.isSeen(this.met), this.btn);
  }

  private meet(): void {
    void SilkRoadProxy.re.see(this.met);
    const look = KINDS[this.kind as keyof typeof KINDS];
    // Purchases are hidden while the game is reviewed for publication. Don't open the pedlar's shop then.
    if (!look || (this.kind === SHOP && gameHooks.hideRecharge())) return;
    pushView(this.btn, look.view, [this.met]);
  }
}
