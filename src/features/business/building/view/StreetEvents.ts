import type { Node } from '#engine/Node';
import { MainLittlePeopleAnimationMgr } from '#features/town/mainHall/MainLittlePeopleAnimationMgr';
import { eBUILDING_RANDOM_EVENT_TYP } from '#framework/enums/buildings';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { SMediator } from '#framework/view/SMediator';
import { CmdCode } from '#protocol/codes';
import { BuildingProxy } from '../BuildingProxy';
import type { BuildingRandomEventInfoVO } from '../BuildingRandomEventInfoVO';
import { BuildingRandomAnimationBox } from './item/BuildingRandomAnimationBox';

const MESSENGER = 'zc_01';

type Place = readonly [bubble: BuildingRandomAnimationBox, messenger: Node];

/** Shows visitors with special offers in the street. A tap on the bubble above a visitor opens the offer. */
export class StreetEvents extends SMediator {
  static override readonly NAME: string = 'StreetEvents';

  private readonly shown = new Map<BuildingRandomEventInfoVO, Place>();

  protected override listens(): EventHandlers {
    const { BuildingRandomEventInfo, BuildingRandomEventComplete } = CmdCode;
    return {
      ...onAny([BuildingRandomEventInfo, BuildingRandomEventComplete, NotifyName.REMOVE_RANDOM_EVENT], this.refresh),
      [NotifyName.PAUSE_MAINHALL_ANI]: () => {
        for (const [bubble] of this.shown.values()) bubble.pauseAni();
      },
      [NotifyName.RECOVER_MAINHALL_ANI]: () => {
        for (const [bubble] of this.shown.values()) bubble.playAni();
      },
    };
  }

  override onRegister(): void {
    void BuildingProxy.re.sendBuildingRandomEventInfo();
  }

  private refresh(): void {
    const events = BuildingProxy.re.industryInfoVOs
      .flatMap(({ industryRefId }) => BuildingProxy.re.getBuildingRandomEventInfoVOs(industryRefId))
      .filter(({ ref }) => ref?.type === eBUILDING_RANDOM_EVENT_TYP.marketing);
    for (const [event, nodes] of this.shown) {
      if (events.includes(event)) continue;
      for (const node of nodes) node.destroy();
      this.shown.delete(event);
    }
    for (const event of events) if (!this.shown.has(event)) this.shown.set(event, this.place(event));
  }

  private place(event: BuildingRandomEventInfoVO): Place {
    const ui = this.view as unknown as Readonly<Record<string, Node>>;
    const anchor = ui[`buildingEvent${event.buildingRefId}`]!;
    const layer = ui.boxWordAnimation!;
    const [x, y] = event.getPos();
    const at = layer.globalToLocal(anchor.localToGlobal({ x: 0, y: 0 }));
    const bubble = new BuildingRandomAnimationBox();
    bubble.show(layer, at.x - 40, at.y - 80);
    bubble.setData(event);
    const figures = MainLittlePeopleAnimationMgr.ins();
    return [bubble, figures.addAnimationToParent(MESSENGER, anchor, { x, y }, { cycle: 'idle' })];
  }
}
