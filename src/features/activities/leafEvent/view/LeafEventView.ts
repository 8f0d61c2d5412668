import { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { BuildingProxy } from '#features/business/building/BuildingProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CGuideUid } from '#framework/enums/guide';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { longToNumber } from '#framework/util/longToNumber';
import { PathUtil } from '#framework/util/PathUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { newFeatureBadge } from '#kit/view/newFeatureBadge';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { LeafEventViewUI } from '#ui/leafEvent/LeafEventView';

const CARD = eCURRENCY_INITIAL_TYPE.LEAF_EVENT_CARD;
const AUTO = eOpenRefId.leafEventAuto;
const USED = 'LeafEvent';

/** Shows the next random event. The button opens this event or, in automatic mode, completes all waiting events. */
export class LeafEventView extends view(LeafEventViewUI, eOpenRefId.boxEvent) {
  protected override listens(): EventHandlers {
    const { BuildingRandomEventInfo, BuildingRandomEventComplete, BuildingRandomEventOneKey } = CmdCode;
    const news = [BuildingRandomEventInfo, BuildingRandomEventComplete, BuildingRandomEventOneKey] as const;
    return {
      ...onAny([...news, CmdCode.FuncOpenBc, CmdCode.PlayerBc], this.updateUI),
      [CmdCode.ItemUse]: ([item]) => item === CARD && BuildingProxy.re.sendBuildingRandomEventInfo(),
    };
  }

  protected override onInitUI(): void {
    const { btnEvent, imgAdd, imgAuto, viewMarketing } = this.ui;
    viewMarketing.on('click', this, (tap) => GetWayMgr.it.pushMediatorOfId(eOpenRefId.marketing, undefined, tap));
    btnEvent.clickHandler = () => this.handle();
    imgAdd.clickHandler = () => this.useEventCard();
    imgAuto.visible = !gameHooks.hideRecharge();
    imgAuto.bind({ get: () => this.isAuto, set: (on) => this.switchAuto(on) });
    if (gameHooks.functionClosed(AUTO)) UIHelper.addVipUnlockItem(imgAuto, AUTO);
    void BuildingProxy.re.sendBuildingRandomEventInfo();
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    this.setGuideUI(CGuideUid.uid70, this.ui.btnEvent);
  }

  protected override updateUI(): void {
    const { ui } = this;
    const event = BuildingProxy.re.getEvent();
    const waiting = BuildingProxy.re.getEventLength();
    ui.imgNpc.skin = PathUtil.getPaintingLargeBase(event?.vo.buildEventRef?.npc || 'friend');
    ui.lbWords.text = event?.desc ?? Language.eventNone;
    ui.lbEventCount.text = waiting;
    ui.lbTotal.text = `/${GlobalData.player.playerLevelRef?.count ?? 0}`;
    ui.btnEvent.disabled = !event;
    ui.imgRp.visible = event !== null && waiting > 0;
    ui.imgAuto.refresh();
    newFeatureBadge.show(ui.imgAuto, AUTO, USED);
    this.showNext();
  }

  private showNext(): void {
    const { boxTime, lbTime } = this.ui;
    const next = longToNumber(GlobalData.player.nextFixedTime);
    boxTime.visible = next > TimerUtils.serverTime;
    if (!boxTime.visible) return;
    const show = (left: number): void => {
      lbTime.text = TimerUtils.leftTime(left);
    };
    countdown(lbTime, next, show, () => {
      boxTime.visible = false;
    });
  }

  private get isAuto(): boolean {
    return !gameHooks.functionClosed(AUTO) && BuildingProxy.re.getOneKey();
  }

  private handle(): void {
    const send = this.isAuto
      ? BuildingProxy.re.sendBuildingRandomEventOneKey
      : async () => BuildingProxy.re.getEvent()?.openEvent();
    void submit(this.ui.btnEvent, send);
  }

  private async switchAuto(on: boolean): Promise<void> {
    if (!OpenMgr.checkTipsOpen(AUTO)) return;
    const { imgAuto } = this.ui;
    newFeatureBadge.hide(imgAuto, USED);
    await submit(imgAuto, () => BuildingProxy.re.sendBuildingRandomEventSetOneKey(on));
    if (!this.ui.destroyed) this.updateUI();
  }

  private useEventCard(): void {
    const card = new ItemVO(CARD);
    if (card.getBagCount() > 0) pushView(this.ui.imgAdd, 'CommonUse1Dialog', [CARD, eOpenRefId.leafEvent]);
    else UIHelper.showItemGetWay(card, LeafEventView.NAME);
  }
}
